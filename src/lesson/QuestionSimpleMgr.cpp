#include "lesson/QuestionSimpleMgr.h"

#include "engine/ui/Image.h"
#include "foundation/UIName.h"
#include "launch/LessonData.h"
#include "launch/QuillDebug.h"
#include "lesson/Backdrop.h"
#include "lesson/LogicMng.h"
#include "lesson/QSimpleBaseUI.h"
#include "screens/stack/UIBaseManager.h"

namespace QuillbayTemplate {

FIELDS(QuestionSimpleMgr, SlidingStage, ImageBg, Content)

bool QuestionSimpleMgr::Takes(BaseUI& next) const { return dynamic_cast<QSimpleBaseUI*>(&next); }

void QuestionSimpleMgr::WhenDisabled()
{
    SlidingStage::WhenDisabled();
    backgrounds.Clear();
    KiteResManager::ReleaseAll(this);
}

static std::string Packaged(int index) { return Format("bg_{0}", index); }

void QuestionSimpleMgr::Prepare(Ptr<BaseUI> next, Shared<QuillbayTemplate::DataBase> data)
{
    next->GetNode().SetParent(Content.Get());
    SlidingStage::Prepare(next, data);
    const Ptr<QSimpleBaseUI> simple = next.As<QSimpleBaseUI>();
    if (!simple) // it brings its own background
        return;
    const Ptr<QuestionBaseUI> current = UIBaseManager::Instance()->QuestionOnStage().As<QuestionBaseUI>();
    const bool isPackaged = LessonData::instance().CurrentClassType == ClassType::PresetBundle;
    Background(isPackaged ? Packaged(IndexAfter(current ? current->DataBase : nullptr, data)) : simple->GetBgName());
}

void QuestionSimpleMgr::Arrange(Ptr<QuestionBaseUI> current, Ptr<QuestionBaseUI> next)
{
    ShowBackground(current, next.As<QSimpleBaseUI>());
}

void QuestionSimpleMgr::SimpleTranslateFunUi(Ptr<QSimpleBaseUI> current, Ptr<QuestionBaseUI> next)
{
    RemoveBackground();
    if (current)
        Leave(current, next);
}

// ---- The background

static std::string KindOf(const Shared<DataBase>& data)
{
    const Shared<DataSimple> question = data ? data->CurrentQuestion() : nullptr;
    return question ? question->PanelType : "";
}

// Packaged lessons have backgrounds of their own, bg_0, bg_1 and so on, and take the next one with each new kind of
// question.
int QuestionSimpleMgr::IndexAfter(const Shared<DataBase>& before, const Shared<DataBase>& next)
{
    const int index = _imageBgIndex + (before && KindOf(before) != KindOf(next));
    if (!_imageMax && !Background(Packaged(index))) // those were all
        _imageMax = index;
    return _imageMax ? index % _imageMax : index;
}

void QuestionSimpleMgr::ShowBackground(Ptr<QuestionBaseUI> current, Ptr<QSimpleBaseUI> next)
{
    if (LessonData::instance().CurrentClassType != ClassType::PresetBundle) {
        if (!ChangeBackground(next->GetBgName(), bool(current)) && _imageName.empty())
            ChangeBackground(UIName::NewHomeWorkBg, false);
        return;
    }
    _imageBgIndex = IndexAfter(current ? current->DataBase : nullptr, next->DataBase);
    ChangeBackground(Packaged(_imageBgIndex), bool(current));
    next->SetBgName(Packaged(_imageBgIndex));
}

Ptr<Sprite> QuestionSimpleMgr::LoadBackground(const std::string& name)
{
    return KiteResManager::Instance()->LoadSceneSprite(this, name);
}

void QuestionSimpleMgr::RemoveBackground()
{
    if (bgMove)
        bgMove->Complete();
    const Ptr<Node> node = &ImageBg->GetNode();
    bgMove = MoveTo(node, { -node->Width(), 0 }, Seconds(UIConstants::MoveTime));
    _imageName.clear();
}

Ptr<Sprite> QuestionSimpleMgr::Background(const std::string& name)
{
    constexpr size_t most = 3;
    const Ptr<Sprite> known = backgrounds.ValueOr(name);
    const Ptr<Sprite> picture = known ? known : LoadBackground(name);
    backgrounds.Remove(name);
    if (picture)
        backgrounds[name] = picture;
    if (backgrounds.size() > most) {
        const std::string oldest = backgrounds.begin()->first;
        backgrounds.Remove(oldest);
        KiteResManager::Instance()->UnUseAssetByBaseUI(this, oldest);
    }
    return picture;
}

// A background is a large picture, which is decoded while the pupil answers the question before it.
void QuestionSimpleMgr::Started()
{
    const LogicMng& lesson = *LogicMng::Instance();
    if (lesson.IsLastQuestion())
        return;
    const Shared<QuillAIBase> entry = lesson.AiContainerData()->WorkList[lesson.NowIndex() + 1];
    if (!entry || !entry->Data)
        return;
    if (LessonData::instance().CurrentClassType != ClassType::PresetBundle)
        Background(entry->Data->GetBgName());
    else
        Background(Packaged(IndexAfter(lesson.GetNowUseDataBase(), entry->Data)));
}

bool QuestionSimpleMgr::ChangeBackground(const std::string& name, bool slides)
{
    if (!name.empty() && name == _imageName)
        return true;
    const Ptr<Sprite> picture = Background(name);
    if (!picture)
        return false;
    if (bgMove) // one after the other
        bgMove->Complete();
    const Ptr<Image> before = ImageBg;
    bgMove = SlideInBackground(ImageBg, picture);
    QuillDebug::Log(Format("背景缩放：ImageBg:{0},newBg:{1}", PrintValue(before->GetNode().Scale()),
        PrintValue(ImageBg->GetNode().Scale())));
    _imageName = name;
    if (!slides)
        bgMove->Complete();
    return true;
}

}
