#include "speech/Recordings.h"

namespace QuillbayTemplate {

using namespace engine;

static void Append(Bytes& bytes, uint32_t number, int size) // the lowest byte first
{
    for (; size > 0; --size, number >>= 8)
        bytes.push_back(uint8_t(number));
}

Bytes Utils::ConvertSamplesToBytes(std::span<const float> samples)
{
    Bytes bytes;
    bytes.reserve(samples.size() * 2);
    for (float sample : samples)
        Append(bytes, uint32_t(int(std::clamp(sample * 32767, -32768.f, 32767.f))), 2);
    return bytes;
}

Bytes Utils::ConvertClipToBytes(Ptr<AudioClip> audioClip)
{
    return audioClip ? ConvertSamplesToBytes(audioClip->Samples()) : Bytes();
}

Bytes Utils::GetWavBytes(Ptr<AudioClip> audioClip)
{
    if (!audioClip)
        return {};
    constexpr uint32_t rate = 16000; // of all recordings
    const uint32_t frame = audioClip->Channels() * 2;
    const Bytes samples = ConvertClipToBytes(audioClip);
    Bytes file;
    const auto text = [&](std::string_view part) { file.insert(file.end(), part.begin(), part.end()); };
    text("RIFF");
    Append(file, 36 + uint32_t(samples.size()), 4);
    text("WAVEfmt ");
    Append(file, 16, 4); // the length of what follows
    Append(file, 1, 2); // plain samples
    Append(file, audioClip->Channels(), 2);
    Append(file, rate, 4);
    Append(file, rate * frame, 4);
    Append(file, frame, 2);
    Append(file, 16, 2);
    text("data");
    Append(file, uint32_t(samples.size()), 4);
    file.insert(file.end(), samples.begin(), samples.end());
    return file;
}

Own<AudioClip> Utils::ConvertBytesToClip(ByteView rawData)
{
    std::vector<float> samples(rawData.size() / 2);
    for (size_t i = 0; i < samples.size(); ++i)
        samples[i] = int16_t(rawData[2 * i] | rawData[2 * i + 1] << 8) / 32767.f;
    Own<AudioClip> clip = Make<AudioClip>("web", int(samples.size()), 1, 44100);
    clip->SetSamples(samples);
    return clip;
}

}
