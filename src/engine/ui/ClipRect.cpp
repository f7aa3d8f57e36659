#include "engine/ui/ClipRect.h"

#include "engine/Renderer.h"

std::shared_ptr<ClipRect> ClipRect::create(Size size) { return std::make_shared<ClipRect>(size); }

ClipRect::ClipRect(Size size) { Node::setSize(size); }

void ClipRect::drawContents(const DrawState& state) {
    Renderer::pushClip(state.world.apply(Rect{{}, size()}));
    if (!Renderer::visibleBox().empty()) Node::drawContents(state);
    Renderer::popClip();
}
