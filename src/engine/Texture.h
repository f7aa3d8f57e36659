// A picture on the graphics device. It goes there when it is first drawn.
#pragma once

#include <memory>
#include <string>

#include "engine/Geometry.h"
#include "engine/Image.h"

struct SDL_Texture;

class Texture {
public:
    // A texture with a `path` drops its pixels once the device has them, since it can read them from the file again.
    explicit Texture(Image image, std::string path = {});
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;
    ~Texture();

    Size size() const { return {_image.width, _image.height}; }
    // Replaces the pixels whose upper-left corner is (x, y), for an atlas that grows. The patch must fit.
    void update(int x, int y, Image patch);
    // The same picture in grayscale.
    const Texture& grey() const;

    // For the renderer.
    SDL_Texture* handle() const;
    static int liveCount();

private:
    // Its alpha is multiplied in: edges filter cleanly, and glows share a batch with plain pictures.
    mutable Image _image;
    std::string _path;
    mutable SDL_Texture* _handle = nullptr;
    mutable std::weak_ptr<const void> _device; // a closed device has freed its textures itself
    mutable std::unique_ptr<Texture> _grey;
};
