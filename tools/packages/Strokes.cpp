/*
 * Turns a source of characters and their strokes into pictures to trace and into the stroke lines
 * of lessons. DrawCharacters and AddStrokes both rely on ReadCharacters, which gathers a stroke as
 * pieces between corners. For pictures, Draw has Paint set many dabs along the pieces; for
 * lessons, LinesOf turns the same pieces into straight lines as JSON and leaves the width out.
 */
#include "Strokes.h"

#include "Sources.h"
#include "engine/core/Log.h"
#include "engine/core/Pattern.h"
#include "engine/motion/Way.h"

#include <cairo.h>

#include <cmath>
#include <numbers>

using namespace engine;

namespace packages {

namespace {

constexpr int panel = 1024;

using Piece = List<Vec3>; // of a stroke, between two corners: places on its middle line, with its width there as z
using Stroke = std::vector<Piece>;

// Divides the way evenly, both ends included: a length of 100 with a step of 40 gives 3 parts and
// 4 places. A very short piece still gets one part, which avoids a division by zero.
List<Vec3> Along(const Piece& piece, float step)
{
    const Way way(piece);
    const int steps = std::max(1, int(std::lround(way.Length() / step)));
    List<Vec3> places;
    for (int i = 0; i <= steps; ++i)
        places.push_back(way.At(float(i) / float(steps)));
    return places;
}

// The first word of the line is the character; each one after it says which strokes are asked in
// one more picture.
struct Character {
    Line line;
    std::vector<Stroke> strokes;

    const std::string& Name() const { return line.words[0]; }
    std::string Code() const { return ToText(int(ToUnits(Name()).back())); }
};

bool ReadPlace(const std::string& word, Vec3& place)
{
    const std::vector<std::string> parts = Split(word, ",");
    double x = 0, y = 0, width = 0;
    if (parts.size() != 3 || !ParseNumber(parts[0], x) || !ParseNumber(parts[1], y) || !ParseNumber(parts[2], width))
        return false;
    place = { float(x), float(y), float(width) };
    return true;
}

// The first word is only a label. Places "a b / c" give the pieces a, b and b, c: the corner
// belongs to both, so they meet there. A "/" at the beginning or the end makes the stroke faulty,
// as a piece needs two places.
bool ReadStroke(const Line& line, Stroke& stroke)
{
    stroke.emplace_back();
    for (size_t i = 1; i < line.words.size(); ++i) {
        Vec3 place;
        if (line.words[i] == "/" && !stroke.back().empty())
            stroke.push_back({ stroke.back().back() });
        else if (ReadPlace(line.words[i], place))
            stroke.back().push_back(place);
        else
            return false;
    }
    return std::all_of(stroke.begin(), stroke.end(), [](const Piece& piece) { return piece.size() > 1; });
}

// Those before the first fault, which is reported.
bool ReadCharacters(const std::string& path, std::vector<Character>& characters)
{
    for (const Line& line : ReadLines(path)) {
        // A stroke is known by the comma in its second word; other lines begin a character. A
        // stroke before the first character is therefore a fault.
        if (line.words.size() < 2 || line.words[1].find(',') == std::string::npos)
            characters.push_back({ line, {} });
        else if (characters.empty() || !ReadStroke(line, characters.back().strokes.emplace_back()))
            return line.Report("this is no stroke"), false;
    }
    return true;
}

// With a brush that is held at a slant.
void Paint(cairo_t* cairo, const Stroke& stroke, bool isAsked)
{
    const double shade[2][3] = { { 0x3B / 255., 0x4A / 255., 0x63 / 255. }, { 0xD9 / 255., 0xE4 / 255., 0xEC / 255. } };
    cairo_set_source_rgb(cairo, shade[isAsked][0], shade[isAsked][1], shade[isAsked][2]);
    for (const Piece& piece : stroke) {
        for (const Vec3& place : Along(piece, 2)) {
            cairo_save(cairo);
            // The source counts y from below, Cairo from above: 584 is drawn at 440.
            cairo_translate(cairo, place.x, panel - place.y);
            cairo_rotate(cairo, std::numbers::pi / 4);
            cairo_scale(cairo, place.z / 2 * 1.15, place.z / 2 * 0.85);
            // Without a new sub-path a line would join each dab to the one before.
            cairo_new_sub_path(cairo);
            cairo_arc(cairo, 0, 0, 1, 0, 2 * std::numbers::pi);
            // Takes back the transformation but not the path, which Cairo does not save with the
            // state.
            cairo_restore(cairo);
        }
    }
    // One fill for the whole stroke, so that overlapping dabs are not blended several times at
    // their edges.
    cairo_fill(cairo);
}

// "02" or "0+2+": only so can a number have two digits.
bool IsAsked(const std::string& asked, size_t stroke)
{
    // Strokes count from 0. The plus signs on both sides keep 1 from being found in "10+", so a
    // list in that form must end with "+". Without any plus sign, strokes from 10 on are never
    // asked.
    const std::string number = ToText(stroke);
    return asked.find('+') == std::string::npos ? number.size() == 1 && asked.find(number) != std::string::npos
                                                : ("+" + asked).find("+" + number + "+") != std::string::npos;
}

Picture Draw(const Character& character, const std::string& asked)
{
    const Pixels pixels = DrawPixels(panel, panel, [&](cairo_t* cairo) {
        // The asked strokes come first, in the light colour, so that the dark ones lie over them
        // where they cross. If asked is empty, the whole character is light.
        for (const bool isAsked : { true, false }) {
            for (size_t i = 0; i < character.strokes.size(); ++i) {
                if (isAsked == (asked.empty() || IsAsked(asked, i)))
                    Paint(cairo, character.strokes[i], isAsked);
            }
        }
    });
    return { asked.empty() ? character.Code() : character.Code() + "_" + Replace(asked, "+", ""), pixels, {} };
}

std::string PointOf(Vec3 place)
{
    constexpr float lower = 124; // lessons have the lines that much lower than they stand on the panel
    return Format(R"({"x":{0},"y":{1}})", std::lround(place.x), std::lround(place.y - lower));
}

std::string LinesOf(const Character& character)
{
    constexpr float step = 40; // bends become short straight lines
    std::vector<std::string> strokes;
    for (const Stroke& stroke : character.strokes) {
        std::vector<std::string> lines;
        for (const Piece& piece : stroke) {
            const List<Vec3> places = piece.size() > 2 ? Along(piece, step) : piece;
            for (size_t i = 1; i < places.size(); ++i) {
                lines.push_back(
                    Format(R"({"StartPoint":{0},"EndPoint":{1}})", PointOf(places[i - 1]), PointOf(places[i])));
            }
        }
        strokes.push_back(Format(R"({"LinePoints":[{0}]})", Join(lines, ",")));
    }
    return Format(R"({"Character":"{0}","OutStrokes":[],"Strokes":[{1}]})", character.Name(), Join(strokes, ","));
}

}

std::vector<Picture> DrawCharacters(const std::string& path)
{
    std::vector<Character> characters;
    std::vector<Picture> pictures;
    if (!ReadCharacters(path, characters))
        pictures.emplace_back(); // fails the build
    for (const Character& character : characters) {
        pictures.push_back(Draw(character, {}));
        for (size_t i = 1; i < character.line.words.size(); ++i)
            pictures.push_back(Draw(character, character.line.words[i]));
    }
    return pictures;
}

bool AddStrokes(std::string& lesson, const std::string& file, const std::string& strokes)
{
    static const Pattern named(R"-("WriterData"\s*:\s*"([^"]+)")-");
    // Found before the lesson changes, so the text that is put in is not searched again.
    const std::vector<Pattern::Match> wanted = named.FindAll(lesson);
    std::vector<Character> characters;
    if (!wanted.empty() && !ReadCharacters(strokes, characters))
        return false;
    for (const Pattern::Match& one : wanted) {
        const std::string& name = one.groups[1];
        const auto character = std::find_if(
            characters.begin(), characters.end(), [&](const Character& known) { return known.Name() == name; });
        if (character == characters.end())
            Log::Error(Format("{0}: {1} has no strokes in {2}, so the question is left out", file, name, strokes));
        else
            lesson = Replace(lesson, one.groups[0], R"("WriterData": )" + LinesOf(*character));
    }
    return true;
}

}
