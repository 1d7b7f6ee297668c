#pragma once
#include "data/QuestionsResultData.h"
#include "screens/stack/ItemBase.h"

namespace engine {
class Image;
class Text;
}

// An answer, given or right, as the result of an evaluation shows it.
namespace QuillbayTemplate {

void ShowWords(Ptr<Text> text, const std::string& words); // hidden when there are none

class EvaResultClassIficationItem : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Image> iconImage;
    Ptr<Text> ShowMsg;

    void Init(const OptionData& option); // its picture, or else its words
};

// Things that belong together, or stand in a row.
class ClassificationGroupItem : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Text> ShowTitle; // there may be none
    Ptr<Node> Item, ItemParent;

    void InitGroup(const std::string& title, const List<Shared<OptionData>>& options);
};

// One end of a line: a picture when it is an address, else words.
class LineItem : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Text> ShowTextNode;
    Ptr<Node> ShowIconParent;
    Ptr<Image> ShowIcon, ShowLineIcon; // the narrow and the wide one

    void Init(const std::string& showMsg, int showType); // 0 is narrow
};

class LineGroupItem : public ItemBase {
    HAS_FIELDS
public:
    Ptr<LineItem> LeftItem, RightItem;

    void Init(const LineSelectShowResultData& data, int leftType, int rightType);
};

// A whole answer, whatever kind of question it is to.
class AnswerView : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Node> Groups, GroupItem;
    Ptr<Node> Lines, LineItem;

    // Whether there is anything to be seen.
    bool Show(const QuestionsAnswerInformationData::Groups& groups, const List<Shared<OptionData>>& options,
        const List<LineSelectShowResultData>& lines);
};

// A question, what the pupil answered, and what would have been right.
class ShowQuestionInformationUI : public ItemBase {
    HAS_FIELDS
public:
    Ptr<Text> ShowQuestion;
    Ptr<AnswerView> Given, Right; // the right one only if the given one is wrong
    Ptr<Node> ErrorSign;

    void Show(const QuestionsResultData& result);
};

}
