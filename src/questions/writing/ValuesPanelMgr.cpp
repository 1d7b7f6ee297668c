#include "questions/writing/ValuesPanelMgr.h"

namespace QuillbayTemplate {

FIELDS(ValuesPanelMgr, Component, writeFollowTest, uiRoot, writer, allBtn, keypointbtn, strictbtn, ignoreanglebtn,
    rewritebtn, makeupbtn, RefreshLines, ignoreStrictPercent, ignoreanglePercent, createSlipPointPfbDis,
    slipPointToKeyPointLegalDis, slipPointToLineDis)

void ValuesPanelMgr::WhenStarted()
{
    uiRoot->SetShown(false);
    allBtn->click.Add(On(this, [this] { uiRoot->SetShown(!uiRoot->IsShown()); }));
    keypointbtn->click.Add(Bind(writeFollowTest.Get(), &WriteFollowUi::SetIfShowKeyPoints));
    rewritebtn->click.Add(Bind(writeFollowTest.Get(), &WriteFollowUi::RewriteTheWord));
    RefreshLines->click.Add(On(this, [this] { writeFollowTest->DrawStrokeOutLine(writer); }));

    Connect(strictbtn, "Cover All KP = ", &WriteFollowUi::ifStrictCoveredAllKeyPoints);
    Connect(makeupbtn, "Makeup SP = ", &WriteFollowUi::ifAutoMakeupSlipPoint);
    Connect(ignoreanglebtn, "Check Angle：", &WriteFollowUi::ifCheckAngleOffset);
    Connect(ignoreStrictPercent, "覆盖关键点百分比：", &StrokeJudge::ignoreStrictCoveredAllKeyPointsPercent, 100);
    Connect(slipPointToKeyPointLegalDis, "关键点范围：", &StrokeJudge::slipPointToKeyPointLegalDis, 120);
    Connect(createSlipPointPfbDis, "描点采样距离：", &StrokeJudge::createSlipPointPfbDis, 200);
    Connect(ignoreanglePercent, "角度范围：", &StrokeJudge::angleOffsetBetweenSlips, 160);
    Connect(slipPointToLineDis, "点到线的距离：", &StrokeJudge::disOffsetBetweenSlips, 200);
}

void ValuesPanelMgr::Connect(Ptr<Button> button, const std::string& label, bool WriteFollowUi::* value)
{
    const auto show
        = [=, this] { button->GetNode().GetBelow<Text>()->SetText(label + ToText((*writeFollowTest).*value)); };
    show();
    button->click.Add(On(this, [=, this] {
        bool& on = (*writeFollowTest).*value;
        on = !on;
        show();
    }));
}

// Whole numbers, up to the most.
template<class T>
void ValuesPanelMgr::Connect(Ptr<Slider> slider, const std::string& label, T StrokeJudge::* value, float most)
{
    const auto show
        = [=, this] { slider->GetNode().GetBelow<Text>()->SetText(label + ToText((*writeFollowTest).*value)); };
    show();
    slider->SetValue(float((*writeFollowTest).*value) / most);
    slider->changed.Add(On(this, [=, this](float position) {
        (*writeFollowTest).*value = T(int(position * most));
        show();
    }));
}

}
