#pragma once
#include "engine/core/Task.h"
#include "engine/storage/Resources.h"

#include <memory>

typedef struct _PangoContext PangoContext;
typedef struct _PangoFontDescription PangoFontDescription;

namespace engine {

// What texts are drawn with: families, of which the first one that has a character draws it. A file named NAME.font
// lists some that the system has; a font file brings its own, which is known to all texts as long as this asset lives.
class Font final : public Asset {
    HAS_FIELDS
public:
    explicit Font(std::string families, std::string file = {}); // the file, if any, is this font's own
    ~Font() override;
    static Own<Font> Read(const Bytes& file, const std::string& name); // null, with a log line, for a broken one

    // For a text that names no font: Chinese as children write it, or letters made for those who learn to read.
    static Ptr<Font> For(std::string_view text);

    const std::string& Families() const { return families; }
    float Advance(char32_t character, int size) const; // alone, without kerning; 0 when no font has it

    // The system looks for each size of a font anew, for longer than a frame takes. So all texts are shaped in this
    // one, and drawn in their own.
    static constexpr int shapedSize = 100;
    static float Unit(int size) { return float(std::max(size, 1)) / shapedSize; } // in canvas units
    static std::shared_ptr<PangoFontDescription> Describe(const std::string& families, bool bold);
    // Finds and reads the fonts of all texts, one in each frame, or the first text in each would wait for that.
    static Task<> ReadAll();

    static PangoContext* Context();
    static void Clear(); // those that were made for texts without a font

private:
    std::string families, file;
};

}
