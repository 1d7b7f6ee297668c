#include "resources/SpineMaterialAsset.h"

#include "engine/graphics/Font.h"
#include "foundation/UIName.h"
#include "launch/QuillDebug.h"
#include "resources/KiteResManager.h"

namespace QuillbayTemplate {

FIELDS(SpineMaterialAsset, Component, EnglishShowFont)

Ptr<Font> Utils::EnlishShowFont()
{
    static Ptr<Font> m_EnlishShowFont;
    if (m_EnlishShowFont)
        return m_EnlishShowFont;
    const Ptr<Node> original = KiteResManager::Instance()->LoadUiPrefab(UIName::SpineMaterialAsset);
    const Ptr<SpineMaterialAsset> shared = original ? original->Get<SpineMaterialAsset>() : nullptr;
    m_EnlishShowFont = shared ? shared->EnglishShowFont : nullptr;
    if (!m_EnlishShowFont) {
        QuillDebug::LogError(std::string("找不到对应的材质--")
            + (!original      ? "没有没有预设"
                    : !shared ? "没有脚本"
                              : "没有引用"));
    }
    return m_EnlishShowFont;
}

}
