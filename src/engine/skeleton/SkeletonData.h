// The contents of a skeleton's files, shared by all nodes of that skeleton, and the arithmetic of posing it.
#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/Actions.h"
#include "engine/Pictures.h"
#include "engine/Renderer.h"

// In the parent's space; degrees counter-clockwise.
struct BonePlacement {
    Vec2 position;
    float rotation = 0;
    Vec2 scale{1, 1};

    Affine toAffine() const;
};

// An attachment is identified by its index among the names that its slot can show.
constexpr int NoAttachment = -1;

struct SkeletonPose {
    struct Slot {
        int attachment = NoAttachment;
        Color color;
    };

    std::vector<BonePlacement> bones;
    std::vector<Slot> slots;
    std::vector<Affine> toSkeleton; // of each bone
};

struct SkeletonSkin {
    struct Attachment {
        Frame frame; // null: this skin shows nothing under that name
        Affine toBone;
        Size size;
    };

    // Null when nothing is shown.
    const Attachment* find(size_t slot, int attachment) const;

    std::string name;
    std::vector<std::vector<Attachment>> slots;
};

struct SkeletonAnimation {
    struct Key {
        float time = 0;
        std::array<float, 4> values{};
        std::optional<Ease> toNext = Ease::Linear; // nothing: holds until the next key
    };

    struct Timeline {
        enum class Kind { Rotate, Translate, Scale, Color, Attachment };

        Kind kind;
        size_t target; // a bone, or for the last two kinds a slot
        std::vector<Key> keys;
    };

    float duration = 0;
    std::vector<Timeline> timelines;
};

struct SkeletonData {
    struct Bone {
        std::string name;
        std::optional<size_t> parent;
    };

    struct Slot {
        std::string name;
        size_t bone = 0;
        Blend blend = Blend::Normal;
    };

    // Nothing, and a line in the log, when a file is missing or broken.
    static std::optional<SkeletonData> read(std::string_view path);
    // A small round figure, colored by its path.
    static SkeletonData standInFor(std::string_view path);

    std::optional<size_t> findBone(std::string_view name) const;
    std::optional<size_t> findSlot(std::string_view name) const;
    // `fallback` when there is none of that name.
    const SkeletonAnimation& animation(std::string_view name) const;

    void apply(const SkeletonAnimation& animation, float time, SkeletonPose& pose) const;
    // Fills `toSkeleton`.
    void chainBones(SkeletonPose& pose) const;

    std::string path;
    bool standIn = false;
    std::vector<Bone> bones;
    std::vector<Slot> slots;
    SkeletonPose setup;
    std::vector<SkeletonSkin> skins; // never empty; the first is shown until another is chosen
    std::map<std::string, SkeletonAnimation, std::less<>> animations;
    SkeletonAnimation fallback{.duration = 0.5f};
};
