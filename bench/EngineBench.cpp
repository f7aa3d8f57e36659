// Sprites through the node tree beside the same quads handed straight to SDL; actions; events.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include "app/events/Declare.h"
#include "app/manager/EventManager.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "engine/Texture.h"
#include "engine/Window.h"
#include "tests/support/Sandbox.h"

namespace {
constexpr int Side = 8;

EVENT(Ping, (int, number))

Vec2 placeOf(int sprite, int frame) { return {(sprite * 37 + frame) % 1300, sprite * 53 % 740}; }

Scene& openScene() {
    Director::replaceScene(Scene::create());
    return *Director::runningScene();
}

// Both ways end here, so that both pay for the same work of the device.
void finishFrame() { SDL_RenderFlush(Window::instance().device()); }

void SpritesThroughTheTree(benchmark::State& state) {
    const Sandbox sandbox;
    Scene& scene = openScene();
    const Frame frame = Pictures::whole(std::make_shared<Texture>(Image::filled(Side, Side, Colors::Red)));
    std::vector<std::shared_ptr<Sprite>> sprites(state.range(0));
    for (auto& sprite : sprites) sprite = scene.addChild(Sprite::create(frame), {.anchor = Anchor::BottomLeft});
    for (int count = 0; [[maybe_unused]] auto round : state) {
        ++count;
        for (int i = 0; const auto& sprite : sprites) sprite->setPosition(placeOf(i++, count));
        Director::draw();
        finishFrame();
    }
}
BENCHMARK(SpritesThroughTheTree)->Arg(1000)->Arg(20000)->Unit(benchmark::kMicrosecond);

void SpritesStraightToSdl(benchmark::State& state) {
    const Sandbox sandbox;
    const Texture texture(Image::filled(Side, Side, Colors::Red));
    const int quads = static_cast<int>(state.range(0));
    std::vector<SDL_Vertex> vertices(quads * 4);
    std::vector<int> indices;
    for (int i = 0; i < quads * 4; i += 4) indices.insert(indices.end(), {i, i + 1, i + 2, i, i + 2, i + 3});
    SDL_SetTextureBlendMode(texture.handle(), SDL_BLENDMODE_BLEND);
    for (int count = 0; [[maybe_unused]] auto round : state) {
        ++count;
        for (int i = 0; i < quads; ++i) {
            const Vec2 place = placeOf(i, count);
            for (int corner = 0; const Vec2 uv : {Vec2{0, 0}, Vec2{1, 0}, Vec2{1, 1}, Vec2{0, 1}}) {
                const Vec2 at = place + uv * Side;
                vertices[i * 4 + corner++] = {{at.x, 750 - at.y}, {255, 255, 255, 255}, {uv.x, 1 - uv.y}};
            }
        }
        Renderer::present(Director::size(), [&] {
            SDL_RenderGeometry(Window::instance().device(), texture.handle(), vertices.data(), quads * 4,
                               indices.data(), quads * 6);
        });
        finishFrame();
    }
}
BENCHMARK(SpritesStraightToSdl)->Arg(1000)->Arg(20000)->Unit(benchmark::kMicrosecond);

void ActionsOfOneFrame(benchmark::State& state) {
    using namespace Actions;
    const Sandbox sandbox;
    Scene& scene = openScene();
    const Action sway = forever(sequence({ease(Ease::SineOut, moveBy(0.5, {40, 0})), moveBy(0.5, {-40, 0})}));
    for (int i = 0; i < state.range(0); ++i) scene.addChild(Node::create())->runAction(sway);
    for ([[maybe_unused]] auto round : state) Director::step();
}
BENCHMARK(ActionsOfOneFrame)->Arg(2000)->Unit(benchmark::kMicrosecond);

void EventWithTenListeners(benchmark::State& state) {
    const Sandbox sandbox;
    int64_t sum = 0;
    Connections listeners;
    for (int i = 0; i < 10; ++i) {
        listeners += EventManager::addEventListener<Ping>([&](const Ping& ping) { sum += ping.number; });
    }
    for ([[maybe_unused]] auto round : state) EventManager::dispatchEvent(Ping{.number = 1});
    benchmark::DoNotOptimize(sum);
}
BENCHMARK(EventWithTenListeners);
} // namespace
