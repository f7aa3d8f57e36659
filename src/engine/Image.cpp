#include "engine/Image.h"

#include <SDL_image.h>
#include <png.h>

#include <memory>

#include "engine/Log.h"

namespace {
constexpr std::string_view PngStart = "\x89PNG\r\n\x1a\n";
constexpr std::string_view JpegStart = "\xff\xd8\xff";

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

uint32_t bigEndian(std::string_view bytes, size_t at, size_t count) {
    uint32_t value = 0;
    for (const char byte : bytes.substr(std::min(at, bytes.size()), count))
        value = value << 8 | static_cast<uint8_t>(byte);
    return value;
}

bool isSensible(uint32_t width, uint32_t height, uint32_t longestSide) {
    return width > 0 && height > 0 && width <= longestSide && height <= longestSide;
}

// Whether the picture needs this chunk. Notes and color profiles don't count: they may unpack to a huge size.
bool isPartOfPicture(std::string_view chunk) {
    return (chunk[0] >= 'A' && chunk[0] <= 'Z') || chunk == "tRNS" || chunk == "gAMA" || chunk == "sRGB";
}

// The file without the chunks that the decoder doesn't need; nothing if it isn't a complete PNG.
std::optional<std::string> wholePng(std::string_view bytes, uint32_t longestSide) {
    constexpr std::string_view Header("\0\0\0\x0dIHDR", 8);
    if (!bytes.starts_with(PngStart) || bytes.substr(PngStart.size(), Header.size()) != Header) return std::nullopt;
    if (!isSensible(bigEndian(bytes, 16, 4), bigEndian(bytes, 20, 4), longestSide)) return std::nullopt;
    std::string png(PngStart);
    png.reserve(bytes.size());
    for (size_t at = PngStart.size(); at + 12 <= bytes.size();) {
        const std::string_view chunk = bytes.substr(at, 12 + size_t{bigEndian(bytes, at, 4)});
        const std::string_view name = chunk.substr(4, 4);
        if (isPartOfPicture(name)) png += chunk;
        if (name == "IEND") return png;
        at += chunk.size();
    }
    return std::nullopt;
}

// Decodes directly into the image's pixels, since most of the start-up time goes into large sheets.
std::optional<Image> decodePng(std::string_view bytes, uint32_t longestSide) {
    png_image reader{};
    reader.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&reader, bytes.data(), bytes.size())) return std::nullopt;
    if (!isSensible(reader.width, reader.height, longestSide)) {
        png_image_free(&reader);
        return std::nullopt;
    }
    reader.format = PNG_FORMAT_RGBA;
    Image image{static_cast<int>(reader.width), static_cast<int>(reader.height), {}};
    image.pixels.resize(size_t{reader.width} * reader.height);
    if (!png_image_finish_read(&reader, nullptr, image.pixels.data(), 0, nullptr)) return std::nullopt;
    return image;
}

// The decoder goes through the whole picture in each pass. A progressive picture has about ten of them.
bool hasFewPasses(std::string_view bytes) {
    constexpr int MostPasses = 100;
    int passes = 0;
    for (size_t at = 0; (at = bytes.find("\xff\xda", at)) != bytes.npos; at += 2) ++passes;
    return passes <= MostPasses;
}

// Accepts a file only if it is certain which frame header the decoder will find.
bool isSensibleJpeg(std::string_view bytes, uint32_t longestSide) {
    if (!bytes.starts_with(JpegStart) || !hasFewPasses(bytes)) return false;
    for (size_t at = 2; at + 9 <= bytes.size(); at += 2 + bigEndian(bytes, at + 2, 2)) {
        const uint32_t marker = bigEndian(bytes, at, 2);
        const bool isTable = marker == 0xffc4 || marker == 0xffdb || marker == 0xffdd;
        const bool isNote = marker == 0xfffe || (marker >= 0xffe0 && marker <= 0xffef);
        if (marker >= 0xffc0 && marker <= 0xffc2)
            return isSensible(bigEndian(bytes, at + 7, 2), bigEndian(bytes, at + 5, 2), longestSide);
        if (!isTable && !isNote) return false;
    }
    return false;
}
} // namespace

Image Image::filled(int width, int height, Color color) {
    return {width, height, std::vector(static_cast<size_t>(width) * height, color)};
}

std::optional<Image> Image::decode(std::string_view bytes, int longestSide) {
    if (const auto png = wholePng(bytes, longestSide)) return decodePng(*png, longestSide);
    if (!isSensibleJpeg(bytes, longestSide)) return std::nullopt;
    // The decoder's own lazy start isn't safe on two threads at once.
    [[maybe_unused]] static const int started = IMG_Init(IMG_INIT_JPG);

    Surface surface(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1), SDL_FreeSurface);
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32) {
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    }
    if (!surface) return std::nullopt;
    const auto* pixels = static_cast<const Color*>(surface->pixels);
    return Image{surface->w, surface->h, {pixels, pixels + static_cast<size_t>(surface->w) * surface->h}};
}

// Each new pixel is the mean of the old ones that it covers.
Image Image::shrunk(int longestSide) const {
    const int longest = std::max(width, height);
    if (longest <= longestSide) return *this;
    const auto scaled = [&](int length) { return std::max(1, length * longestSide / longest); };
    Image small = filled(scaled(width), scaled(height), {});
    small.isMultiplied = isMultiplied;
    for (int y = 0; y < small.height; ++y) {
        const int top = y * height / small.height, bottom = (y + 1) * height / small.height;
        for (int x = 0; x < small.width; ++x) {
            const int left = x * width / small.width, right = (x + 1) * width / small.width;
            int sum[4] = {};
            for (int row = top; row < bottom; ++row) {
                for (int column = left; column < right; ++column) {
                    const Color pixel = at(column, row);
                    sum[0] += pixel.r, sum[1] += pixel.g, sum[2] += pixel.b, sum[3] += pixel.a;
                }
            }
            const int count = (bottom - top) * (right - left);
            const auto mean = [&](int part) { return static_cast<uint8_t>(sum[part] / count); };
            small.at(x, y) = {mean(0), mean(1), mean(2), mean(3)};
        }
    }
    return small;
}

void Image::multiplyAlpha() {
    if (std::exchange(isMultiplied, true)) return;
    for (Color& pixel : pixels) {
        pixel.r = static_cast<uint8_t>(pixel.r * pixel.a / 255);
        pixel.g = static_cast<uint8_t>(pixel.g * pixel.a / 255);
        pixel.b = static_cast<uint8_t>(pixel.b * pixel.a / 255);
    }
}

bool Image::savePng(const std::string& path) const {
    const Surface surface(SDL_CreateRGBSurfaceWithFormatFrom(const_cast<Color*>(pixels.data()), width, height, 32,
                                                             width * 4, SDL_PIXELFORMAT_RGBA32),
                          SDL_FreeSurface);
    if (!pixels.empty() && surface && IMG_SavePNG(surface.get(), path.c_str()) == 0) return true;
    logError("[Image] can't write {}: {}", path, SDL_GetError());
    return false;
}
