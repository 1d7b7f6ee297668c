/*
 * Hands out the figure and the font that screens share, both taken from the component on one UI
 * prefab. Each getter passes the member it wants to Find, which loads the prefab once and keeps
 * the result.
 */
#include "resources/SpineMaterialAsset.h"

#include "engine/graphics/Font.h"
#include "engine/motion/Figure.h"
#include "foundation/UIName.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(SpineMaterialAsset, Component, DefultSpineMaterial, EnglishShowFont)

template<class T>
static Ptr<T> Find(Ptr<T> SpineMaterialAsset::* wanted)
{
    // There is one such variable for each T. Figure and Font therefore do not mix, but a second
    // member of either type would get the first one's cached value.
    static Ptr<T> found;
    if (found)
        return found;
    const Ptr<Node> original = KiteResManager::Instance()->LoadUiPrefab(UIName::SpineMaterialAsset);
    const Ptr<SpineMaterialAsset> shared = original ? original->Get<SpineMaterialAsset>() : nullptr;
    found = shared ? (*shared).*wanted : nullptr;
    // A failure is not remembered: found stays null, so the next call loads and logs again.
    if (!found) {
        QuillDebug::LogError(std::string("找不到对应的材质--")
            + (!original      ? "没有没有预设"
                    : !shared ? "没有脚本"
                              : "没有引用"));
    }
    return found;
}

Ptr<Figure> Utils::SpineMaterial() { return Find(&SpineMaterialAsset::DefultSpineMaterial); }
Ptr<Font> Utils::EnlishShowFont() { return Find(&SpineMaterialAsset::EnglishShowFont); }

}
