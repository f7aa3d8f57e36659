// Collects what nodes draw into batches, one for each run of the same texture. Places are screen points.
#pragma once

#include <cstdint>
#include <functional>
#include <span>

#include "engine/Color.h"
#include "engine/Geometry.h"

class Texture;
struct Image;

enum class Blend { Normal, Additive };

struct Vertex {
    Vec2 position;
    Color color;
    Vec2 uv; // fractions of the texture, from its upper-left corner
};

namespace Renderer {
// Draws `pixels` of the texture (counted from its upper-left corner) onto `box`, which `world` takes to the screen.
// A box of negative width or height mirrors. A null texture is plain white. What is off the screen costs little.
void drawRect(const Texture* texture, const Rect& pixels, const Rect& box, const Affine& world, Color color,
              Blend blend = Blend::Normal);
void fillRect(const Rect& box, const Affine& world, Color color);
// Three indices for each triangle; the vertices are in the space that `world` takes to the screen.
void drawTriangles(const Texture* texture, std::span<const Vertex> vertices, std::span<const int> indices,
                   const Affine& world, Blend blend = Blend::Normal);

// Nested clips narrow one another.
void pushClip(const Rect& screenBox);
void popClip();
// The part of the screen that can be drawn on now.
Rect visibleBox();

// How a layer meets the picture under it: drawn over it, or keeping it only where the layer is, or isn't, opaque.
enum class Merge { Over, KeepInside, KeepOutside };
// Until `endLayer` everything is drawn on an empty sheet as large as the screen. Layers nest.
void beginLayer();
void endLayer(Merge merge);

// Device pixels for each point, for text that stays sharp.
float pixelsPerPoint();
// These two are of the last frame.
int drawCalls();
int drawnVertices();

// For the director: draws one frame of a screen of this size. `read` returns the pixels instead of showing them.
void present(Size screen, const std::function<void()>& drawScene);
Image read(Size screen, const std::function<void()>& drawScene);
// Sends what has been collected; needed before a texture in use changes or dies.
void flush();
} // namespace Renderer
