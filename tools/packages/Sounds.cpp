/*
 * Makes sound files from text sources: words spoken by the program espeak-ng, and effects and
 * music added up from sine waves or sung words. SpeakVoices writes a file for each line it can
 * speak, while PlayEffects first gathers the lines of a name in one Effect and then writes one
 * file per name. Level sets the loudest sample, and Trim, which relies on that level, cuts the
 * silence of what is not a loop. Speak uses one fixed file in the folder, so calls for the same
 * folder must not overlap.
 */
#include "Sounds.h"

#include "MediaWriter.h"
#include "Sources.h"
#include "engine/core/Log.h"
#include "engine/sound/AudioClip.h"
#include "engine/storage/Files.h"

#include <cmath>
#include <map>
#include <numbers>
#include <spawn.h>
#include <sys/wait.h>

extern char** environ;

using namespace engine;

namespace packages {

// ---- Files

bool WriteSound(const std::string& path, std::span<const float> samples, int rate)
{
    try {
        Files::CreateFolder(Files::Folder(path));
        MediaWriter writer(path);
        writer.AddSound(rate);
        writer.Write(samples);
        writer.Finish();
        return true;
    } catch (const std::exception& problem) {
        Log::Error(Format("{0}: the sound cannot be written: {1}", path, problem.what()));
        return false;
    }
}

// ---- Voices

// Without a shell: the text may hold anything.
static bool Run(std::vector<std::string> words)
{
    std::vector<char*> arguments;
    for (std::string& word : words)
        arguments.push_back(word.data());
    arguments.push_back(nullptr);
    pid_t process = 0;
    int status = 0;
    // A status of 0 means a normal end with exit code 0; a signal or another code counts as
    // failure.
    return posix_spawnp(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) == 0
        && waitpid(process, &status, 0) == process && status == 0;
}

// The loudest samples: a voice is understood over an effect, and over music that goes on behind both.
static constexpr float voiceLevel = 0.8f, effectLevel = 0.45f, musicLevel = 0.14f;

static void Level(std::vector<float>& samples, float level)
{
    float loudest = 0;
    for (float sample : samples)
        loudest = std::max(loudest, std::abs(sample));
    // One factor for the whole sound: a peak of 0.5 and a level of 0.8 give 1.6. Silence gets 0
    // instead of a division by zero.
    for (float& sample : samples)
        sample *= loudest ? level / loudest : 0;
}

// Without the silence at both ends.
static std::span<const float> Trim(const std::vector<float>& samples, int rate, float level)
{
    // The samples must have been through Level with the same level; then anything up to a
    // hundredth of the peak counts as silence.
    const auto isHeard = [level](float sample) { return std::abs(sample) > level / 100; };
    const size_t rest = size_t(rate) / 25;
    const size_t start = size_t(std::find_if(samples.begin(), samples.end(), isHeard) - samples.begin());
    const size_t end = size_t(std::find_if(samples.rbegin(), samples.rend(), isHeard).base() - samples.begin());
    // A twenty-fifth of a second stays on each side if there is that much: at a rate of 44100 that
    // is 1764 samples, so a first heard sample 5000 gives 3236. When nothing is heard, start is
    // the size and end is 0; std::max then keeps the length from going below zero.
    const size_t from = start - std::min(start, rest);
    return std::span(samples).subspan(from, std::min(std::max(start, end) + rest, samples.size()) - from);
}

// Words a minute, as the program counts them. Children follow Chinese at two or three characters a second; a single one
// is sung, or heard for the first time, and takes longer.
static const char* PaceOf(const std::string& voice, const std::string& text)
{
    return voice == "cmn" && ToCharacters(text).size() > 1 ? "180" : "130";
}

std::optional<Speech> Speak(const std::string& voice, const std::string& text, const std::string& folder)
{
    const std::string spoken = Files::Join(folder, "spoken.wav");
    // "--" ends the options, so a text that begins with "-" is still taken as text.
    const bool isSpoken
        = Run({ "espeak-ng", "-v", voice, "-s", PaceOf(voice, text), "-p", "60", "-w", spoken, "--", text });
    const std::optional<Bytes> wave = isSpoken ? Files::Read(spoken) : std::nullopt;
    const Own<AudioClip> clip = wave ? AudioClip::Decode(*wave, spoken) : nullptr;
    Files::Delete(spoken);
    if (!clip)
        return std::nullopt;
    std::vector<float> samples = clip->Samples();
    Level(samples, voiceLevel);
    const std::span<const float> heard = Trim(samples, clip->Rate(), voiceLevel);
    return Speech { { heard.begin(), heard.end() }, clip->Rate() };
}

bool SpeakVoices(const std::string& path, const std::string& folder)
{
    bool fine = true;
    for (const Line& line : ReadLines(path)) {
        const auto speech = line.words.size() > 2 ? Speak(line.words[1], line.Rest(2), folder) : std::nullopt;
        if (!speech)
            line.Report("a name, a voice and a text were expected, and espeak-ng to speak it");
        fine = speech && WriteSound(Files::Join(folder, line.words[0] + ".mp3"), speech->samples, speech->rate) && fine;
    }
    return fine;
}

// ---- Effects

namespace {

constexpr int effectRate = 44100;

// A tone is a sum of partials; each has its height, its loudness and the time in which it fades.
struct Partial {
    // ratio is to the note's own frequency: 2.76 with a note of 440 Hz sounds at 1214.4 Hz. After
    // fade seconds the loudness is down to 1/e, about 37 percent.
    double ratio, loudness, fade;
};
struct Instrument {
    double attack; // seconds
    std::vector<Partial> partials;
};
// AddLine takes a name that is not in here for a voice, so a new entry hides a voice of the same
// name.
const std::map<std::string, Instrument> instruments {
    { "chime", { 0.003, { { 1, 1, 0.25 }, { 2.76, 0.35, 0.18 }, { 5.4, 0.12, 0.07 } } } },
    { "marimba", { 0.002, { { 1, 1, 0.22 }, { 3.93, 0.3, 0.05 }, { 9.2, 0.08, 0.02 } } } },
    { "pluck", { 0.004, { { 1, 1, 0.35 }, { 2, 0.4, 0.2 }, { 3, 0.25, 0.12 }, { 4, 0.1, 0.08 } } } },
    { "flute", { 0.05, { { 1, 1, 0.3 }, { 2, 0.18, 0.24 }, { 3, 0.05, 0.14 } } } },
    { "bass", { 0.01, { { 1, 1, 0.5 }, { 2, 0.3, 0.3 } } } },
};

// "c4", "f#5", "bb3": its frequency; 0 when it is no note.
double Frequency(const std::string& note)
{
    // The index of a letter is its distance from c in semitones: d is 2, f is 5, b is 11.
    static const std::string_view letters = "c d ef g a b";
    const size_t step = note.empty() ? letters.npos : letters.find(note[0]);
    if (step == letters.npos || note.size() < 2 || note[0] == ' ')
        return 0;
    const int shift = note[1] == '#' ? 1 : note[1] == 'b' && note.size() > 2 ? -1 : 0;
    const int octave = note.back() - '0';
    // Counted from a4, 440 Hz, which is 9 semitones above c4: "c4" is 440 × 2^(-9/12), about
    // 261.6, and "bb3" is 440 × 2^(-11/12), about 233.1.
    return octave < 0 || octave > 9 ? 0 : 440 * std::exp2((octave - 4) + (int(step) + shift - 9) / 12.0);
}

void AddTone(std::vector<float>& samples, const Instrument& instrument, double frequency, double start)
{
    for (const Partial& partial : instrument.partials) {
        const double turn = 2 * std::numbers::pi * frequency * partial.ratio / effectRate;
        // A partial above half the sample rate cannot be represented and would sound as a wrong,
        // lower tone.
        if (turn > std::numbers::pi)
            continue;
        const size_t first = size_t(start * effectRate), length = size_t(partial.fade * 7 * effectRate);
        samples.resize(std::max(samples.size(), first + length));
        for (size_t i = 0; i < length; ++i) {
            const double time = double(i) / effectRate;
            const double loudness = std::min(1.0, time / instrument.attack) * std::exp(-time / partial.fade);
            samples[first + i] += float(partial.loudness * loudness * std::sin(turn * double(i)));
        }
    }
}

// A small singer: quick and high, and loud enough to be heard over the instruments.
void AddWord(std::vector<float>& samples, const Speech& word, double start)
{
    constexpr float loudness = 6;
    // Reads the word faster than it was spoken, which also raises its pitch: at a rate of 22050 it
    // moves on by 0.675 samples for each one written.
    const double speed = 1.35 * word.rate / effectRate;
    // The - 1 keeps here[1] inside the word, since at then stays below the last index.
    const size_t first = size_t(start * effectRate), length = size_t(double(word.samples.size() - 1) / speed);
    samples.resize(std::max(samples.size(), first + length));
    for (size_t i = 0; i < length; ++i) {
        const double at = double(i) * speed;
        const float* here = &word.samples[size_t(at)];
        samples[first + i] += loudness * std::lerp(here[0], here[1], float(at - std::floor(at)));
    }
}

struct Effect {
    std::vector<float> samples;
    size_t loop = 0; // its length, if it is one
    float level = effectLevel;
};

// Returns what is wrong, empty if nothing is.
std::string AddLine(Effect& effect, const Line& line, const std::string& folder)
{
    const bool loops = line.words.size() > 1 && line.words[1] == "loop";
    const size_t at = loops ? 2 : 1;
    double step = 0, time = 0;
    if (line.words.size() < at + 3 || !ParseNumber(line.words[at + 1], step) || step <= 0)
        return "a name, an instrument, the length of a step and notes were expected";
    const auto instrument = instruments.find(line.words[at]);
    const bool isSung = instrument == instruments.end();
    // Other lines leave the level alone, so one looped or sung line sets it for the whole name; of
    // several, the last decides.
    if (loops || isSung)
        effect.level = loops ? musicLevel : voiceLevel;
    // A note's length only moves the next start; how long it rings comes from the instrument. In
    // "right chime 0.1 c5 e5 g5*3" the notes start at 0, 0.1 and 0.2, and the line ends at 0.5.
    for (size_t i = at + 2; i < line.words.size(); ++i) {
        const std::vector<std::string> parts = Split(line.words[i], "*");
        double steps = 1;
        if (parts.size() > 1 && !ParseNumber(parts[1], steps))
            return "no length " + parts[1];
        for (const std::string& note : Split(parts[0], "+")) {
            if (note == "-")
                continue;
            if (isSung) {
                const std::optional<Speech> word = Speak(line.words[at], note, folder);
                if (!word)
                    return "no instrument, and no voice of espeak-ng, " + line.words[at];
                AddWord(effect.samples, *word, time);
                continue;
            }
            const double frequency = Frequency(note);
            if (!frequency)
                return "no note " + note;
            AddTone(effect.samples, instrument->second, frequency, time);
        }
        time += steps * step;
    }
    if (loops)
        effect.loop = std::max(effect.loop, size_t(std::lround(time * effectRate)));
    return {};
}

}

bool PlayEffects(const std::string& path, const std::string& folder)
{
    bool fine = true;
    std::map<std::string, Effect> effects;
    for (const Line& line : ReadLines(path)) {
        // Notes before the fault stay in the effect and its file is still written, but the result
        // is false.
        if (const std::string problem = AddLine(effects[line.words[0]], line, folder); !problem.empty()) {
            line.Report(problem);
            fine = false;
        }
    }
    for (auto& [name, effect] : effects) {
        std::vector<float>& samples = effect.samples;
        // Folds what rings past the end back to the beginning: with a loop of 88200, sample 90000
        // is added to 1800. This comes before Level, since it changes the peak.
        for (size_t i = effect.loop; effect.loop && i < samples.size(); ++i)
            samples[i % effect.loop] += samples[i];
        if (effect.loop)
            samples.resize(effect.loop);
        Level(samples, effect.level);
        const std::string file = Files::Join(folder, name + ".mp3");
        // A loop keeps its exact length; trimming it would upset the beat where the end meets the
        // beginning.
        fine = WriteSound(file, effect.loop ? samples : Trim(samples, effectRate, effect.level), effectRate) && fine;
    }
    return fine;
}

}
