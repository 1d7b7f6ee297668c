#pragma once
#include "questions/cards/FlashCardUI.h"

namespace QuillbayTemplate {

class FlashCardReadFollowUI;
class PreviewItemCtrl;

// New words on flash cards. They lie on the table and the pupil takes one after the other, or all of them come by
// themselves. A card that was taken is shown by the panel, which may also have the pupil read it aloud.
class PreviewFlashCardUI final : public FlashCardUI {
    HAS_FIELDS
public:
    Ptr<FlashCardReadFollowUI> FlashCardReadFollow;

    Task<> PlayStartAudio() override;
    Task<> HitFunItem(Ptr<PreviewItemCtrl> itemCtrl); // this card is taken

    // ---- For the panel

    bool ClickGuide = false; // the pupil knows that cards can be turned
    Shared<DataGamePreFlashCard> GameData;
    Shared<FlashCardPreData> PreData;
    void BackToItemList(Shared<DataSimple> card); // it has been looked at
    void AllAreRead(); // those that come by themselves
    void AddPlayOptionAudioNum(const DataSimple& card);
    Map<Shared<OptionData>, int> OptionDic; // how often each card was heard
    Task<> GuideTo(Ptr<Node> place); // the hand taps there, once

protected:
    void Build() override;
    Task<> ShowTheWay() override;
    bool MayGuide() const override;

private:
    bool HasChoice() const { return GameData->HasInteractive == 1; }
    void SetBg();
    void InitAllCard();
    Task<> CloseFunCardPanel(Ptr<PreviewItemCtrl> taken);
    void ShowCardUI(Shared<DataGameQuestion> card);

    List<Ptr<PreviewItemCtrl>> itemList;
    bool Hiting = false; // a card is being taken
};

}
