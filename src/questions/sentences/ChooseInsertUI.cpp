#include "questions/sentences/ChooseInsertUI.h"

#include "foundation/Languages.h"
#include "questions/matching/ConfirmLogic.h"
#include "questions/sentences/Bracketed.h"
#include "screens/elements/Sentence.h"

namespace QuillbayTemplate {

FIELDS(ChooseInsertUI, BlanksUI, sentences, DotStr)

void ChooseInsertUI::Build()
{
    List<std::string> asked, words, shown;
    std::vector<std::string> texts { "" };
    List<List<std::string>> answers;
    for (const Shared<DataSimple>& question : SimpleData->GetQuestionList()) {
        const Bracketed sentence(question->Question);
        asked.push_back(question->Question);
        answers.push_back(sentence.words);
        words.insert(words.end(), sentence.words.begin(), sentence.words.end());
        for (const Shared<OptionData>& other : question->OptionDataList)
            words.push_back(other->Option);
        const char* const newLine = asked.size() > 1 ? "\n" : "";
        texts.back() += Format("{0}{1}{2}", newLine, asked.size(), DotStr);
        for (size_t i = 0; i < sentence.texts.size(); ++i) {
            if (i)
                texts.emplace_back();
            texts.back() += Utils::InItsOwnMarks(sentence.texts[i], question->Question);
        }
    }
    for (const std::string& word : words)
        shown.push_back(Utils::InItsOwnMarks(word));
    sentences->Show(texts, shown);

    List<List<Ptr<Blank>>> blanks;
    const List<Ptr<Node>> places = sentences->Places();
    size_t next = 0;
    for (const List<std::string>& itsWords : answers) {
        blanks.emplace_back();
        for (const std::string& word : itsWords) {
            blanks.back().push_back(places[next++]->Get<Blank>());
            blanks.back().back()->Init(word);
        }
    }
    Deal(std::move(blanks), words);
    Logic().QTitleMsg = engine::Join(asked, ",");
    Logic().OptionMsg = engine::Join(words, ",");
}

}
