#include "game/prefab/bullet/anim/BulletPicture.h"

#include <fmt/format.h>

#include <array>

#include "engine/Animation.h"
#include "engine/Log.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/prefab/bullet/anim/BulletAudioEffectFactory.h"
#include "game/prefab/bullet/anim/BulletLook.h"

namespace {

constexpr float ReelFrameTime = 0.04f;

// How far a change that begins at `start` has come, from 0 to 1.
float ramp(float time, float start, float duration) { return std::clamp((time - start) / duration, 0.f, 1.f); }
float fadeOut(float time, float start, float duration) { return 1 - ramp(time, start, duration); }
void setAlpha(Node& node, float alpha) { node.setOpacity(static_cast<int>(255 * alpha)); }
void spin(Node& node, float time, float halfTurnTime) { node.setRotation(std::fmod(time / halfTurnTime * 180, 360.f)); }
void pop(Node& node, float time, float scale) { node.setScale(std::lerp(0.3f, scale, ramp(time, 0.1f, 0.4f))); }

// Frames to be shown one after the other.
class Reel {
public:
    explicit Reel(Animation animation) : _animation(std::move(animation)) {}
    // The frames "<name>_<first>.png" to "<name>_<last>.png".
    Reel(std::string_view name, int first, int last, float frameTime = ReelFrameTime)
        : Reel(Animation::numbered(fmt::format("{}_%d.png", name), first, last, frameTime)) {}
    Reel(std::string_view name, const std::vector<int>& numbers) : _animation{.frameTime = ReelFrameTime} {
        for (const int number : numbers) {
            _animation.frames.push_back(Pictures::get(fmt::format("#{}_{}.png", name, number)));
        }
    }

    float length() const { return _animation.duration(); }
    void once(Sprite& sprite, float time) const { show(sprite, std::min(step(time), _animation.frames.size() - 1)); }
    void loop(Sprite& sprite, float time, size_t ahead = 0) const {
        show(sprite, (step(time) + ahead) % _animation.frames.size());
    }
    void onceThen(const Reel& looped, Sprite& sprite, float time) const {
        time < length() ? once(sprite, time) : looped.loop(sprite, time - length());
    }

private:
    size_t step(float time) const { return static_cast<size_t>(std::max(0.f, time) / _animation.frameTime); }
    void show(Sprite& sprite, size_t index) const {
        if (sprite.frame() != _animation.frames[index]) sprite.setFrame(_animation.frames[index]);
    }

    Animation _animation;
};

std::shared_ptr<Sprite> spriteOf(std::string_view frame) { return Sprite::create(fmt::format("#{}.png", frame)); }

std::shared_ptr<Sprite> add(Node& holder, std::string_view frame, const Placement& placement = {}) {
    return holder.addChild(spriteOf(frame), placement);
}

std::function<void(bool)> flipping(std::shared_ptr<Sprite> sprite) {
    return [sprite](bool flipped) { sprite->setFlippedX(flipped); };
}

BulletPicture invisible() {
    const auto sprite = spriteOf("pb_rect_white");
    sprite->setVisible(false);
    return {.node = sprite, .length = 0.1f};
}

BulletPicture spinning(std::string_view frame, float halfTurnTime) {
    const auto sprite = spriteOf(frame);
    return {.node = sprite, .pose = [=](float time) { spin(*sprite, time, halfTurnTime); }};
}

BulletPicture popping(std::string_view frame, float scale) {
    const auto sprite = spriteOf(frame);
    return {.node = sprite, .pose = [=](float time) { pop(*sprite, time, scale); }};
}

// Sprites that loop the same frames, each from a frame of its own.
struct Flock {
    struct Member {
        std::shared_ptr<Sprite> sprite;
        int ahead = 0;
    };

    explicit Flock(Reel reel) : reel(std::move(reel)) {}
    void pose(float time) const {
        for (const Member& member : members) reel.loop(*member.sprite, time, member.ahead);
    }

    Reel reel;
    std::vector<Member> members;
};

BulletPicture bats(std::string_view particleFile) {
    constexpr std::array<Vec2, 7> Places{{{-30, -10}, {0, -30}, {-20, 30}, {20, 10}, {40, -20}, {30, -5}, {-10, 10}}};
    constexpr std::array<float, 7> Scales{0.8f, 0.7f, 1.2f, 0.6f, 1, 0.9f, 1.1f};
    const auto holder = Node::create();
    const auto emitter = holder->addChild(Particles::create(particleFile));
    const auto flock = std::make_shared<Flock>(Reel("bullet_10017a", 1, 7, 0.03f));
    for (size_t i = 0; i < Places.size(); ++i) {
        const int pick = Random::between(0, 6);
        flock->members.push_back({add(*holder, "bullet_10017a_1", {.at = Places[pick], .scale = Scales[pick]})});
        setAlpha(*flock->members.back().sprite, 0.5f);
    }
    const auto begin = [=] {
        for (Flock::Member& bat : flock->members) bat.ahead = Random::between(0, 6);
        emitter->stop();
        emitter->setVisible(false);
    };
    const auto pose = [=](float time) {
        flock->pose(time);
        if (time < 0.1f || emitter->isVisible()) return;
        emitter->start();
        emitter->setVisible(true);
    };
    return {.node = holder, .begin = begin, .pose = pose};
}

BulletPicture fireField() {
    constexpr Vec2 Places[]{{0, 59},   {-68, 36}, {-90, 9}, {-73, -34}, {-39, -6}, {-19, 4},
                            {-5, -49}, {35, -21}, {35, 30}, {64, 47},   {103, 14}};
    const auto holder = Node::create();
    const auto flock = std::make_shared<Flock>(Reel("fire_10076c", 1, 18));
    for (const Vec2 place : Places) flock->members.push_back({add(*holder, "fire_10076c_1", {.at = place})});
    const auto begin = [=] {
        for (Flock::Member& flame : flock->members) {
            const int number = Random::between(1, 18);
            flame.ahead = number - 1;
            flame.sprite->setScale(std::max(0.5f, 0.055f * static_cast<float>(number)));
        }
    };
    return {.node = holder, .begin = begin, .pose = [=](float time) { flock->pose(time); }};
}

BulletPicture quake() {
    const auto holder = Node::create();
    const auto cracks = add(*holder, "explosion_10024");
    const auto dust = add(*holder, "explosion_10024_1");
    const auto pose = [=, reel = Reel("explosion_10024", 1, 5, 0.05f)](float time) {
        reel.once(*dust, time);
        setAlpha(*dust, fadeOut(time, reel.length(), 0.1f));
        setAlpha(*cracks, fadeOut(time, 0.35f, 0.2f));
    };
    const auto flip = [=](bool flipped) {
        cracks->setFlippedX(flipped);
        dust->setFlippedX(flipped);
    };
    return {.node = holder,
            .begin = [] { BulletAudioEffectFactory::PlayEffect(24); },
            .pose = pose,
            .flip = flip,
            .length = 0.55f};
}

BulletPicture fallingMissile() {
    const auto holder = Node::create();
    const auto missile = add(*holder, "bullet_10046_1");
    const auto tail = add(*holder, "bullet_10046s_0", {.at = Vec2{0, 800}, .anchor = Anchor::Left});
    const auto blast = add(*holder, "bullet_10046b_31", {.at = Vec2{0, 60}});
    missile->setRotation(90);
    tail->setRotation(90);
    const Reel flame("bullet_10046", 1, 5), smoke("bullet_10046s", 0, 10), cloud("bullet_10046b", 31, 72);
    const auto pose = [=](float time) {
        flame.loop(*missile, time);
        missile->setY(std::lerp(500.f, 150.f, ramp(time, 0.02f, 0.3f)));
        setAlpha(*missile, ramp(time, 0, 0.02f) * fadeOut(time, 0.32f, 0.1f));
        smoke.once(*tail, time - 0.11f);
        setAlpha(*tail, ramp(time, 0.1f, 0.01f) * fadeOut(time, 0.11f + smoke.length(), 0.1f));
        cloud.once(*blast, time - 0.3f);
        setAlpha(*blast, ramp(time, 0.25f, 0.05f) * fadeOut(time, 0.3f + cloud.length(), 0.1f));
    };
    return {.node = holder, .pose = pose, .length = 0.4f + cloud.length()};
}

BulletPicture growingBeam() {
    const auto holder = Node::create();
    holder->setAnchor(Anchor::Left);
    const auto beam = add(*holder, "bullet_10055_1", {.at = Vec2{-13, 0}, .anchor = Anchor::Left});
    const auto tip = add(*holder, "explosion_10055_1", {.scale = 2});
    const auto pose = [=, light = Reel("bullet_10055", 1, 7), sparks = Reel("explosion_10055", 1, 7)](float time) {
        light.loop(*beam, time);
        sparks.loop(*tip, time);
    };
    const auto grow = [=](float time, bool bare) {
        const float grown = bare ? 0 : ramp(time, 0, 3);
        tip->setVisible(!bare);
        beam->setScale(std::lerp(1.f, 3.f, grown), std::lerp(1.4f, 3.f, grown));
        tip->setPosition(lerp({206, 5}, {610, 5}, grown));
    };
    return {.node = holder, .pose = pose, .grow = grow};
}

BulletPicture lightning() {
    const auto bolt = spriteOf("bullet_10056_1");
    bolt->setPosition({0, 140});
    const Reel reel("bullet_10056", 1, 15);
    return {.node = bolt, .pose = [=](float time) { reel.once(*bolt, time); }, .length = reel.length()};
}

BulletPicture cannonBeam() {
    const auto holder = Node::create();
    const auto blast = add(*holder, "explosion_10057_1", {.at = Vec2{650, 0}, .scale = 1.25f});
    const auto beam = add(*holder, "bullet_10057_1", {.anchor = Anchor::Left});
    const Reel light("bullet_10057", 1, 5), burst("explosion_10057", 1, 9), burning("explosion_10057", 10, 14);
    const auto pose = [=](float time) {
        beam->setScale(std::lerp(0.5f, 1.45f, ramp(time, 0, 0.1f)));
        light.loop(*beam, time);
        setAlpha(*blast, ramp(time, 0.1f, 0.01f));
        burst.onceThen(burning, *blast, time - 0.11f);
    };
    return {.node = holder, .pose = pose};
}

BulletPicture shockRing() {
    const auto holder = Node::create();
    holder->setScale(4);
    const auto ground = add(*holder, "bullet_10058_bg");
    const auto ring = add(*holder, "bullet_10058a_1");
    const Reel reel("bullet_10058a", 1, 10);
    const auto pose = [=](float time) {
        reel.once(*ring, time);
        setAlpha(*ring, fadeOut(time, reel.length(), 0.1f));
        setAlpha(*ground, fadeOut(time, reel.length(), 0.1f));
    };
    return {.node = holder, .pose = pose, .length = reel.length() + 0.1f};
}

BulletPicture blackHole() {
    const auto holder = Node::create();
    holder->setScale(1.15f);
    const auto core = add(*holder, "bullet_10059a4_1", {.at = Vec2{0, 3}});
    const auto ground = add(*holder, "bullet_10059a3_1");
    const auto wind = add(*holder, "bullet_10059a1_1");
    const auto sparks = add(*holder, "bullet_10059a2_1");
    const Reel opening("bullet_10059a4", 1, 8), gusts("bullet_10059a1", 1, 6), crackle("bullet_10059a2", 1, 6);
    const auto pose = [=](float time) {
        opening.once(*core, time);
        const float open = time - opening.length();
        for (Sprite* part : {ground.get(), wind.get(), sparks.get()}) {
            part->setVisible(open >= 0);
            part->setScale(std::lerp(0.42f, 1.f, ramp(open, 0, 0.3f)));
        }
        gusts.loop(*wind, open);
        spin(*wind, open, 0.4f);
        crackle.loop(*sparks, open);
    };
    return {.node = holder, .pose = pose};
}

BulletPicture darkOrb() {
    const auto orb = spriteOf("bullet_10059d_1");
    const auto pose = [=, reel = Reel("bullet_10059d", 1, 7)](float time) {
        pop(*orb, time, 1);
        reel.loop(*orb, time);
    };
    return {.node = orb, .pose = pose};
}

BulletPicture arrow() {
    const auto holder = Node::create();
    const auto tail = add(*holder, "bullet_10061b_1", {.at = Vec2{-38, 0}});
    const auto shaft = add(*holder, "bullet_10061a_1");
    const auto pose = [=, quiver = Reel("bullet_10061a", 1, 2), streak = Reel("bullet_10061b", 1, 10)](float time) {
        quiver.loop(*shaft, time);
        streak.once(*tail, time);
        setAlpha(*tail, fadeOut(time, streak.length(), 0.1f));
    };
    return {.node = holder, .pose = pose};
}

BulletPicture fireball(bool growing) {
    const auto holder = Node::create();
    const auto flames = add(*holder, "bullet_10062_1", {.at = Vec2{43, 0}, .anchor = Anchor::Right});
    add(*holder, "bullet_10062_ball");
    const auto pose = [=, reel = Reel("bullet_10062", 1, 9)](float time) {
        reel.loop(*flames, time);
        if (growing) holder->setScale(std::lerp(1.f, 3.f, ramp(time, 0.1f, 2)));
    };
    return {.node = holder, .pose = pose};
}

BulletPicture groundSpike() {
    const auto holder = Node::create();
    const auto spike = add(*holder, "bullet_10065_1", {.at = Vec2{0, 50}});
    const auto rubble = add(*holder, "bullet_10065_3");
    const Reel rising("bullet_10065", 1, 2), shaking("bullet_10065", 3, 7);
    const auto pose = [=](float time) {
        rising.once(*spike, time);
        setAlpha(*spike, fadeOut(time, rising.length() + 0.5f, 0.3f));
        shaking.loop(*rubble, time);
    };
    return {.node = holder, .pose = pose, .length = rising.length() + 0.8f};
}

BulletPicture yoyo() {
    const auto holder = Node::create();
    const auto swirl = add(*holder, "bullet_10066_1");
    const auto ball = add(*holder, "bullet_10066_ball");
    const auto pose = [=, reel = Reel("bullet_10066", 1, 5)](float time) {
        reel.loop(*swirl, time);
        spin(*ball, time, 0.2f);
    };
    return {.node = holder, .pose = pose};
}

BulletPicture gatheringCharge() {
    const auto charge = spriteOf("bullet_10067");
    charge->setPosition({-40, 0});
    const auto pose = [=](float time) { charge->setScale(std::lerp(0.1f, 1.f, ramp(time, 0, 2))); };
    return {.node = charge, .pose = pose, .length = 2.2f};
}

BulletPicture breath() {
    const auto flame = spriteOf("bullet_10068_1");
    flame->setBlend(Blend::Additive);
    flame->setAnchor(Anchor::Left);
    const Reel reel("bullet_10068", 1, 14);
    const auto pose = [=](float time) {
        reel.loop(*flame, time);
        flame->setScale(std::lerp(0.3f, 1.f, ramp(time, 0, 0.56f)));
        setAlpha(*flame, fadeOut(time, 0.86f, 0.26f));
    };
    const auto flip = [=](bool flipped) {
        flame->setAnchor(flipped ? Anchor::Right : Anchor::Left);
        flame->setFlippedX(flipped);
    };
    return {.node = flame, .pose = pose, .flip = flip, .length = 2 * reel.length()};
}

BulletPicture meteor() {
    const auto holder = Node::create();
    const auto rock = add(*holder, "bullet_10073a_1", {.at = Vec2{20, -40}, .anchor = Anchor::Right, .scale = 2});
    const auto blast = add(*holder, "bullet_10073b_1");
    rock->setRotation(60);
    const Reel falling("bullet_10073a", 1, 12), bursting("bullet_10073b", 1, 8);
    constexpr float Impact = 0.4f;
    const auto pose = [=](float time) {
        falling.once(*rock, time);
        setAlpha(*rock, fadeOut(time, falling.length(), 0.2f));
        bursting.once(*blast, time - Impact);
        setAlpha(*blast, time >= Impact && time < Impact + bursting.length() ? 1 : 0);
    };
    return {.node = holder, .pose = pose, .length = Impact + bursting.length()};
}

BulletPicture aimingLine() {
    const auto line = spriteOf("bullet_10073c");
    line->setAnchor(Anchor::Left);
    return {.node = line, .pose = [=](float time) { line->setScaleY(ramp(time, 0, 1)); }};
}

BulletPicture icicle() {
    const auto holder = Node::create();
    const auto ice = add(*holder, "bullet_10074a_1", {.at = Vec2{0, 50}, .scale = 1.5f});
    const Reel reel("bullet_10074a", {1, 2, 3, 4, 5, 6, 5, 6, 5, 6, 5, 6, 5, 6, 5, 6, 4, 3, 2, 1});
    const auto pose = [=](float time) {
        reel.once(*ice, time);
        setAlpha(*ice, fadeOut(time, reel.length(), 0.1f));
    };
    return {.node = holder, .pose = pose, .length = reel.length() + 0.1f};
}

BulletPicture whirlwind(const std::string& name) {
    const auto wind = spriteOf(name + "_1");
    const auto pose = [=, rising = Reel(name, 1, 8), blowing = Reel(name, {7, 8, 8, 7})](float time) {
        spin(*wind, time, 0.4f);
        rising.onceThen(blowing, *wind, time);
    };
    return {.node = wind, .pose = pose};
}

BulletPicture thrownTrap() {
    const auto holder = Node::create();
    add(*holder, "prop3_explosion_1");
    return {.node = holder};
}

BulletPicture landedTrap() {
    constexpr float Shown = 0.2f;
    const auto trap = spriteOf("prop3_explosion_1");
    return {.node = trap, .pose = [=](float time) { trap->setVisible(time < Shown); }, .length = Shown};
}

BulletPicture swordCut() {
    const auto cut = spriteOf("attack_sword_eff_1");
    cut->setFlippedX(true);
    return {.node = cut, .pose = [=](float time) { setAlpha(*cut, ramp(time, 0, 0.2f)); }};
}

} // namespace

BulletPicture BulletPicture::Empty() { return {.node = Node::create()}; }

BulletPicture BulletPicture::Still(const BulletLook& look) {
    const auto sprite = spriteOf(look.name);
    return {.node = sprite, .flip = flipping(sprite)};
}

BulletPicture BulletPicture::Run(const BulletLook& look) {
    const auto sprite = spriteOf(look.name + "_1");
    setAlpha(*sprite, look.opacity);
    const Reel reel(look.name, 1, look.count, look.interval);
    BulletPicture picture{.node = sprite, .flip = flipping(sprite)};
    if (look.repeatForever) {
        picture.pose = [=](float time) { reel.loop(*sprite, time); };
    } else {
        picture.pose = [=](float time) { reel.once(*sprite, time); };
        picture.length = reel.length();
    }
    return picture;
}

BulletPicture BulletPicture::CreateShowByFunc(int id, const BulletLook& look) {
    // clang-format off
    switch (id) {
        case 0: case 23: case 73: return invisible();
        case 16: return bats("plist/witch_bulletA.plist");
        case 97: return bats("plist/witch_bulletB.plist");
        case 24: return quake();
        case 25: return spinning("bullet_10025_1", 0.4f);
        case 26: case 74: return spinning(fmt::format("bullet_100{}_1", look.id), 0.2f);
        case 75: return popping(fmt::format("bullet_100{}_1", look.id), 1.5f);
        case 27: return popping("bullet_10027_1", 1);
        case 32: return fallingMissile();
        case 38: return spinning("bullet_10044_b_1", 0.3f);
        case 39: return spinning(fmt::format("bullet_10044c_{}", Random::between(look.randomMin, look.randomMax)), 0.3f);
        case 49: return growingBeam();
        case 50: return lightning();
        case 51: return cannonBeam();
        case 57: return shockRing();
        case 58: return blackHole();
        case 60: return darkOrb();
        case 61: return arrow();
        case 63: return fireball(true);
        case 66: return fireball(false);
        case 69: return groundSpike();
        case 70: return yoyo();
        case 71: return gatheringCharge();
        case 72: return breath();
        case 76: return meteor();
        case 78: return aimingLine();
        case 79: return icicle();
        case 95: case 96: return whirlwind(look.name);
        case 110: return thrownTrap();
        case 111: return landedTrap();
        case 128: return swordCut();
    }
    // clang-format on
    logInfo("[BulletAnimFactory] CreateShowByFunc({}) fail! (not find id)", id);
    return Empty();
}

BulletPicture BulletPicture::CreateExposionByFunc(int id) { return id == 94 ? fireField() : Empty(); }

std::optional<BulletPicture> BulletPicture::CreateTailByFunc(int id) {
    if (id != 31) return std::nullopt;
    const auto holder = Node::create();
    const auto smoke = add(*holder, "bullet_10046s_0", {.at = Vec2{-120, 0}, .anchor = Anchor::Left});
    const Reel reel("bullet_10046s", 0, 10);
    return BulletPicture{.node = holder, .pose = [=](float time) { reel.once(*smoke, time); }, .length = reel.length()};
}
