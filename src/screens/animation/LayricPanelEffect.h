#pragma once
#include "engine/sound/AudioSource.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "foundation/gearlib/MonoSingleton.h"

namespace QuillbayTemplate {

using namespace engine;

// One line of a song, swept by a colour as it is sung, with a slider that shows how far the music is.
class LayricPanelEffect : public GearLib::MonoSingleton<LayricPanelEffect> {
    HAS_FIELDS
public:
    Ptr<Text> rectFrontLyricText;
    Ptr<Node> rectBackLyricMask; // holds the same text in the other colour
    Ptr<Slider> slider;
    Ptr<AudioSource> audioSource;
    Colour frontTextColor, backTextColor { 0, 0, 0 }, outlineColor;
    std::string lyricFilePath;

    void LyricPanelControllerView(const std::string& curRowInfo, bool isPanelView); // or clears the panel
    // Sweeps the line, or takes that back.
    Task<> LyricPanelControllerEffect(std::string curRowInfo, bool isPanelEffect);
    void StartPlayMusic(std::string lyricFilePath, Ptr<AudioSource> source, Colour frontColor, Colour backColor,
        Colour outlineColor, bool isIgronLyricColor); // else in these colours
    void StopPlayMusic();

    void WhenCreated() override { LyricPanelControllerView("测试数据", true); }
    void EveryStep() override;

private:
    void SetWords(const std::string& words);
    CancelSource sweep;
};

}
