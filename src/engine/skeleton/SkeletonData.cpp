#include "engine/skeleton/SkeletonData.h"

#include "engine/Texture.h"

namespace {

using Key = SkeletonAnimation::Key;
using Kind = SkeletonAnimation::Timeline::Kind;

template <class Named>
std::optional<size_t> indexByName(const std::vector<Named>& list, std::string_view name) {
    for (size_t i = 0; i < list.size(); ++i) {
        if (list[i].name == name) return i;
    }
    return std::nullopt;
}

// `time` is not before the first key.
std::array<float, 4> sample(const std::vector<Key>& keys, float time) {
    const auto next =
        std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
    const Key& key = next[-1];
    std::array<float, 4> values = key.values;
    if (next == keys.end() || !key.toNext) return values;
    const float progress = eased(*key.toNext, (time - key.time) / (next->time - key.time));
    for (size_t i = 0; i < values.size(); ++i) values[i] += (next->values[i] - values[i]) * progress;
    return values;
}

uint8_t toComponent(float value) { return static_cast<uint8_t>(std::clamp(value, 0.f, 255.f) + 0.5f); }

// A white ball with a dark rim and two eyes; the slot's color tints it.
Image drawFigure(int side) {
    Image image = Image::filled(side, side, Colors::Clear);
    const float radius = static_cast<float>(side) / 2 - 1;
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            const Vec2 p{x + 0.5 - side / 2.0, y + 0.5 - side / 2.0};
            const auto cover = [](float depth) { return std::clamp(depth + 0.5f, 0.f, 1.f); };
            const float eye = cover(4.5f - Vec2{std::abs(p.x) - 11, (p.y + 5) * 0.7f}.length());
            const float fill = cover(radius - 3 - p.length()) * (1 - eye);
            const uint8_t shade = toComponent(55 + fill * (175 - 25 * p.y / radius));
            image.at(x, y) = {shade, shade, shade, toComponent(255 * cover(radius - p.length()))};
        }
    }
    return image;
}

Color tintFor(std::string_view path) {
    constexpr std::array<uint32_t, 6> Tints{0xFFB86B, 0x8FD6FF, 0xA6E88A, 0xFF9FB8, 0xC9A8FF, 0xFFE27A};
    size_t sum = 0;
    for (const unsigned char c : path) sum += c;
    return Color::hex(Tints[sum % Tints.size()]);
}

} // namespace

Affine BonePlacement::toAffine() const {
    const Vec2 turn = rotation == 0 ? Vec2{1, 0} : Vec2::fromAngle(toRadians(rotation));
    return {turn.x * scale.x, turn.y * scale.x, -turn.y * scale.y, turn.x * scale.y, position.x, position.y};
}

const SkeletonSkin::Attachment* SkeletonSkin::find(size_t slot, int attachment) const {
    if (attachment == NoAttachment || static_cast<size_t>(attachment) >= slots[slot].size()) return nullptr;
    const Attachment& found = slots[slot][attachment];
    return found.frame ? &found : nullptr;
}

SkeletonData SkeletonData::standInFor(std::string_view path) {
    constexpr int Side = 72;
    SkeletonData data{.path = std::string(path), .standIn = true};
    data.bones = {{"root"}, {"figure", 0}};
    data.slots = {{"figure", 1}};
    data.setup = {.bones = {{}, {}}, .slots = {{0, tintFor(path)}}};
    data.chainBones(data.setup);
    const Frame picture = Pictures::whole(std::make_shared<Texture>(drawFigure(Side)));
    data.skins = {{"default", {{{picture, {.ty = Side / 2.f}, {Side, Side}}}}}};
    const float breath = data.fallback.duration;
    data.fallback.timelines = {
        {Kind::Scale,
         1,
         {{0, {1, 1}, Ease::SineInOut}, {breath / 2, {1.04f, 0.94f}, Ease::SineInOut}, {breath, {1, 1}}}}};
    return data;
}

std::optional<size_t> SkeletonData::findBone(std::string_view name) const {
    // A stand-in has every bone that the game asks for.
    const auto index = indexByName(bones, name);
    return !index && standIn ? 0 : index;
}

std::optional<size_t> SkeletonData::findSlot(std::string_view name) const { return indexByName(slots, name); }

const SkeletonAnimation& SkeletonData::animation(std::string_view name) const {
    const auto found = animations.find(name);
    return found == animations.end() ? fallback : found->second;
}

void SkeletonData::apply(const SkeletonAnimation& animation, float time, SkeletonPose& pose) const {
    for (const auto& [kind, target, keys] : animation.timelines) {
        if (time < keys.front().time) continue;
        const auto [first, second, third, fourth] = sample(keys, time);
        switch (kind) {
            case Kind::Rotate:
                pose.bones[target].rotation = setup.bones[target].rotation + first;
                break;
            case Kind::Translate:
                pose.bones[target].position = setup.bones[target].position + Vec2{first, second};
                break;
            case Kind::Scale:
                pose.bones[target].scale = {setup.bones[target].scale.x * first, setup.bones[target].scale.y * second};
                break;
            case Kind::Color:
                pose.slots[target].color = {toComponent(first), toComponent(second), toComponent(third),
                                            toComponent(fourth)};
                break;
            case Kind::Attachment:
                pose.slots[target].attachment = static_cast<int>(first);
                break;
        }
    }
}

void SkeletonData::chainBones(SkeletonPose& pose) const {
    pose.toSkeleton.resize(bones.size());
    for (size_t i = 0; i < bones.size(); ++i) {
        const Affine own = pose.bones[i].toAffine();
        pose.toSkeleton[i] = bones[i].parent ? pose.toSkeleton[*bones[i].parent] * own : own;
    }
}
