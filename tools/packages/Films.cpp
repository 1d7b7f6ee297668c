/*
 * Turns the description of a film into an mp4. MakeFilm gives each line to Film::Add, which
 * gathers the size, the actors and the mixed speech, and returns what is wrong as text. If no line
 * failed, Film::Write encodes the whole sound, then draws picture after picture and passes the
 * pixels to the MediaWriter. Drawing moves the figures on and uses up their motions, so each
 * picture has to be drawn once, in the order of time.
 */
#include "Films.h"

#include "MediaWriter.h"
#include "Sounds.h"
#include "Sources.h"
#include "engine/core/Json.h"
#include "engine/core/Log.h"
#include "engine/graphics/Texture.h"
#include "engine/motion/Figure.h"

#include <cairo.h>

#include <cmath>
#include <map>
#include <memory>
#include <numbers>

using namespace engine;

namespace packages {

namespace {

// A picture, as Cairo takes it. Red and blue have changed places for it, as in all that it draws here.
class Painted {
public:
    // The surface draws right into these pixels and does not own them. pixels has to be declared
    // before surface, so that they are moved in before their address is taken.
    explicit Painted(Pixels of)
        : pixels(std::move(of)), surface(cairo_image_surface_create_for_data(pixels.data.data(), CAIRO_FORMAT_ARGB32,
                                     pixels.width, pixels.height, pixels.width * 4))
    {
    }
    Painted(const Painted&) = delete;
    ~Painted() { cairo_surface_destroy(surface); }

    void Draw(cairo_t* on, const Matrix& place) const // its middle there
    {
        const cairo_matrix_t matrix { place.x.x, place.x.y, place.y.x, place.y.y, place.origin.x, place.origin.y };
        cairo_save(on);
        cairo_transform(on, &matrix);
        // Write lets y grow upwards while the rows of a picture go down, so it is turned over once
        // more to stand upright. Its corner then goes to minus half its size: 100 by 60 begins at
        // -50, -30.
        cairo_scale(on, 1, -1);
        cairo_set_source_surface(on, surface, -pixels.width / 2.0, -pixels.height / 2.0);
        cairo_pattern_set_filter(cairo_get_source(on), CAIRO_FILTER_BILINEAR);
        cairo_paint(on);
        cairo_restore(on);
    }

    Pixels pixels;
    cairo_surface_t* surface;
};

// Either picture is set, or data, node and figure are. The figure belongs to its node, which is
// kept here for that reason. carrier names the actor to whose place x and y are relative, and is
// empty if there is none.
struct Actor {
    std::string name, picture, carrier;
    bool floats = false;
    float size = 1;
    Curve x, y;
    std::vector<std::pair<double, std::string>> motions; // of a figure, which else is idle
    Own<FigureData> data;
    Own<Node> node;
    Ptr<Figure> figure;
};

class Film {
public:
    explicit Film(const std::string& path) : path(path), content(Files::Folder(Files::Folder(path))) { }

    // A line of the description; what is wrong with it, or nothing.
    std::string Add(const Line& line, const std::string& folder);
    void Write(const std::string& file);

private:
    std::string AddActor(const Line& line);
    std::string AddSpeech(const Line& line, const std::string& folder);
    Matrix PlaceOf(const Actor& actor, double time) const;
    const Painted& Picture(const std::string& name);
    void Draw(cairo_t* on, double time);

    std::string path, content;
    int width = 0, height = 0, rate = 0;
    double length = 0;
    std::vector<Actor> actors;
    std::vector<float> sound;
    int soundRate = 0;
    std::map<std::string, Painted> pictures;
};

std::string Film::Add(const Line& line, const std::string& folder)
{
    const std::string& kind = line.words[0];
    if (kind == "say")
        return AddSpeech(line, folder);
    if (kind == "picture" || kind == "figure")
        return AddActor(line);
    const bool isRead = kind == "film" && line.words.size() == 5 && ParseValue(line.words[1], width)
        && ParseValue(line.words[2], height) && ParseValue(line.words[3], rate) && ParseValue(line.words[4], length);
    return isRead && std::min({ width, height, rate }) > 0
        ? ""
        : "the film's width, height, pictures a second and seconds were expected";
}

std::string Film::AddActor(const Line& line)
{
    Actor& actor = actors.emplace_back();
    const std::vector<std::string> name = Split(line.words.size() > 1 ? line.words[1] : "", "*");
    actor.name = name[0];
    if (name.size() > 1 && !ParseValue(name[1], actor.size))
        return "no size " + name[1];
    if (line.words[0] == "picture") {
        // For content/Video/pond.film the actor duck gets the picture Video/duck, to which Picture
        // adds the content folder and .svg.
        actor.picture = Files::Join(Files::Name(Files::Folder(path)), actor.name);
    } else {
        actor.data = Make<FigureData>();
        const std::string figure = Format("{0}/Figures/{1}/{2}.figure.json", content, actor.name, Lower(actor.name));
        if (!FromJson(*actor.data, Files::ReadText(figure), figure))
            return "no figure " + actor.name;
        actor.node = Make<Node>(actor.name);
        actor.figure = actor.node->Add<Figure>();
        actor.figure->data = actor.data;
        actor.figure->Play("idle", true);
    }
    // What follows is floats, on with the name of a carrier, or a time with a place or a motion.
    // 2:100,50 gives x the value 100 and y the value 50 at 2 seconds; 3:jump is no place, so it
    // has to be a motion that the figure has.
    for (size_t i = 2; i < line.words.size(); ++i) {
        const std::string& word = line.words[i];
        const std::vector<std::string> parts = Split(word, ":");
        double time = 0;
        Vec2 place;
        if (word == "floats")
            actor.floats = true;
        else if (word == "on" && i + 1 < line.words.size())
            actor.carrier = line.words[++i];
        else if (parts.size() != 2 || !ParseValue(parts[0], time))
            return "no place " + word;
        else if (!ParseValue(parts[1], place)) {
            if (!actor.figure || !actor.figure->Has(parts[1]))
                return "no place " + word;
            // Motions stay in the order of the line and Draw looks only at the first, so their
            // times have to rise.
            actor.motions.emplace_back(time, parts[1]);
        } else {
            actor.x.points.push_back({ float(time), place.x });
            actor.y.points.push_back({ float(time), place.y });
        }
    }
    return actor.x.points.empty() ? "no place for " + actor.name : "";
}

std::string Film::AddSpeech(const Line& line, const std::string& folder)
{
    double time = 0;
    const bool isRead = line.words.size() > 3 && ParseValue(line.words[1], time);
    const std::optional<Speech> speech = isRead ? Speak(line.words[2], line.Rest(3), folder) : std::nullopt;
    if (!speech)
        return "a time, a voice and a text were expected, and espeak-ng to speak it";
    soundRate = speech->rate; // they all have the same
    // At 22050 samples a second, a speech at 2.5 seconds starts at sample 55125. The sound grows
    // with silence where it is too short, and samples are added to what is there, so speeches may
    // overlap.
    const size_t start = size_t(time * soundRate);
    sound.resize(std::max(sound.size(), start + speech->samples.size()));
    std::transform(speech->samples.begin(), speech->samples.end(), sound.begin() + ptrdiff_t(start),
        sound.begin() + ptrdiff_t(start), std::plus());
    return {};
}

// ---- Drawing

Matrix Film::PlaceOf(const Actor& actor, double time) const
{
    // A floating actor rises and sinks by up to 7 and tilts by up to 2 to each side, at different
    // speeds.
    const float swell = actor.floats ? float(std::sin(time * 2)) : 0;
    const Matrix place = Matrix::Of({ actor.x.At(float(time), true), actor.y.At(float(time), true) + 7 * swell },
        { 0, 0, actor.floats ? 2 * float(std::cos(time * 1.6)) : 0 }, { 1, 1, 1 });
    // A carried actor follows the place and the floating of its carrier, and that one's carrier in
    // turn, but not its size, which Draw applies to each actor by itself.
    for (const Actor& other : actors) {
        if (other.name == actor.carrier)
            return PlaceOf(other, time) * place;
    }
    return place;
}

const Painted& Film::Picture(const std::string& name)
{
    const auto known = pictures.find(name);
    if (known != pictures.end())
        return known->second;
    const std::string file = Files::Join(content, name + ".svg");
    if (!Files::Exists(file))
        throw std::runtime_error("there is no picture " + name);
    Pixels drawn = DrawSvg(Files::ReadText(file), 1, file);
    if (!drawn)
        throw std::runtime_error("a picture is broken: " + name);
    return pictures.try_emplace(name, std::move(drawn)).first->second;
}

void Film::Draw(cairo_t* on, double time)
{
    for (Actor& actor : actors) {
        const Matrix place = PlaceOf(actor, time) * Matrix::Of({}, {}, { actor.size, actor.size, 1 });
        if (!actor.figure) {
            Picture(actor.picture).Draw(on, place);
            continue;
        }
        // At most one motion of an actor starts in a picture, the first in its list once its time
        // has come.
        if (!actor.motions.empty() && time >= actor.motions.front().first) {
            actor.figure->Play(actor.motions.front().second, false);
            actor.figure->Queue("idle", true);
            actor.motions.erase(actor.motions.begin());
        }
        for (const FigureSlot& slot : actor.data->slots) {
            Picture(actor.figure->PictureOf(slot))
                .Draw(on,
                    place * actor.figure->BonePlace(slot.bone)
                        * Matrix::Of({ slot.x, slot.y }, { 0, 0, slot.rotation }, { 1, 1, 1 }));
        }
        // This comes after drawing, so that the first picture shows the figure at its beginning.
        actor.figure->Advance(1.0 / rate);
    }
}

void Film::Write(const std::string& file)
{
    if (!rate)
        throw std::runtime_error("its size is missing");
    MediaWriter writer(file);
    if (soundRate)
        writer.AddSound(soundRate);
    writer.AddPictures(width, height, rate);
    if (soundRate) {
        // Speech past the end of the film is cut off, and silence fills up what is missing.
        sound.resize(size_t(length * soundRate));
        writer.Write(sound);
    }
    // One screen serves for the whole film and is not cleared in between, so what the actors leave
    // uncovered still shows the picture before.
    const Painted screen { Pixels(width, height) };
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> on(cairo_create(screen.surface), &cairo_destroy);
    // From here on 0, 0 is the middle and y grows upwards: in 640 by 360, the place 0, 100 is
    // column 320, row 80.
    cairo_translate(on.get(), width / 2.0, height / 2.0);
    cairo_scale(on.get(), 1, -1);
    for (int i = 0; i < int(length * rate); ++i) {
        Draw(on.get(), double(i) / rate);
        // Cairo may hold drawing back; the pixels are sure to be complete only after this.
        cairo_surface_flush(screen.surface);
        writer.Write(screen.pixels.data.data());
    }
    writer.Finish();
}

}

bool MakeFilm(const std::string& path, const std::string& folder)
{
    Film film(path);
    bool fine = true;
    // Reading goes on after a bad line, so one run reports them all, but then no film is written.
    for (const Line& line : ReadLines(path)) {
        if (const std::string problem = film.Add(line, folder); !problem.empty()) {
            line.Report(problem);
            fine = false;
        }
    }
    try {
        if (fine)
            film.Write(Files::Join(folder, Files::Stem(path) + ".mp4"));
    } catch (const std::exception& problem) {
        Log::Error(Format("{0}: {1}", path, problem.what()));
        return false;
    }
    return fine;
}

}
