#pragma once
#include "engine/core/Enum.h"
#include "engine/core/Geometry.h"
#include "engine/core/List.h"

// Codes and names that every part of the player shares. Servers, lessons and reports carry the numbers, so none of them
// may change.
namespace QuillbayTemplate {

using namespace engine;

namespace QuillbayConstant {

inline constexpr int LowTargetFrameRate = 10;
inline constexpr int MidTargetFrameRate = 25;
inline constexpr int HightTargetFrameRate = 60;
inline constexpr int EnglishAppidTag = 10000;
inline constexpr int EnglishAppidTagLimit = 100000;
inline constexpr const char* LiveQStart = "开始";
inline constexpr const char* LiveQShutUp = "关闭";
inline const List<float> BalloonDurations { 12, 9, 7 };
inline const List<std::string> BalloonSpeedStr { "易", "中", "难" };
inline const List<std::string> TurnTableSpeedStr { "易", "难" };
inline constexpr const char* FunStartSound = "qwReadBalloonStart";
inline const List<std::string> OptionList { "A", "B", "C", "D", "E", "F", "G", "H", "I", "J", "K" };
inline constexpr const char* TrackStartQuestion = "START_QUESTION";
inline constexpr const char* TrackFinishQuestion = "ALL_FINISH";

// The first level of a question's type.
NAMED_ENUM(QuestionType, SingleSelect = 1, MultipleSelect, FollowRead, LineConnect, Write = 7, Lead, MediaPPT, Learn,
    WordSwitchCard, PowerPoint, Draw, DragPic, WordCard, ExamModule, Insert, FlashCard, QuestionList, Reading,
    Classification, PicSort, FunSingleSelect = 1005, FunFollowRead, FunMultipleSelect, FunLineConnect, FunWriteFollow,
    FunLeadingEduUI, FunDraw, FunSingleSelectAuto, FunTransition, FunSing, FunTurnTable, FunPicBook, Video = 2001,
    EnglishSingleSelect = 3001, EnglishMultipleSelect, EnglishFollowRead, EnglishLineConnect, EnglishWrite = 3007,
    EnglishLead, EnglishMediaPPT, EnglishLearn, EnglishWordSwitchCard, EnglishPowerPoint, EnglishDraw, EnglishDragPic,
    EnglishWordCard, EnglishExamModule, Game = 10001, DragSort = 100001)

// The second level.
NAMED_ENUM(TemplateType, SoundToPicture = 1, SoundToText, TextToPicture, PictureToText, PictureToBlank = 7,
    LinePicToText, Write, WriteLine, WordToWord = 14, SoundToSound, TextToSound, QuestionList, Reading, Classification,
    PicSort, ComplexLineSelect, SentenceLineSelect, SentenceToPic, SelectPicToInsert, EnTextToPicture = 3001,
    EnPictureToText, EnSoundToText, EnSoundToPicture, EnSoundToSentence, EnPictureToBlank = 3007, EnLinePicToText,
    GameBareel, GameRun, RacingCar, GameBullet, GameSearch, DragRebotSort = 100002)

// The third level, the panel that shows the question.
NAMED_ENUM(SubQuestionType, Null, ListenToText, TextToRead, LinesSelect, ListenToPicture, PictureToRead, TextToPicture,
    PictureToSelectNull, PictureToSelect, ListenHello, PicCardReadFollow, BigPicReadFollow, WriteFollow, Lead,
    MediaVideo, MediaPicture, Learn, WordSwitchCard = 19, Sing, PowerPoint, Draw, DragPic, Transition, WordCard,
    MediaPpt, OldPinYinToRead, TextToText, PinYinToRead, PictureToPicture, WordGroup, VerticalLine, SortSentence,
    ChooseInsert, ListenToSentence, WordToWord, SoundToSound, TextToSound, QuestionList, Reading, Classification,
    PicSort, ComplexLineSelect, SentenceLineSelect, ListenToMorePicture, SentenceToPic, SelectPicToInsert,
    SplitWriteFollow, ChooseOneOption = 100, DynamicPicBook, NoLimitedTime = 1001, LimitedTime, NoLimitedTimeMulti,
    FunFirstReadFollow, FunSecondReadFollow, ClickImport, DragImport, EnglishListenToText = 3001, EnglishTextToRead,
    EnglishLinesSelect, EnglishListenToPicture, EnglishPictureToRead, EnglishTextToPicture, EnglishPictureToSelectNull,
    EnglishPictureToSelect, EnglishListenHello, EnglishPicCardReadFollow, EnglishBigPicReadFollow, EnglishWriteFollow,
    EnglishLead, EnglishMediaVideo, EnglishMediaPicture, EnglishLearn, EnglishWordSwitchCard = 3019, EnglishSing,
    EnglishPowerPoint, EnglishDraw, EnglishDragPic, EnglishTransition, EnglishWordCard, EnglishMediaPpt,
    EnglishOldPinYinToRead, EnglishTextToText, EnglishPinYinToRead, EnglishPictureToPicture, EnglishWordGroup,
    EnglishVerticalLine, EnglishSortSentence, EnglishChooseInsert, EnglishListenToSentence, GameBareel, GameRun,
    RacingCar, GameBullet, GameSearch, EnglishChooseOneOption = 3100, EnglishDynamicPicBook, Eliminate = 10001,
    ReverseCard, PreviewFlashCard = 10008, StrengthenFlashCard, DragSort = 100001)

NAMED_ENUM(QuillbayPlatform, WEBGL = 1, ANDROID_SDK, IOS_SDK, ANDROID, IOS)
NAMED_ENUM(ContentType, PRONUNCIATION, WORD, VERB, SENTENCE, HIGHFREQUENCY, PHONICS, ARTICLE, VOCABULARY, ESENTENCE)
NAMED_ENUM(QuestionGeneralType, AI = 1, MANUAL)
NAMED_ENUM(LinesSelectResult, Normal, ChooseSame, Success, Over, Fail, IsSelect)
NAMED_ENUM(FunNowType, Idle = -1, Start, Playing, End)
NAMED_ENUM(ReadTypes, read_syllable, read_word, read_sentence, read_chapter)
NAMED_ENUM(LineItemType, Pic, Text, PinYin)
NAMED_ENUM(SourceType, No = -2, None, Image, Spine)
NAMED_ENUM(TemplateResType, No = -2, Bg = 0, MainBody, Carrier, StartPos, EndPos, CtrlPos, CarrierPoint, Decoration)
NAMED_ENUM(LiveRoleType, None = -1000, Ai = -2, Replay, Teacher, Student, Tour = 4)
NAMED_ENUM(AnchorType, Center, Up, Down, Left, Right, UpLeft, UpRight, DownLeft, DownRight)
NAMED_ENUM(ReadFollowErrCode, Open, Error)
NAMED_ENUM(ChineseLineType, Line, QuadraticCurve, CubicCurve)
NAMED_ENUM(BusinessNo, Live, Enlighten, Advanced, International, InternationalL2, Enlightenment, NewInternational = 7,
    NewInternationalL2, IntlSmallClass = 66)
NAMED_ENUM(ClassType, OneToOne = 1, SmallClass, LargeClass)
NAMED_ENUM(ModeType, Simple, Game, Fun)
NAMED_ENUM(UseLineType, UnOpenOffLine = -1, UseOnLine, UseOffLine, UseNo = 3)
NAMED_ENUM(BusinessLanguage, Chinese, English, PinYin)
NAMED_ENUM(PhoneticType, Digit, Word)
NAMED_ENUM(PreviewModuleName, PreFlashCard)
NAMED_ENUM(PreviewEventName, AudioPlay, AllFinish, VoiceScore, StartPreview, FinishPreview, MakePair, AllPairFinish)
NAMED_ENUM(PreviewDataMode, DataPreviewFlashCard = 1)
NAMED_ENUM(ClassInDataMode, DataRemoteDragSort = 1, DataRemoteRebotDragSort)
NAMED_ENUM(HttpVerb, kHttpVerbGET, kHttpVerbPOST)
NAMED_ENUM(DownloadFileType, AudioClip, Sprite, File, SvgFile, ConfigFile, Assetbundle, zip, json, svgJson)
NAMED_ENUM(WebGlResLoadType, Resource, AssetsBundle)
NAMED_ENUM(ClassInMessageState, OperationUndo, OperationStart, OperationIn, OperationEnd)
NAMED_ENUM(ClassRoomType, OneVsOne, OneVsMore, Public, TeacherTrain)
NAMED_ENUM(QuestionStatus, UnFinished, Right, Wrong)
NAMED_ENUM(ReadFollowType, XunFei, XianSheng, MicroSoft)
NAMED_ENUM(HomeWorkDotType, QuestionDataErrorOrResError = 1, QuestionLogicError)
NAMED_ENUM(BizId, EvaluationGrading = 1, EvaluationUnit, ClassIn, HomeWork, HomePreview = 6)
using BizType = BizId;
NAMED_ENUM(EvaluationType, EvaluationGrading = 1, EvaluationUnit, EvaluationStage, EvaluationHSk)
NAMED_ENUM(EvaAnswerQuestionType, NormalQuestion, FixQuestion, CheckQuestion)

}

// Paths and names of packaged resources.
namespace ResourcesConstants {

inline constexpr const char* DefaultPath = "Configs/Configs";
inline constexpr const char* CoursePath = "Configs/Course";
inline constexpr const char* SpritesBasePath = "Sprites/Course";
inline constexpr const char* CommonSpritesBasePath = "Sprites/Common";
inline constexpr const char* ReportSpritesBasePath = "Resources/Sprites";
inline constexpr const char* ReportCourseAudioBasePath = "Resources/Sounds";
inline constexpr const char* UiMgrPath = "CommonPrefab/QuestionMgr";
inline constexpr const char* VideoSelectRight = "VideoSelectRight";
inline constexpr const char* VideoSelectError = "VideoSelectError";
inline constexpr const char* VideoMaskBg = "VideoMaskBg";
inline constexpr const char* VideoNormalImageBg = "VideoNormal";
inline constexpr const char* VideoSelectedImageBg = "VideoRightBg";
inline constexpr const char* VideoErrorImageBg = "VideoErrorBg";
inline constexpr const char* VideoWordNormalImageBg = "VideoWordNormal";
inline constexpr const char* VideoWordSelectedImageBg = "VideoWordRight";
inline constexpr const char* VideoWordErrorImageBg = "VideoWordError";
inline constexpr const char* NormalImageGrayBg = "grayBg";
inline constexpr const char* SelectedImageBg = "bgSelect";
inline constexpr const char* NormalSingleTextBg = "singleBg";
inline constexpr const char* SelectedSingleTextBg = "singleBgSelect";
inline constexpr const char* NormalMoreTextBg = "bg";
inline constexpr const char* SelectMoreTextBg = "bgSelect";
inline constexpr const char* NormalSentenceBg = "sentence";
inline constexpr const char* SelectSentenceBg = "sentenceSelect";
inline constexpr const char* SoundEnableSprite = "sound_1";
inline constexpr const char* SoundDisableSprite = "sound_2";
inline constexpr const char* MicroIphoneDisableSprite = "microIphoneShut_2";
inline constexpr const char* MicroIphoneEnableSprite = "microIphoneShut";
inline constexpr const char* FunMicroIphoneDisableSprite = "qw_microIphoneShut_2";
inline constexpr const char* FunMicroIphoneEnableSprite = "qw_microIphoneShut";
inline constexpr const char* SimpleUiPath = "CommonPrefab/QuestionSimpleMgr";
inline constexpr const char* ProgressUiPath = "CommonPrefab/HomeWorkProgress";
inline constexpr const char* LiveUiPath = "LivePrefab/QuestionLiveMgr";
inline constexpr const char* VideoUiPath = "VideoPrefab/QuestionVideoMgr";
inline constexpr const char* LineSound = "lineSound";
inline constexpr const char* WriteSound = "writeSound";
inline constexpr const char* WriteStokeSoundPre = "write";
inline constexpr const char* RunOptionsBg = "Run/ico-xuanxiang";

}

namespace UIConstants {

// The drawing layers of the canvases, lowest first.
inline constexpr const char* UISceneFst = "UISceneFst";
inline constexpr const char* UISceneSnd = "UISceneSnd";
inline constexpr const char* UIWindowFst = "UIWindowFst";
inline constexpr const char* UIWindowSnd = "UIWindowSnd";
inline constexpr const char* UITopLayer = "UITopLayer";
inline constexpr const char* UIMaxTopLayer = "UIMaxTopLayer";
inline constexpr float MoveTime = 0.5; // seconds

// Waits follow scaled time, and are tested once in a frame.
inline constexpr bool ThreadIgnoreTimeScale = false;
inline constexpr const char* DailyTiming = "Update";

// The palette of the drawing screen.
inline const List<std::string> DrawColorList { "#e50027", "#ffffff", "#ff7e27", "#68ea3d", "#ffe150", "#9f55ff",
    "#53e0e0", "#ff4b33", "#31c98f", "#4b84f7", "#e548a2", "#000000", "#1665b0" };

}

}
