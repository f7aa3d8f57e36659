#include "engine/skeleton/Skeleton.h"

#include <set>

#include "engine/Log.h"
#include "engine/Modules.h"
#include "engine/skeleton/SkeletonData.h"

namespace {

// Frame times are floats: thirty of 1/60 must make half a second.
constexpr float Rounding = 1e-4f;

struct Cached {
    std::weak_ptr<const SkeletonData> inUse;
    std::shared_ptr<const SkeletonData> kept;
};

struct State {
    std::map<std::string, Cached, std::less<>> cache;
    std::set<std::string> reported;
};

std::shared_ptr<const SkeletonData> dataOf(std::string_view path, bool keep) {
    Cached& cached = Modules::get<State>().cache[std::string(path)];
    auto data = cached.inUse.lock();
    if (!data) {
        auto read = SkeletonData::read(path);
        cached.inUse = data = std::make_shared<SkeletonData>(read ? std::move(*read) : SkeletonData::standInFor(path));
    }
    // A stand-in is always kept, so that its file is tried and logged once.
    if (keep || data->standIn) cached.kept = data;
    return data;
}

void reportMissing(const SkeletonData& data, std::string_view what, std::string_view name) {
    if (data.standIn) return;
    const auto [line, isNew] =
        Modules::get<State>().reported.insert(fmt::format("{} lacks the {} {}", data.path, what, name));
    if (isNew) logInfo("[Skeleton] {}", *line);
}

bool isTrack(int track) { return track >= 0 && track < Skeleton::TrackCount; }

} // namespace

std::shared_ptr<Skeleton> Skeleton::create(std::string_view path) { return std::make_shared<Skeleton>(path); }

std::shared_ptr<Skeleton> Skeleton::createUnshared(std::string_view path) {
    return std::make_shared<Skeleton>(path, false);
}

void Skeleton::preload(std::string_view path) { dataOf(path, true); }
void Skeleton::removeData(std::string_view path) { Modules::get<State>().cache.erase(std::string(path)); }
void Skeleton::removeAllData() { Modules::get<State>().cache.clear(); }

Skeleton::Skeleton(std::string_view path, bool keepData)
    : _data(dataOf(path, keepData)),
      _skin(&_data->skins.front()),
      _base(std::make_unique<SkeletonPose>(_data->setup)),
      _pose(std::make_unique<SkeletonPose>()) {
    setCascadeOpacity(true);
    setAnimated(true);
}

Skeleton::~Skeleton() = default;

const std::string& Skeleton::path() const { return _data->path; }
bool Skeleton::isStandIn() const { return _data->standIn; }

bool Skeleton::setSkin(std::string_view name) {
    for (const SkeletonSkin& skin : _data->skins) {
        if (skin.name != name) continue;
        _skin = &skin;
        return true;
    }
    reportMissing(*_data, "skin", name);
    return false;
}

std::string_view Skeleton::skin() const { return _skin->name; }

void Skeleton::setSlotFrame(std::string_view sheet, std::string_view frameName, std::string_view slot) {
    const auto index = _data->findSlot(slot);
    if (!index) return reportMissing(*_data, "slot", slot);
    Pictures::loadSheet(sheet);
    _slotFrames.resize(_data->slots.size());
    _slotFrames[*index] = Pictures::get((frameName.starts_with('#') ? "" : "#") + std::string(frameName));
}

void Skeleton::play(std::string_view animation, bool loop, int track) {
    if (!isTrack(track)) return logError("[Skeleton] there is no track {}", track);
    if (!hasAnimation(animation)) reportMissing(*_data, "animation", animation);
    const SkeletonEvent start{SkeletonEvent::Type::Start, std::string(animation), track};
    const Track former = std::exchange(_tracks[track], {&_data->animation(animation), start.animation, 0, loop});
    _posed = false;
    if (former.animation && !former.finished) tell({SkeletonEvent::Type::Interrupted, former.name, track});
    tell(start);
}

bool Skeleton::hasAnimation(std::string_view animation) const { return _data->animations.contains(animation); }
float Skeleton::animationDuration(std::string_view animation) const { return _data->animation(animation).duration; }

std::string_view Skeleton::currentAnimation(int track) const {
    return isTrack(track) ? _tracks[track].name : std::string_view();
}

void Skeleton::clearTrack(int track) {
    if (!isTrack(track) || !_tracks[track].animation) return;
    _data->apply(*_tracks[track].animation, _tracks[track].time, *_base);
    _tracks[track] = {};
    _posed = false;
}

void Skeleton::clearTracks() {
    for (int track = 0; track < TrackCount; ++track) clearTrack(track);
}

void Skeleton::setToSetupPose() {
    *_base = _data->setup;
    _posed = false;
}

void Skeleton::setListener(SkeletonEvent::Type type, Listener listener) {
    _listeners[static_cast<size_t>(type)] = std::move(listener);
}

std::optional<Vec2> Skeleton::setupBonePosition(std::string_view bone) const {
    const auto index = _data->findBone(bone);
    if (!index) return std::nullopt;
    return _data->setup.toSkeleton[*index].apply(Vec2{});
}

std::optional<Vec2> Skeleton::bonePosition(std::string_view bone) const {
    const auto index = _data->findBone(bone);
    if (!index) return std::nullopt;
    const Affine& place = pose().toSkeleton[*index];
    return Vec2{place.tx * _skeletonScale.x, place.ty * _skeletonScale.y};
}

void Skeleton::reset() {
    clearListeners();
    _tracks = {};
    _slotFrames.clear();
    _skeletonScale = {1, 1};
    _timeScale = 1;
    setToSetupPose();
    setOpacity(255);
    setColor(Colors::White);
}

void Skeleton::animate(float dt) {
    const float passed = dt * _timeScale;
    if (!(passed > 0 && std::isfinite(passed))) return;
    for (int index = 0; index < TrackCount && isOnStage(); ++index) {
        Track& track = _tracks[index];
        if (!track.animation || track.finished) continue;
        _posed = false;
        track.time += passed;
        const float duration = track.animation->duration;
        if (track.time + Rounding < duration) continue;
        track.finished = !track.loop;
        track.time = track.loop && duration > 0 ? std::fmod(std::max(track.time, duration), duration) : duration;
        tell({SkeletonEvent::Type::Complete, track.name, index});
    }
}

void Skeleton::tell(const SkeletonEvent& event) {
    if (const Listener listener = _listeners[static_cast<size_t>(event.type)]) listener(event);
}

// Computed only when it is needed, so that hidden skeletons cost next to nothing.
const SkeletonPose& Skeleton::pose() const {
    if (std::exchange(_posed, true)) return *_pose;
    _pose->bones = _base->bones;
    _pose->slots = _base->slots;
    for (const Track& track : _tracks) {
        if (track.animation) _data->apply(*track.animation, track.time, *_pose);
    }
    _data->chainBones(*_pose);
    return *_pose;
}

void Skeleton::drawContents(const DrawState& state) {
    Node::drawContents({state.world * Affine{.a = _skeletonScale.x, .d = _skeletonScale.y}, state.color});
}

void Skeleton::draw(const DrawState& state) {
    if (state.color.a == 0) return;
    const SkeletonPose& now = pose();
    for (size_t i = 0; i < now.slots.size(); ++i) {
        const auto* attachment = _skin->find(i, now.slots[i].attachment);
        const SpriteFrame* replacement = _slotFrames.empty() ? nullptr : _slotFrames[i].get();
        if (!attachment && !replacement) continue;
        const SpriteFrame& frame = replacement ? *replacement : *attachment->frame;
        Affine world = state.world * now.toSkeleton[_data->slots[i].bone];
        if (attachment) world = world * attachment->toBone;
        Renderer::drawRect(frame.texture.get(), frame.pixels,
                           Rect::around({}, replacement ? frame.size() : attachment->size), world,
                           state.color * now.slots[i].color, _data->slots[i].blend);
    }
}
