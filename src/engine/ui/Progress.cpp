#include "engine/ui/Progress.h"

#include "engine/Actions.h"
#include "engine/Texture.h"

void Progress::setPercent(float percent) { _percent = percent > 0 ? std::min(percent, 100.f) : 0; }

std::shared_ptr<ProgressBar> ProgressBar::create(std::string_view picture, From from) {
    return std::make_shared<ProgressBar>(picture, from);
}

ProgressBar::ProgressBar(std::string_view picture, From from) : Progress(picture), _from(from) {}

void ProgressBar::draw(const DrawState& state) {
    if (!frame() || percent() == 0) return;
    const float filled = percent() / 100;
    const float skipped = _from == From::Right || _from == From::Top ? 1 - filled : 0;
    const bool upright = _from == From::Bottom || _from == From::Top;
    const Rect part = upright ? Rect{0, skipped, 1, filled} : Rect{skipped, 0, filled, 1};

    const Rect& all = frame()->pixels;
    drawPiece({all.x + part.x * all.width, all.y + (1 - part.top()) * all.height, part.width * all.width,
               part.height * all.height},
              {part.x * width(), part.y * height(), part.width * width(), part.height * height()}, state);
}

std::shared_ptr<ProgressRing> ProgressRing::create(std::string_view picture, bool reversed) {
    return std::make_shared<ProgressRing>(picture, reversed);
}

ProgressRing::ProgressRing(std::string_view picture, bool reversed) : Progress(picture), _reversed(reversed) {}

// A fan from the center to the edge of the picture, with a spoke in every corner that the sweep has passed.
void ProgressRing::draw(const DrawState& state) {
    if (!frame() || !frame()->texture || percent() == 0) return;
    const Texture& texture = isGrey() ? frame()->texture->grey() : *frame()->texture;
    const Rect& pixels = frame()->pixels;
    std::vector<Vertex> vertices;
    const auto addVertex = [&](Vec2 fromCentre) {
        const Vec2 fraction = Anchor::Center + fromCentre / 2;
        const Vec2 pixel = pixels.origin() + pixels.size().at({fraction.x, 1 - fraction.y});
        const Vec2 uv{pixel.x / texture.size().width, pixel.y / texture.size().height};
        vertices.push_back({size().at(fraction), state.color, uv});
    };
    const auto addSpoke = [&](float degrees) {
        const Vec2 way = Vec2::fromAngle(toRadians(_reversed ? 90 + degrees : 90 - degrees));
        addVertex(way / std::max(std::abs(way.x), std::abs(way.y)));
    };

    const float sweep = percent() * 3.6f;
    addVertex({});
    addSpoke(0);
    for (float corner = 45; corner < sweep; corner += 90) addSpoke(corner);
    addSpoke(sweep);

    std::vector<int> indices;
    for (int i = 2; i < static_cast<int>(vertices.size()); ++i) indices.insert(indices.end(), {0, i - 1, i});
    Renderer::drawTriangles(&texture, vertices, indices, state.world, blend());
}

Action Actions::progressFromTo(float duration, float from, float to) {
    return tween(duration, [from, to](Node& node, float progress) {
        if (auto* bar = dynamic_cast<Progress*>(&node)) bar->setPercent(std::lerp(from, to, progress));
    });
}

namespace {
class ProgressTo : public Action::Step {
public:
    ProgressTo(float duration, float to) : _duration(std::max(duration, 0.f)), _to(to) {}

    std::unique_ptr<Step> clone() const override { return std::make_unique<ProgressTo>(*this); }
    double duration() const override { return _duration; }
    void begin(Action::Run& run) override {
        _bar = dynamic_cast<Progress*>(&run.node);
        if (_bar) _from = _bar->percent();
    }
    void seek(Action::Run&, double time) override { show(_duration > 0 ? static_cast<float>(time) / _duration : 1); }
    void finish(Action::Run&) override { show(1); }

private:
    void show(float progress) const {
        if (_bar) _bar->setPercent(std::lerp(_from, _to, progress));
    }

    float _duration;
    float _to;
    float _from = 0;
    Progress* _bar = nullptr;
};
} // namespace

Action Actions::progressTo(float duration, float to) { return Action(std::make_shared<ProgressTo>(duration, to)); }
