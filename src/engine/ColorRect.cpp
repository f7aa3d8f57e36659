#include "engine/ColorRect.h"

#include "engine/Director.h"
#include "engine/Renderer.h"

std::shared_ptr<ColorRect> ColorRect::create(Color color, Size size) {
    return std::make_shared<ColorRect>(color, size);
}

std::shared_ptr<ColorRect> ColorRect::create(Color color) { return create(color, Director::size()); }

ColorRect::ColorRect(Color color, Size size) {
    setColor(color);
    setOpacity(color.a);
    setSize(size);
}

void ColorRect::draw(const DrawState& state) { Renderer::fillRect({{}, size()}, state.world, state.color); }
