#include "engine/ui/StencilClip.h"

#include "engine/Renderer.h"

namespace {
constexpr float MaxPasses = 4;

// The renderer cuts in proportion to the stencil's alpha. Drawing the stencil over itself hardens it, until a pixel
// at the threshold cuts by half.
int passesFor(float alphaThreshold) {
    const float passes = std::log(0.5f) / std::log(1 - std::clamp(alphaThreshold, 0.01f, 0.5f));
    return static_cast<int>(std::lround(std::min(passes, MaxPasses)));
}
} // namespace

std::shared_ptr<StencilClip> StencilClip::create(Params params) {
    return std::make_shared<StencilClip>(std::move(params));
}

StencilClip::StencilClip(Params params) : _inverted(params.inverted), _passes(passesFor(params.alphaThreshold)) {
    _backstage = addChild(Node::create());
    _backstage->setVisible(false);
    setStencil(std::move(params.stencil));
}

void StencilClip::setStencil(std::shared_ptr<Node> stencil) {
    _backstage->removeAllChildren();
    _stencil = _backstage->addChild(stencil ? std::move(stencil) : Node::create());
}

void StencilClip::drawContents(const DrawState& state) {
    Renderer::beginLayer();
    Node::drawContents(state);
    Renderer::beginLayer();
    for (int pass = 0; pass < _passes; ++pass) _stencil->visit({state.world, Colors::White});
    Renderer::endLayer(_inverted ? Renderer::Merge::KeepOutside : Renderer::Merge::KeepInside);
    Renderer::endLayer(Renderer::Merge::Over);
}
