#include "engine/ui/StencilClip.h"

#include "engine/LayerThreshold.h"
#include "engine/Renderer.h"

std::shared_ptr<StencilClip> StencilClip::create(Params params) {
    return std::make_shared<StencilClip>(std::move(params));
}

StencilClip::StencilClip(Params params) : _inverted(params.inverted), _alphaThreshold(params.alphaThreshold) {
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
    _stencil->visit({state.world, Colors::White});
    Renderer::thresholdLayer(_alphaThreshold);
    Renderer::endLayer(_inverted ? Renderer::Merge::KeepOutside : Renderer::Merge::KeepInside);
    Renderer::endLayer(Renderer::Merge::Over);
}
