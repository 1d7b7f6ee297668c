#pragma once
#include "foundation/Constants.h"

namespace QuillbayTemplate {

// The template types as the table below calls them; the numbers are those of QuillbayConstant::TemplateType.
NAMED_ENUM(Template_Type, ListenToChoosePic = 1, ListenToChooseword, WatchWordToChoosePic, WatchPicToChooseWord,
    WatchPicToRead, WatchWordToRead, PictureToSelectNull, LineSelect, Write, WriteLine, BigPicReadFollow, ListenHello,
    PreviewFlashCard, StrengthenFlashCard, WordToWord = 14, SoundToSound, TextToSound, QuestionList, Reading,
    Classification, PicSort, ComplexLineSelect, SentenceLineSelect, SentenceToPic, SelectPicToInsert,
    PreviewFlashCardAdd, EnWatchWordToChoosePic = 3001, EnWatchPicToChooseWord, EnListenToChooseword,
    EnListenToChoosePic, EnListenToChooseSentence, EnWatchPicToRead, EnPictureToSelectNull, EnLineSelect, GameBareel,
    GameRun, RacingCar, GameBullet, GameSearch)

// Which screen, record and logic a question gets.
struct NeedBuildWebglUIBundleData {
    QuillbayConstant::QuestionType Question_type;
    QuillbayTemplate::Template_Type Template_type;
    QuillbayConstant::SubQuestionType SubType;
    const char* PrefabName;
    const char* DataClassName = "";
    const char* LogicName = "";
};

namespace CreateBuildUIData {

const List<NeedBuildWebglUIBundleData>& QuestionTypeDic();
// Logs an error for each template type and panel that stands in these rows more than once.
void CheckSameData(const List<NeedBuildWebglUIBundleData>& rows);
// Any panel will do when panelType is 0. Null when there is no such question.
const NeedBuildWebglUIBundleData* SearchQuestionTypeData(int qType, int templateType, int panelType);

}

}
