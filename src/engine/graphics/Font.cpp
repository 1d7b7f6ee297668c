#include "engine/graphics/Font.h"

#include "engine/core/Log.h"
#include "engine/graphics/TextLayout.h"

#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <filesystem>
#include <unistd.h>

namespace engine {

FIELDS(Font, Asset)

constexpr const char* lettersFirst = "Andika, LXGW WenKai";
constexpr const char* chineseFirst = "LXGW WenKai, Andika";

// ---- The fonts that there are

static PangoFontMap* FontMap()
{
    static PangoFontMap* const map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
    return map;
}

static std::vector<std::string>& FontFiles()
{
    static std::vector<std::string> files;
    return files;
}

// Each change makes a new configuration, since Pango's own threads may still read the old one.
static void UseFiles()
{
    FcConfig* config = FcInitLoadConfigAndFonts();
    for (const std::string& file : FontFiles())
        FcConfigAppFontAddFile(config, reinterpret_cast<const FcChar8*>(file.c_str()));
    pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(FontMap()), config);
    FcConfigDestroy(config);
}

PangoContext* Font::Context()
{
    static PangoContext* const context = [] {
        PangoContext* made = pango_font_map_create_context(FontMap());
        // Measured in canvas units, whatever the screen: nothing is rounded to its pixels.
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        pango_cairo_context_set_resolution(made, 72);
        pango_context_set_round_glyph_positions(made, false);
        pango_context_set_language(made, pango_language_from_string("zh-cn"));
        return made;
    }();
    return context;
}

std::shared_ptr<PangoFontDescription> Font::Describe(const std::string& families, bool bold)
{
    PangoFontDescription* const font = pango_font_description_new();
    pango_font_description_set_family(font, families.c_str());
    pango_font_description_set_weight(font, bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_font_description_set_absolute_size(font, shapedSize * PANGO_SCALE);
    return { font, &pango_font_description_free };
}

static Own<Font>& Default(bool chinese)
{
    static Own<Font> fonts[2];
    if (!fonts[chinese])
        fonts[chinese] = Make<Font>(chinese ? chineseFirst : lettersFirst);
    return fonts[chinese];
}

Task<> Font::ReadAll()
{
    for (const bool chinese : { false, true }) {
        for (const bool bold : { false, true }) {
            for (const char* text : { "a字", "1" }) { // digits alone are fonts of their own to the system
                TextLayout(text, { .font = Default(chinese), .bold = bold });
                co_await NextFrame();
            }
        }
    }
}

// ---- Fonts

Font::Font(std::string families, std::string ownFile) : families(std::move(families)), file(std::move(ownFile))
{
    if (file.empty())
        return;
    FontFiles().push_back(file);
    UseFiles();
}

Font::~Font()
{
    if (file.empty())
        return;
    std::erase(FontFiles(), file);
    UseFiles();
    Files::Delete(file);
}

Own<Font> Font::Read(const Bytes& content, const std::string& name)
{
    // Fontconfig knows fonts by their files only.
    std::string file = std::filesystem::temp_directory_path() / "player-font-XXXXXX";
    if (const int handle = mkstemp(file.data()); handle >= 0)
        close(handle);
    if (!Files::Write(file, content))
        return nullptr;
    int faces = 0;
    FcPattern* pattern = FcFreeTypeQuery(reinterpret_cast<const FcChar8*>(file.c_str()), 0, nullptr, &faces);
    FcChar8* family = nullptr;
    std::string families;
    if (pattern && FcPatternGetString(pattern, FC_FAMILY, 0, &family) == FcResultMatch)
        families = Format("{0}, {1}", reinterpret_cast<const char*>(family), lettersFirst);
    if (pattern)
        FcPatternDestroy(pattern);
    if (!families.empty())
        return Make<Font>(families, file);
    Log::Error(Format("{0}: no font that can be used", name));
    Files::Delete(file);
    return nullptr;
}

static Own<Asset> ReadFont(const Bytes& file, const std::string& path)
{
    if (path.ends_with(".font"))
        return Make<Font>(std::string(Trim(AsText(file))));
    return Font::Read(file, path);
}
static const AssetKind fonts(typeid(Font), { ".font", ".ttf", ".otf" }, &ReadFont);

Ptr<Font> Font::For(std::string_view text)
{
    const std::u32string characters = ToCharacters(text);
    return Default(std::any_of(characters.begin(), characters.end(),
        [](char32_t c) { return (c >= 0x3400 && c < 0xA000) || (c >= 0x20000 && c < 0x40000); }));
}

void Font::Clear()
{
    Default(false).Reset();
    Default(true).Reset();
}

float Font::Advance(char32_t character, int size) const
{
    if (character >= 0xD800 && character < 0xE000) // half of one
        return 0;
    return TextLayout(FromCharacter(character), { .font = const_cast<Font*>(this), .size = size }).Size().x;
}

}
