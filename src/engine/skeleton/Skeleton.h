// A figure of pictures on bones, with skins and animations on several tracks; docs/skeletons.md has the file format.
// It stands on its node's origin, and passes its opacity and its mirroring on to its children.
#pragma once

#include <array>

#include "engine/Node.h"
#include "engine/Pictures.h"

struct SkeletonAnimation;
struct SkeletonData;
struct SkeletonPose;
struct SkeletonSkin;

struct SkeletonEvent {
    // `Complete` comes at the end of every loop. `Interrupted`: another animation took the track before the end.
    enum class Type { Start, Complete, Interrupted };

    Type type;
    std::string animation;
    int track = 0;
};

class Skeleton : public Node {
public:
    using Listener = std::function<void(const SkeletonEvent&)>;

    static constexpr int TrackCount = 8;

    // `path` has no extension. Never null: a missing or broken skeleton is logged and gets a stand-in. The files are
    // read once and kept until `removeData` or the next start.
    static std::shared_ptr<Skeleton> create(std::string_view path);
    // For large figures: data that nothing else keeps is freed with the node.
    static std::shared_ptr<Skeleton> createUnshared(std::string_view path);
    static void preload(std::string_view path);
    // Existing skeletons go on working.
    static void removeData(std::string_view path);
    static void removeAllData();

    explicit Skeleton(std::string_view path, bool keepData = true);
    ~Skeleton() override;

    const std::string& path() const;
    bool isStandIn() const;

    // False, and nothing changes, when there is no such skin.
    bool setSkin(std::string_view name);
    std::string_view skin() const;
    // Shows a frame of a sheet, at its own size, in place of whatever the slot shows.
    void setSlotFrame(std::string_view sheet, std::string_view frameName, std::string_view slot = "weapon");

    // Takes the track at once, without blending; higher tracks lie over lower ones. A finished one-shot holds its
    // last pose. An animation that the skeleton lacks moves nothing, but still completes.
    void play(std::string_view animation, bool loop, int track = 0);
    bool hasAnimation(std::string_view animation) const;
    float animationDuration(std::string_view animation) const;
    // "" when the track is empty.
    std::string_view currentAnimation(int track = 0) const;
    // The pose stays as the track left it, and no event is sent.
    void clearTrack(int track);
    void clearTracks();
    // Keeps the tracks.
    void setToSetupPose();
    void setTimeScale(float scale) { _timeScale = scale; }

    // One listener for each type; a new one replaces it. It may play, replace itself or remove the node.
    void setListener(SkeletonEvent::Type type, Listener listener);
    void onComplete(Listener listener) { setListener(SkeletonEvent::Type::Complete, std::move(listener)); }
    void clearListeners() { _listeners = {}; }

    // Multiplies the node's own scale; negative mirrors. Children are drawn with it, but their `toWorld` ignores it.
    void setSkeletonScaleX(float x) { _skeletonScale.x = x; }
    void setSkeletonScaleY(float y) { _skeletonScale.y = y; }
    Vec2 skeletonScale() const { return _skeletonScale; }

    // From the skeleton's origin, unscaled and unmirrored.
    std::optional<Vec2> setupBonePosition(std::string_view bone) const;
    // Where the bone is now, in this node's space; `toWorld` maps it to the screen.
    std::optional<Vec2> bonePosition(std::string_view bone) const;

    // Prepares the skeleton for reuse: opaque, untinted, unmirrored, in the setup pose, at normal speed, without tracks
    // and listeners.
    void reset();

protected:
    void animate(float dt) override;
    void draw(const DrawState& state) override;
    void drawContents(const DrawState& state) override;

private:
    struct Track {
        const SkeletonAnimation* animation = nullptr;
        std::string name;
        float time = 0;
        bool loop = false;
        bool finished = false;
    };

    const SkeletonPose& pose() const;
    void tell(const SkeletonEvent& event);

    std::shared_ptr<const SkeletonData> _data;
    const SkeletonSkin* _skin;
    std::unique_ptr<SkeletonPose> _base; // the setup pose, and what cleared tracks have left
    std::unique_ptr<SkeletonPose> _pose;
    mutable bool _posed = false;
    std::array<Track, TrackCount> _tracks;
    std::array<Listener, 3> _listeners;
    std::vector<Frame> _slotFrames;
    Vec2 _skeletonScale{1, 1};
    float _timeScale = 1;
};
