// Reads a skeleton's atlas and JSON file.
#include <sstream>

#include "engine/Files.h"
#include "engine/Json.h"
#include "engine/Log.h"
#include "engine/Texture.h"
#include "engine/skeleton/SkeletonData.h"

namespace {

using Key = SkeletonAnimation::Key;
using Kind = SkeletonAnimation::Timeline::Kind;

// Keeps the products along a chain of bones finite in practice.
float readNumber(const Json& json, float fallback = 0) { return std::clamp(json.asFloat(fallback), -1e6f, 1e6f); }

BonePlacement readPlacement(const Json& json) {
    return {{readNumber(json["x"]), readNumber(json["y"])},
            readNumber(json["rotation"]),
            {readNumber(json["scaleX"], 1), readNumber(json["scaleY"], 1)}};
}

Color readColor(const Json& json) {
    const auto part = [&](size_t i) { return static_cast<uint8_t>(std::clamp(json[i].asInt(255), 0, 255)); };
    return {part(0), part(1), part(2), part(3)};
}

std::optional<Ease> readCurve(const std::string& name) {
    if (name == "step") return std::nullopt;
    if (name == "smooth") return Ease::SineInOut;
    return name == "in" ? Ease::QuadraticIn : name == "out" ? Ease::QuadraticOut : Ease::Linear;
}

class Reader {
public:
    explicit Reader(std::string_view path) : _data{.path = std::string(path)} {}

    std::optional<SkeletonData> read() {
        const auto text = Files::read(_data.path + ".json");
        const auto json = text ? Json::parse(*text) : std::nullopt;
        if (!json) {
            fail(text ? "is not JSON" : "is missing");
        } else if (readAtlas() && readBones((*json)["bones"]) && readSlots((*json)["slots"]) &&
                   readSkins((*json)["skins"]) && readAnimations((*json)["animations"])) {
            _data.chainBones(_data.setup);
            return std::move(_data);
        }
        return std::nullopt;
    }

private:
    bool fail(std::string_view problem, std::string_view name = {}) const {
        logError("[Skeleton] {} {}{}", _data.path, problem, name);
        return false;
    }

    bool readAtlas() {
        const auto text = Files::read(_data.path + ".atlas");
        if (!text) return fail("has no atlas");
        std::istringstream words(*text);
        std::shared_ptr<Texture> page;
        for (std::string name; words >> name;) {
            if (name == "page") {
                words >> name;
                const std::string file = Files::folderOf(_data.path) + name;
                page = Pictures::texture(file);
                if (!page) return fail("lacks the picture ", name);
                Pictures::releaseTexture(file); // it is freed with the skeleton's data
                continue;
            }
            Rect r;
            if (!(words >> r.x >> r.y >> r.width >> r.height) || !page || r.empty() || r.x < 0 || r.y < 0 ||
                r.right() > page->size().width || r.top() > page->size().height) {
                return fail("has a bad region ", name);
            }
            _regions[name] = std::make_shared<SpriteFrame>(SpriteFrame{page, r, name});
        }
        return true;
    }

    bool readBones(const Json& bones) {
        for (const Json& bone : bones.items()) {
            const auto parent = bone.has("parent") ? _data.findBone(bone["parent"].asString()) : std::nullopt;
            if (bone.has("parent") && !parent) return fail("lacks the parent of the bone ", bone["name"].asString());
            _data.bones.push_back({bone["name"].asString(), parent});
            _data.setup.bones.push_back(readPlacement(bone));
        }
        return !_data.bones.empty() || fail("has no bones");
    }

    bool readSlots(const Json& slots) {
        _attachmentNames.resize(slots.items().size());
        for (const Json& slot : slots.items()) {
            const auto bone = _data.findBone(slot["bone"].asString());
            if (!bone) return fail("lacks the bone of the slot ", slot["name"].asString());
            _data.setup.slots.push_back(
                {attachmentIndex(_data.slots.size(), slot["attachment"]), readColor(slot["color"])});
            _data.slots.push_back(
                {slot["name"].asString(), *bone, slot["additive"].asBool() ? Blend::Additive : Blend::Normal});
        }
        return true;
    }

    int attachmentIndex(size_t slot, const Json& name) {
        if (!name.isString()) return NoAttachment;
        auto& names = _attachmentNames[slot];
        return names.try_emplace(name.asString(), static_cast<int>(names.size())).first->second;
    }

    bool readSkins(const Json& skins) {
        SkeletonSkin common{"default", std::vector<std::vector<SkeletonSkin::Attachment>>(_data.slots.size())};
        if (!readSkin(skins["default"], common)) return false;
        for (const auto& [name, json] : skins.members()) {
            if (name == "default") continue;
            _data.skins.push_back({name, common.slots});
            if (!readSkin(json, _data.skins.back())) return false;
        }
        _data.skins.push_back(std::move(common));
        return true;
    }

    bool readSkin(const Json& json, SkeletonSkin& skin) {
        for (const auto& [slotName, attachments] : json.members()) {
            const auto slot = _data.findSlot(slotName);
            if (!slot) return fail("lacks the slot ", slotName);
            for (const auto& [name, attachment] : attachments.members()) {
                const auto region = _regions.find(attachment["region"].asString(name));
                if (region == _regions.end()) return fail("lacks the region of ", name);
                const Size pixels = region->second->size();
                const size_t index = attachmentIndex(*slot, name);
                auto& shown = skin.slots[*slot];
                shown.resize(std::max(shown.size(), index + 1));
                shown[index] = {
                    region->second,
                    readPlacement(attachment).toAffine(),
                    {readNumber(attachment["width"], pixels.width), readNumber(attachment["height"], pixels.height)}};
            }
        }
        return true;
    }

    bool readAnimations(const Json& animations) {
        for (const auto& [name, json] : animations.members()) {
            SkeletonAnimation animation;
            for (const auto& [boneName, lines] : json["bones"].members()) {
                const auto bone = _data.findBone(boneName);
                if (!bone) return fail("lacks the bone ", boneName);
                addTimeline(animation, Kind::Rotate, *bone, lines["rotate"]);
                addTimeline(animation, Kind::Translate, *bone, lines["translate"]);
                addTimeline(animation, Kind::Scale, *bone, lines["scale"]);
            }
            for (const auto& [slotName, lines] : json["slots"].members()) {
                const auto slot = _data.findSlot(slotName);
                if (!slot) return fail("lacks the slot ", slotName);
                addTimeline(animation, Kind::Color, *slot, lines["color"]);
                addTimeline(animation, Kind::Attachment, *slot, lines["attachment"]);
            }
            animation.duration = std::max(0.f, readNumber(json["duration"], animation.duration));
            _data.animations[name] = std::move(animation);
        }
        return true;
    }

    void addTimeline(SkeletonAnimation& animation, Kind kind, size_t target, const Json& json) {
        std::vector<Key> keys;
        for (const Json& key : json.items()) keys.push_back(readKey(kind, target, key));
        if (keys.empty()) return;
        std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
        animation.duration = std::max(animation.duration, keys.back().time);
        animation.timelines.push_back({kind, target, std::move(keys)});
    }

    Key readKey(Kind kind, size_t target, const Json& json) {
        Key key{.time = readNumber(json[0])};
        if (kind == Kind::Attachment) {
            key.values[0] = static_cast<float>(attachmentIndex(target, json[1]));
            key.toNext = std::nullopt;
            return key;
        }
        const float neutral = kind == Kind::Color ? 255 : kind == Kind::Scale ? 1 : 0;
        for (size_t i = 0; i < key.values.size(); ++i) key.values[i] = readNumber(json[i + 1], neutral);
        key.toNext = readCurve(json[json.size() - 1].asString());
        return key;
    }

    SkeletonData _data;
    std::map<std::string, Frame> _regions;
    std::vector<std::map<std::string, int>> _attachmentNames; // of each slot
};

} // namespace

std::optional<SkeletonData> SkeletonData::read(std::string_view path) { return Reader(path).read(); }
