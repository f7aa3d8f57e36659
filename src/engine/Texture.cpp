#include "engine/Texture.h"

#include <SDL.h>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Renderer.h"
#include "engine/Window.h"

namespace {
int texturesAlive = 0;

void upload(SDL_Texture* texture, int x, int y, const Image& image) {
    const SDL_Rect place{x, y, image.width, image.height};
    SDL_UpdateTexture(texture, &place, image.pixels.data(), image.width * 4);
}
} // namespace

Texture::Texture(Image image, std::string path) : _image(std::move(image)), _path(std::move(path)) {
    _image.multiplyAlpha();
    ++texturesAlive;
}

Texture::~Texture() {
    --texturesAlive;
    // Needed even without a handle, since the batch asks for the handle only when it is sent.
    Renderer::flush();
    if (_handle && !_device.expired()) SDL_DestroyTexture(_handle);
}

int Texture::liveCount() { return texturesAlive; }

void Texture::update(int x, int y, Image patch) {
    patch.multiplyAlpha();
    if (patch.pixels.empty()) return;
    for (int row = 0; row < patch.height && !_image.pixels.empty(); ++row) {
        std::copy_n(&patch.pixels[static_cast<size_t>(row) * patch.width], patch.width, &_image.at(x, y + row));
    }
    if (!_handle || _device.expired()) return;
    Renderer::flush();
    upload(_handle, x, y, patch);
}

const Texture& Texture::grey() const {
    if (_grey) return *_grey;
    std::optional<Image> image = _image.pixels.empty() ? Image::decode(Files::read(_path).value_or("")) : _image;
    if (!image) return *this;
    for (Color& pixel : image->pixels) {
        pixel.r = pixel.g = pixel.b = static_cast<uint8_t>((77 * pixel.r + 150 * pixel.g + 29 * pixel.b) >> 8);
    }
    _grey = std::make_unique<Texture>(std::move(*image));
    return *_grey;
}

SDL_Texture* Texture::handle() const {
    if (!_device.expired()) return _handle;
    SDL_Renderer* device = Window::instance().device();
    if (!device || _image.pixels.empty()) return nullptr;

    _device = Window::instance().deviceLife();
    _handle = SDL_CreateTexture(device, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, _image.width, _image.height);
    if (!_handle) {
        logError("[Texture] the device refuses {}: {}", _path, SDL_GetError());
        return nullptr;
    }
    upload(_handle, 0, 0, _image);
    if (!_path.empty()) _image.pixels = std::vector<Color>();
    return _handle;
}
