#include "engine/graphics/Texture.h"

#include "engine/core/Later.h"
#include "engine/core/Log.h"
#include "engine/core/Loop.h"
#include "engine/graphics/Arrival.h"
#include "engine/graphics/Card.h"
#include "engine/graphics/PictureFile.h"
#include "engine/graphics/ReadBack.h"
#include "engine/sound/MediaReader.h"

#include <SDL.h>
#include <SDL_image.h>
#include <librsvg/rsvg.h>

extern "C" {
#include <libavcodec/avcodec.h>
}

#include <memory>

namespace engine {

FIELDS(Texture, Asset)

// What a card takes, and memory for it: a file of a few bytes can claim any size.
static bool IsUsable(double width, double height)
{
    constexpr double largestSide = 8192, largestArea = 4096 * 8192;
    return width >= 1 && height >= 1 && width <= largestSide && height <= largestSide && width * height <= largestArea;
}

// ---- Files

static Pixels FromSurface(SDL_Surface* surface, std::string_view name)
{
    if (!surface) {
        Log::Error(Format("{0}: {1}", name, SDL_GetError()));
        return {};
    }
    std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> plain(surface, &SDL_FreeSurface);
    if (surface->format->format != SDL_PIXELFORMAT_RGBA32)
        plain.reset(SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0));
    if (!plain)
        return {};
    Pixels pixels(plain->w, plain->h);
    pixels.areOpaque = true;
    for (int y = 0; y < pixels.height; ++y) {
        const auto* row = static_cast<const uint8_t*>(plain->pixels) + size_t(y) * plain->pitch;
        uint8_t* out = pixels.At(0, y);
        std::copy_n(row, pixels.width * 4, out);
        for (int x = 0; x < pixels.width * 4; x += 4) {
            const int alpha = out[x + 3];
            pixels.areOpaque &= alpha == 255;
            for (int i = 0; i < 3 && alpha < 255; ++i)
                out[x + i] = uint8_t((out[x + i] * alpha + 127) / 255);
        }
    }
    return pixels;
}

Pixels DecodePicture(const Bytes& file, std::string_view name)
{
    [[maybe_unused]] static const int ready = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG | IMG_INIT_WEBP); // for all threads
    const PictureKind kind = KindOfPicture(file);
    if (kind == PictureKind::Svg)
        return DrawSvg(AsText(file), 1, name);
    // The library would also try two dozen formats that nobody sends us, some with decoders that trust the file.
    const auto decode = kind == PictureKind::Png ? &IMG_LoadPNG_RW
        : kind == PictureKind::Jpg               ? &IMG_LoadJPG_RW
        : kind == PictureKind::WebP              ? &IMG_LoadWEBP_RW
                                                 : nullptr;
    const Vec2 claimed = SizeOfPicture(file);
    if (!decode || !IsUsable(claimed.x, claimed.y)) {
        const bool isPicture = decode && claimed != Vec2();
        Log::Error(Format("{0}: {1}", name, isPicture ? "the picture is too large" : "no picture that can be read"));
        return {};
    }
    SDL_RWops* source = SDL_RWFromConstMem(file.data(), int(file.size()));
    SDL_Surface* surface = decode(source);
    SDL_RWclose(source);
    return FromSurface(surface, name);
}

Bytes EncodePng(const Pixels& pixels)
{
    const AVCodec* const png = avcodec_find_encoder(AV_CODEC_ID_PNG);
    const FromLibrary<AVCodecContext> codec(avcodec_alloc_context3(png));
    const FromLibrary<AVFrame> frame(av_frame_alloc());
    const FromLibrary<AVPacket> file(av_packet_alloc());
    codec->width = frame->width = pixels.width;
    codec->height = frame->height = pixels.height;
    codec->pix_fmt = AV_PIX_FMT_RGBA;
    frame->format = codec->pix_fmt;
    codec->time_base = { 1, 1 };
    // The file's rows stay unfiltered: that decodes three times as fast, and drawings take no more room.
    if (avcodec_open2(codec.get(), png, nullptr) < 0 || av_frame_get_buffer(frame.get(), 0) < 0)
        return {};
    for (int y = 0; y < pixels.height; ++y) {
        const uint8_t* from = pixels.At(0, y);
        uint8_t* to = frame->data[0] + ptrdiff_t(y) * frame->linesize[0];
        for (int x = 0; x < pixels.width; ++x, from += 4, to += 4) {
            const int alpha = from[3];
            for (int c = 0; c < 3; ++c)
                to[c] = alpha ? uint8_t(std::min(255, (from[c] * 255 + alpha / 2) / alpha)) : 0;
            to[3] = uint8_t(alpha);
        }
    }
    if (avcodec_send_frame(codec.get(), frame.get()) < 0 || avcodec_receive_packet(codec.get(), file.get()) < 0)
        return {};
    return { file->data, file->data + file->size };
}

bool SavePng(const Pixels& pixels, const std::string& path)
{
    const Bytes file = EncodePng(pixels);
    return !file.empty() && Files::Write(path, file);
}

Pixels DrawPixels(int width, int height, const std::function<void(cairo_t*)>& draw)
{
    Pixels pixels(width, height);
    cairo_surface_t* surface
        = cairo_image_surface_create_for_data(pixels.data.data(), CAIRO_FORMAT_ARGB32, width, height, width * 4);
    cairo_t* cairo = cairo_create(surface);
    draw(cairo);
    cairo_destroy(cairo);
    cairo_surface_flush(surface);
    cairo_surface_destroy(surface);
    for (size_t i = 0; i < pixels.data.size(); i += 4) // blue comes first with Cairo
        std::swap(pixels.data[i], pixels.data[i + 2]);
    return pixels;
}

namespace {

struct Framing {
    double width, height; // of the picture, in pixels
    RsvgRectangle document; // where the whole of it goes,
    double scale = 1; // before it is scaled
};

}

static Pixels DrawSvg(std::string_view svg, std::string_view name, const std::function<Framing(RsvgHandle*)>& frame)
{
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), &g_object_unref);
    const Framing framing = handle ? frame(handle.get()) : Framing();
    const double width = framing.width, height = framing.height;
    Pixels pixels;
    if (IsUsable(width, height)) {
        pixels = DrawPixels(int(width), int(height), [&](cairo_t* cairo) {
            cairo_scale(cairo, framing.scale, framing.scale);
            rsvg_handle_render_document(handle.get(), cairo, &framing.document, &error);
        });
        if (error)
            pixels = {};
    }
    if (!pixels)
        Log::Error(Format("{0}: {1}", name, error ? error->message : "the vector picture has no usable size"));
    g_clear_error(&error);
    return pixels;
}

Pixels DrawSvg(std::string_view svg, float scale, std::string_view name)
{
    return DrawSvg(svg, name, [scale](RsvgHandle* handle) -> Framing {
        gdouble width = 0, height = 0;
        if (!rsvg_handle_get_intrinsic_size_in_pixels(handle, &width, &height)) {
            RsvgRectangle box {};
            gboolean hasBox = false;
            rsvg_handle_get_intrinsic_dimensions(handle, nullptr, nullptr, nullptr, nullptr, &hasBox, &box);
            width = box.width;
            height = box.height;
        }
        const double w = std::ceil(width * scale), h = std::ceil(height * scale);
        return { w, h, { 0, 0, w, h } };
    });
}

Pixels DrawPaintedSvg(std::string_view svg, int longerSide, std::string_view name)
{
    return DrawSvg(svg, name, [longerSide](RsvgHandle* handle) -> Framing {
        RsvgRectangle whole { 0, 0, 1024, 1024 }, painted {};
        if (double width, height; rsvg_handle_get_intrinsic_size_in_pixels(handle, &width, &height))
            whole = { 0, 0, width, height };
        rsvg_handle_get_geometry_for_layer(handle, nullptr, &whole, &painted, nullptr, nullptr);
        const double longer = std::max(painted.width, painted.height);
        if (longer <= 0)
            return {};
        const double scale = longerSide / longer;
        return { std::nearbyint(painted.width * scale), std::nearbyint(painted.height * scale),
            { -painted.x, -painted.y, whole.width, whole.height }, scale };
    });
}

// ---- Textures

Texture::~Texture() { LeaveCard(); }

static std::vector<Ptr<Texture>> arriving; // that another thread makes

void Texture::BringOneToCard()
{
    std::erase_if(arriving, [](const Ptr<Texture>& texture) { return !texture || texture->onCard; });
    const auto ready = std::ranges::find_if(arriving, [](const Ptr<Texture>& texture) { return texture->IsReady(); });
    if (ready == arriving.end())
        return;
    const Ptr<Texture> texture = *ready;
    arriving.erase(ready);
    texture->OnCard();
}

Task<> PicturesArrive(CancelToken token)
{
    const Loop::Owed answer;
    do {
        if (!Card::Renderer() || !Card::drawsFrames)
            co_return;
        Loop::KeepMoving();
        co_await NextFrame(token);
        Texture::BringOneToCard();
    } while (!arriving.empty());
}

Own<Texture> Texture::FromFile(Bytes file, const std::string& name)
{
    constexpr float large = 256 * 256; // below that, a thread costs more than it saves
    const Vec2 size = SizeOfPicture(file);
    if (size.x * size.y < large || !IsUsable(size.x, size.y)) {
        Pixels pixels = DecodePicture(file, name);
        return pixels ? Make<Texture>(std::move(pixels)) : nullptr;
    }
    return MakeLater(int(size.x), int(size.y), [file = std::move(file), name] { return DecodePicture(file, name); });
}

Own<Texture> Texture::MakeLater(int width, int height, std::function<Pixels()> make)
{
    Own<Texture> texture = Make<Texture>();
    texture->width = width;
    texture->height = height;
    texture->coming = std::make_shared<Later<Pixels>>(std::move(make));
    arriving.push_back(texture);
    return texture;
}

Pixels& Texture::Decoded() const
{
    if (coming) {
        try {
            pixels = std::exchange(coming, nullptr)->Take();
        } catch (const std::exception& problem) { // there was no memory for it: it is missing, and the lesson goes on
            Log::Error(Format("{0}: {1}", name, problem.what()));
        }
        isOpaque = pixels.areOpaque;
    }
    return pixels;
}

bool Texture::IsReady() const { return !coming || coming->IsReady(); }

void Texture::LeaveCard()
{
    if (onCard && Card::Renderer())
        Card::GiveBack(onCard);
    onCard = nullptr;
}

void Texture::SetPixels(Pixels value)
{
    edition = ++editions;
    isOpaque = value.areOpaque;
    if (onCard && value.width == width && value.height == height) {
        SDL_UpdateTexture(onCard, nullptr, value.data.data(), width * 4);
        return;
    }
    LeaveCard();
    coming = nullptr;
    width = value.width;
    height = value.height;
    pixels = std::move(value);
}

void Texture::SetPart(int x, int y, const Pixels& part)
{
    edition = ++editions;
    isOpaque = false;
    if (onCard) {
        const SDL_Rect place { x, y, part.width, part.height };
        SDL_UpdateTexture(onCard, &place, part.data.data(), part.width * 4);
        return;
    }
    for (int row = 0; row < part.height; ++row)
        std::copy_n(part.At(0, row), part.width * 4, Decoded().At(x, y + row));
}

Pixels Texture::GetPixels(const Rect& part) const
{
    if (onCard && Card::Renderer())
        return ReadBack(onCard, part);
    if (!Decoded())
        return {};
    Pixels own(int(part.width), int(part.height));
    for (int y = 0; y < own.height; ++y)
        std::copy_n(pixels.At(int(part.x), int(part.y) + y), own.width * 4, own.At(0, y));
    return own;
}

SDL_Texture* Texture::OnCard()
{
    SDL_Renderer* renderer = Card::Renderer();
    if (!onCard && renderer && Decoded()) {
        onCard = Card::MakeRoom(width, height);
        if (!onCard) {
            Log::Error(Format("{0}: {1}", name, SDL_GetError()));
            pixels = {}; // or each frame would try again
            return nullptr;
        }
        SDL_UpdateTexture(onCard, nullptr, pixels.data.data(), width * 4);
        pixels = {};
        Card::Remember(*this);
    }
    return onCard;
}

}
