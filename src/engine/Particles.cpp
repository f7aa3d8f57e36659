#include "engine/Particles.h"

#include <charconv>
#include <map>
#include <pugixml.hpp>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/Random.h"
#include "engine/Texture.h"

struct Particles::Description {
    struct Varying {
        float mean = 0;
        float variance = 0;

        float pick() const { return mean + variance * Random::real(-1, 1); }
    };

    Frame picture;
    Blend blend = Blend::Normal;
    bool free = false;
    float count = 16;
    float duration = -1;
    Varying life{0.8f}, x, y, angle{90, 180}, speed{50}, spin, startSize{14}, endSize{2};
    Vec2 gravity;
    Color startColor;
    Color endColor = Colors::White.withAlpha(0);
};

namespace {

using Description = Particles::Description;

constexpr float MostParticles = 2000;
constexpr float ShortestLife = 0.01f;

struct State {
    std::map<std::string, std::shared_ptr<const Description>> descriptions;
};

Frame softDot() {
    constexpr int Side = 32;
    Image image = Image::filled(Side, Side, Colors::White);
    for (int y = 0; y < Side; ++y) {
        for (int x = 0; x < Side; ++x) {
            const float distance = Vec2{2 * x + 1 - Side, 2 * y + 1 - Side}.length() / Side;
            image.at(x, y).a = static_cast<uint8_t>(255 * std::clamp(1.6f * (1 - distance), 0.f, 1.f));
        }
    }
    return Pictures::whole(std::make_shared<Texture>(std::move(image)));
}

class Values {
public:
    explicit Values(pugi::xml_node dict) {
        for (const pugi::xml_node key : dict.children("key")) _values[key.child_value()] = key.next_sibling();
    }

    std::string text(const std::string& key) { return _values[key].child_value(); }

    float number(const std::string& key, float fallback) {
        constexpr float Limit = 1e6f;
        const float value = _values[key].text().as_float(fallback);
        return std::abs(value) <= Limit ? value : fallback;
    }

    void read(const std::string& key, Description::Varying& value) {
        if (_values[key]) value = {number(key, value.mean)};
        value.variance = number(key + "Variance", value.variance);
    }

    void read(const std::string& key, Color& color) {
        const std::string digits = text(key);
        uint32_t rgba = 0;
        if (digits.size() != 9 || std::from_chars(&digits[1], &digits[9], rgba, 16).ptr != &digits[9]) return;
        color = Color::hex(rgba >> 8).withAlpha(static_cast<uint8_t>(rgba));
    }

private:
    std::map<std::string, pugi::xml_node> _values;
};

Description readDescription(const std::string& file) {
    const std::string bytes = Files::read(file).value_or("");
    pugi::xml_document document;
    const bool parsed = document.load_buffer(bytes.data(), bytes.size());
    const pugi::xml_node dict = parsed ? document.child("plist").child("dict") : pugi::xml_node();
    if (!dict) logError("[Particles] {} is missing or broken", file);

    Values values(dict);
    Description d;
    const std::string picture = values.text("picture");
    d.picture = picture.empty() ? softDot()
                                : Pictures::get(picture.starts_with('#') ? picture : Files::folderOf(file) + picture);
    d.blend = values.number("additive", 0) != 0 ? Blend::Additive : Blend::Normal;
    d.free = values.number("free", 0) != 0;
    d.count = std::clamp(values.number("count", d.count), 0.f, MostParticles);
    d.duration = values.number("duration", d.duration);
    d.gravity = {values.number("gravityX", 0), values.number("gravityY", 0)};
    values.read("life", d.life);
    values.read("x", d.x);
    values.read("y", d.y);
    values.read("angle", d.angle);
    values.read("speed", d.speed);
    values.read("spin", d.spin);
    values.read("startSize", d.startSize);
    values.read("endSize", d.endSize);
    values.read("startColor", d.startColor);
    values.read("endColor", d.endColor);
    return d;
}

Color blendColors(Color from, Color to, float t) {
    const auto part = [t](float a, float b) { return static_cast<uint8_t>(a + (b - a) * t); };
    return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b), part(from.a, to.a)};
}

} // namespace

std::shared_ptr<Particles> Particles::create(std::string_view file) { return std::make_shared<Particles>(file); }

Particles::Particles(std::string_view file) {
    auto& cached = Modules::get<State>().descriptions[std::string(file)];
    if (!cached) cached = std::make_shared<Description>(readDescription(std::string(file)));
    _description = cached;
    setAnimated(true);
}

void Particles::start() {
    _particles.clear();
    _emitting = true;
    _elapsed = 0;
    _due = 0;
}

void Particles::animate(float dt) {
    for (Particle& particle : _particles) {
        particle.age += dt;
        particle.velocity += _description->gravity * dt;
        particle.position += particle.velocity * dt;
    }
    std::erase_if(_particles, [](const Particle& particle) { return particle.age >= particle.life; });
    if (_emitting) emit(dt);
}

void Particles::emit(float dt) {
    const Description& d = *_description;
    const float room = d.count - static_cast<float>(_particles.size());
    _due = std::min(_due + dt * d.count / std::max(d.life.mean, ShortestLife), std::max(room, 0.f));
    for (; _due >= 1; --_due) {
        _particles.push_back({.position = {d.x.pick(), d.y.pick()},
                              .velocity = Vec2::fromAngle(toRadians(d.angle.pick())) * d.speed.pick(),
                              .birthplace = toWorld(Vec2{}),
                              .life = std::max(d.life.pick(), ShortestLife),
                              .spin = toRadians(d.spin.pick()),
                              .startSize = std::max(d.startSize.pick(), 0.f),
                              .endSize = std::max(d.endSize.pick(), 0.f)});
    }
    _elapsed += dt;
    if (d.duration >= 0 && _elapsed >= d.duration) stop();
}

void Particles::draw(const DrawState& state) {
    const Description& d = *_description;
    const Affine fromWorld = d.free ? toWorld().inverse() : Affine();
    for (const Particle& particle : _particles) {
        const float progress = particle.age / particle.life;
        const float side = std::lerp(particle.startSize, particle.endSize, progress);
        const Vec2 at = particle.position + (d.free ? fromWorld.apply(particle.birthplace) : Vec2{});
        const Vec2 turn = Vec2::fromAngle(particle.spin * particle.age);
        Renderer::drawRect(d.picture->texture.get(), d.picture->pixels, Rect::around({}, {side, side}),
                           state.world * Affine{turn.x, turn.y, -turn.y, turn.x, at.x, at.y},
                           state.color * blendColors(d.startColor, d.endColor, progress), d.blend);
    }
}
