/*
 * Holds the table that leads from a question's type, template and panel to its screen and to the
 * names of its data and logic classes. The table is written in two parts: the screens list one row
 * per combination, and the classes are given once per group of panels. QuestionTypeDic joins both
 * on its first call and keeps the result, and SearchQuestionTypeData looks rows up in it.
 * CheckSameData reports combinations that stand in a list more than once.
 */
#include "data/QuestionTypes.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "foundation/UIName.h"

#include <initializer_list>
#include <map>

namespace QuillbayTemplate::CreateBuildUIData {

using Q = QuillbayConstant::QuestionType;
using T = Template_Type;
using S = QuillbayConstant::SubQuestionType;

// The class names are left out here and filled in by QuestionTypeDic. The order matters where rows
// share question type and template, because a search without a panel takes the first: SingleSelect
// with ListenToChooseword gives ListenToText, and ListenToSentence is reached only by naming its
// panel. Put a new variant below the row that should stay the default.
static constexpr NeedBuildWebglUIBundleData screens[] {
    { Q::SingleSelect, T::ListenToChooseword, S::ListenToText, UIName::SingleWordUI },
    { Q::SingleSelect, T::ListenToChoosePic, S::ListenToPicture, UIName::SinglePictureUI },
    { Q::SingleSelect, T::ListenToChooseword, S::ListenToSentence, UIName::SingleMoreWordUI },
    { Q::SingleSelect, T::WatchPicToChooseWord, S::PictureToSelect, UIName::SinglePictureToSelect },
    { Q::SingleSelect, T::WatchWordToChoosePic, S::TextToPicture, UIName::TextToPictureUI },
    { Q::FollowRead, T::WatchPicToRead, S::PictureToRead, UIName::StoryReadFollowUI },
    { Q::FollowRead, T::WatchWordToRead, S::TextToRead, UIName::CardReadFollowUI },
    { Q::FollowRead, T::ListenHello, S::ListenHello, UIName::HelloReadFollowUI },
    { Q::FollowRead, T::WatchPicToRead, S::PicCardReadFollow, UIName::PicCardReadFollowUI },
    { Q::FollowRead, T::BigPicReadFollow, S::BigPicReadFollow, UIName::BigPicReadFollowUI },
    { Q::FollowRead, T::WatchPicToRead, S::PinYinToRead, UIName::PinYinReadFollowUI },
    { Q::Write, T::Write, S::WriteFollow, UIName::WriteFollow },
    { Q::Write, T::WriteLine, S::SplitWriteFollow, UIName::WriteFollow },
    { Q::LineConnect, T::LineSelect, S::LinesSelect, UIName::LinesSelectUI },
    { Q::Insert, T::PictureToSelectNull, S::PictureToSelectNull, UIName::SinglePictureToSelect },
    { Q::SingleSelect, T::WordToWord, S::WordToWord, UIName::WordToWordUI },
    { Q::SingleSelect, T::SoundToSound, S::SoundToSound, UIName::SoundToSoundUI },
    { Q::SingleSelect, T::TextToSound, S::TextToSound, UIName::TextToSoundUI },
    { Q::QuestionList, T::QuestionList, S::QuestionList, UIName::QuestionListUI },
    { Q::Reading, T::Reading, S::Reading, UIName::ReadingUI },
    { Q::SingleSelect, T::EnListenToChooseword, S::EnglishListenToText, UIName::SingleWordUI },
    { Q::SingleSelect, T::EnListenToChoosePic, S::EnglishListenToPicture, UIName::SinglePictureUI },
    { Q::SingleSelect, T::EnListenToChooseSentence, S::EnglishListenToSentence, UIName::SingleMoreWordUI },
    { Q::SingleSelect, T::EnWatchPicToChooseWord, S::EnglishPictureToSelect, UIName::SinglePictureToSelect },
    { Q::SingleSelect, T::EnWatchWordToChoosePic, S::EnglishTextToPicture, UIName::TextToPictureUI },
    { Q::FollowRead, T::EnWatchPicToRead, S::EnglishPictureToRead, UIName::StoryReadFollowUI },
    { Q::LineConnect, T::EnLineSelect, S::EnglishLinesSelect, UIName::LinesSelectUI },
    { Q::Insert, T::EnPictureToSelectNull, S::EnglishPictureToSelectNull, UIName::SinglePictureToSelect },
    { Q::FlashCard, T::PreviewFlashCard, S::PreviewFlashCard, UIName::PreviewFlashCard },
    { Q::FlashCard, T::PreviewFlashCardAdd, S::StrengthenFlashCard, UIName::StrengthenFlashCard },
    { Q::Classification, T::Classification, S::Classification, UIName::ClassificationUI },
    { Q::PicSort, T::PicSort, S::PicSort, UIName::PicSortUI },
    { Q::LineConnect, T::ComplexLineSelect, S::ComplexLineSelect, UIName::ComplexLineSelectUI },
    { Q::LineConnect, T::SentenceLineSelect, S::SentenceLineSelect, UIName::SentenceLineSelectUI },
    { Q::SingleSelect, T::ListenToChoosePic, S::ListenToMorePicture, UIName::SingleMorePictureUI },
    { Q::Reading, T::SentenceToPic, S::SentenceToPic, UIName::SentenceToPicUI },
    { Q::Reading, T::SelectPicToInsert, S::SelectPicToInsert, UIName::SelectPicToInsertUI },
    { Q::SingleSelect, T::GameBareel, S::GameBareel, UIName::GameBareelUI },
    { Q::SingleSelect, T::GameRun, S::GameRun, UIName::GameRunUI },
    { Q::SingleSelect, T::RacingCar, S::RacingCar, UIName::RacingCarUI },
    { Q::SingleSelect, T::GameBullet, S::GameBullet, UIName::GameBulletUI },
    { Q::FollowRead, T::GameSearch, S::GameSearch, UIName::GameSearchUI },
};

// The panel alone decides on the classes.
struct Classes {
    // The list merely refers to its values; they live as long as the static table below, so
    // Classes objects should not be built from lists that end earlier.
    std::initializer_list<S> panels;
    const char *data, *logic;
};
// Each panel stands in one group only. The question type has no say: SentenceToPic is a Reading
// question, yet it gets the single select classes. A panel may stand here without a row among the
// screens and then has no effect. Some logics lack the namespace, which makes no difference to
// GetMgrLogic, as it strips the prefix before the lookup. The flash card classes are also spelled
// out in PreviewData.cpp, so a new name has to go into both places.
static const Classes classes[] {
    { { S::ListenToText, S::ListenToPicture, S::TextToPicture, S::PictureToSelectNull, S::PictureToSelect,
          S::ListenToSentence, S::ListenToMorePicture, S::SentenceToPic, S::EnglishListenToText,
          S::EnglishListenToPicture, S::EnglishTextToPicture, S::EnglishPictureToSelectNull, S::EnglishPictureToSelect,
          S::EnglishListenToSentence },
        "QuillbayTemplate.DataSingleSelect", "QuillbayTemplate.SingleLogic" },
    { { S::TextToRead, S::PictureToRead, S::PicCardReadFollow, S::BigPicReadFollow, S::PinYinToRead,
          S::EnglishTextToRead, S::EnglishPictureToRead, S::EnglishPicCardReadFollow, S::EnglishBigPicReadFollow,
          S::EnglishPinYinToRead },
        "QuillbayTemplate.DataReadFollow", "QuillbayTemplate.ReadFollowLogic" },
    { { S::LinesSelect, S::EnglishLinesSelect }, "QuillbayTemplate.DataLinesSelect",
        "QuillbayTemplate.LinesSelectLogic" },
    { { S::ListenHello, S::EnglishListenHello }, "QuillbayTemplate.DataReadFollow", "HelloReadFollowLogic" },
    { { S::WriteFollow, S::SplitWriteFollow, S::EnglishWriteFollow }, "QuillbayTemplate.DataWriteFollow",
        "QuillbayTemplate.WriteFollowLogic" },
    { { S::WordToWord, S::SoundToSound, S::TextToSound }, "QuillbayTemplate.DataSimple",
        "QuillbayTemplate.SingleLogic" },
    { { S::QuestionList }, "QuillbayTemplate.DataSimple", "QuillbayTemplate.EvaQuestionListSingleLogic" },
    { { S::Reading }, "QuillbayTemplate.ReadingChoiceData", "QuillbayTemplate.ReadingLogic" },
    { { S::Classification }, "QuillbayTemplate.DataClassification", "QuillbayTemplate.ClassificationLogic" },
    { { S::PicSort }, "QuillbayTemplate.DataSimple", "PicSortLogic" },
    { { S::ComplexLineSelect }, "QuillbayTemplate.DataComplexLineSelect", "QuillbayTemplate.ComplexLineSelectLogic" },
    { { S::SentenceLineSelect }, "QuillbayTemplate.DataSentenceLineSelect",
        "QuillbayTemplate.SentenceLineSelectLogic" },
    { { S::SelectPicToInsert }, "QuillbayTemplate.DataSelectPicToInsert", "QuillbayTemplate.SelectPicToInsertLogic" },
    { { S::GameBareel }, "QuillbayTemplate.DataGameBaseBareel", "QuillbayTemplate.GameBareelContainerLogic" },
    { { S::GameRun }, "QuillbayTemplate.DataGameRunBase", "QuillbayTemplate.GameModeLogic" },
    { { S::RacingCar }, "QuillbayTemplate.DataGameBaseRacingCarData", "QuillbayTemplate.GameModeLogic" },
    { { S::GameBullet }, "QuillbayTemplate.DataGameBaseBullet", "QuillbayTemplate.GameBulletContainerLogic" },
    { { S::GameSearch }, "QuillbayTemplate.DataGameSearchBase", "QuillbayTemplate.GameModeLogic" },
    { { S::PreviewFlashCard }, "QuillbayTemplate.DataGamePreFlashCard", "QuillbayTemplate.GameModeLogic" },
    { { S::StrengthenFlashCard }, "QuillbayTemplate.DataGameStrFlashCard", "QuillbayTemplate.GameModeLogic" },
};

const List<NeedBuildWebglUIBundleData>& QuestionTypeDic()
{
    // Built once, on the first call, and unchanged from then on, so pointers to its rows stay
    // valid until the program ends.
    static const List<NeedBuildWebglUIBundleData> table = [] {
        List<NeedBuildWebglUIBundleData> rows(std::begin(screens), std::end(screens));
        for (NeedBuildWebglUIBundleData& row : rows) {
            for (const Classes& entry : classes) {
                // The row for ListenHello, for example, matches the group with
                // HelloReadFollowLogic and takes DataReadFollow as its data class. A panel that is
                // in no group leaves the row's names as they were, so a new screen needs its panel
                // in the classes as well.
                if (std::find(entry.panels.begin(), entry.panels.end(), row.SubType) != entry.panels.end()) {
                    row.DataClassName = entry.data;
                    row.LogicName = entry.logic;
                }
            }
        }
        return rows;
    }();
    return table;
}

// Looks only at template and panel, not at the question type: two rows that differ in the type
// alone are reported too. The three rows for WatchPicToRead pass, since each has another panel.
void CheckSameData(const List<NeedBuildWebglUIBundleData>& rows)
{
    std::map<std::pair<Template_Type, S>, int> times;
    for (const NeedBuildWebglUIBundleData& row : rows) {
        // A new pair starts at 0, so the second row brings it to 2 and logs it. A third or fourth
        // row with the same pair adds no further message.
        if (++times[{ row.Template_type, row.SubType }] == 2)
            engine::Log::Error(engine::Format("{0}, {1}: more than one row", row.Template_type, row.SubType));
    }
}

// Panel type 0 stands for any panel, and then the first row with the question type and the
// template wins. FollowRead with WatchPicToRead and panel 0 gives PictureToRead; with the number
// of PinYinToRead it passes over two rows and gives that one. A panel that does not belong to the
// template gives null instead of falling back to the default row, so callers have to check the
// result. The row belongs to the table and must not be deleted.
const NeedBuildWebglUIBundleData* SearchQuestionTypeData(int qType, int templateType, int panelType)
{
    for (const NeedBuildWebglUIBundleData& row : QuestionTypeDic()) {
        if (int(row.Question_type) == qType && int(row.Template_type) == templateType
            && (!panelType || int(row.SubType) == panelType))
            return &row;
    }
    return nullptr;
}

}
