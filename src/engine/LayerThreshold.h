// Turns a layer of the renderer into a stencil with a hard edge.
#pragma once

namespace Renderer {
// Pixels of the current layer become clear up to this alpha (0 to 1), and opaque from just above it.
void thresholdLayer(float alpha);
} // namespace Renderer
