#include "screens/animation/LayricPanelEffect.h"

#include "engine/core/Log.h"
#include "engine/motion/Tween.h"

namespace QuillbayTemplate {

FIELDS(LayricPanelEffect, Component, rectFrontLyricText, rectBackLyricMask, slider, audioSource, frontTextColor,
    backTextColor, outlineColor)

void LayricPanelEffect::LyricPanelControllerView(const std::string& curRowInfo, bool isPanelView)
{
    sweep.Cancel();
    if (!rectFrontLyricText || !rectBackLyricMask)
        return;
    Tween::KillAll(*rectBackLyricMask);
    SetWords(isPanelView ? curRowInfo : "");
    const Ptr<Text> back = rectBackLyricMask->GetBelow<Text>();
    rectFrontLyricText->colour = frontTextColor;
    back->colour = backTextColor;
    back->outline = outlineColor;
    Layout::Rebuild(rectFrontLyricText->GetNode());
    rectBackLyricMask->SetSize({ 0, rectFrontLyricText->GetNode().Height() });
    if (isPanelView)
        LyricPanelControllerEffect(curRowInfo, true);
}

void LayricPanelEffect::SetWords(const std::string& words)
{
    for (const Ptr<Text>& text : { rectFrontLyricText, rectBackLyricMask->GetBelow<Text>() })
        text->SetText(words);
}

Task<> LayricPanelEffect::LyricPanelControllerEffect(std::string curRowInfo, bool isPanelEffect)
{
    co_await Delay(2s, sweep.Renew());
    const Vec2 size = rectFrontLyricText->GetNode().Size();
    if (isPanelEffect)
        SizeTo(rectBackLyricMask, size, Length(curRowInfo) * 0.2s)->SetEase(Eases::Linear);
    else
        rectBackLyricMask->SetSize({ 0, size.y });
}

void LayricPanelEffect::StartPlayMusic(std::string path, Ptr<AudioSource> source, Colour frontColor, Colour backColor,
    Colour outline, bool isIgronLyricColor)
{
    lyricFilePath = std::move(path);
    audioSource = source;
    if (isIgronLyricColor)
        return;
    frontTextColor = frontColor;
    backTextColor = backColor;
    outlineColor = outline;
}

void LayricPanelEffect::StopPlayMusic() { Log::Information("停止播放按钮"); }

void LayricPanelEffect::EveryStep()
{
    if (!audioSource || !audioSource->IsPlaying())
        return;
    const double length = audioSource->clip->Length(), position = audioSource->Position();
    if (const int way = Keys::IsDown(Keys::Right) - Keys::IsDown(Keys::Left)) {
        audioSource->SetPosition(std::clamp(position + way, 0., length));
        if (way < 0) // another line is sung there
            SetWords("");
    }
    if (slider)
        slider->SetValue(float(position / length));
}

}
