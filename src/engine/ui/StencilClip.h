// Draws its children only where its stencil is opaque or, inverted, everywhere else. Touches aren't clipped.
#pragma once

#include "engine/Node.h"

class StencilClip : public Node {
public:
    struct Params {
        std::shared_ptr<Node> stencil; // in the clip's own space; an empty node if not given
        bool inverted = false;
        float alphaThreshold = 0.5f; // a pixel of the stencil counts where its alpha is above this
    };

    static std::shared_ptr<StencilClip> create(Params params);

    explicit StencilClip(Params params);

    // It is on stage with the clip, so it can run actions and take children, but it is never seen.
    Node& stencil() const { return *_stencil; }
    void setStencil(std::shared_ptr<Node> stencil);
    void setInverted(bool inverted) { _inverted = inverted; }

protected:
    void drawContents(const DrawState& state) override;

private:
    std::shared_ptr<Node> _backstage;
    std::shared_ptr<Node> _stencil;
    bool _inverted;
    float _alphaThreshold;
};
