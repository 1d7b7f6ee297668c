#pragma once

namespace QuillbayTemplate {

// A logic whose reports tell the question's place in its game.
template<class Logic>
class PlacedInGame : public Logic {
public:
    int NowAnswerIndex = 0;
    bool QGroupIsFinish = true; // it is the last one

    void SetPlace(int index, int count) // 0, 0: it has none
    {
        NowAnswerIndex = index;
        QGroupIsFinish = index + 1 == count;
    }
    int GetSubQIndex() override { return NowAnswerIndex; }
    bool GetSubQFinish() override { return QGroupIsFinish; }
};

}
