#include "engine/Animation.h"

#include <fmt/format.h>

#include <map>

#include "engine/Actions.h"
#include "engine/Find.h"
#include "engine/Modules.h"
#include "engine/Sprite.h"

namespace {
struct State {
    std::map<std::string, Animation, std::less<>> animations;
};

auto& animations() { return Modules::get<State>().animations; }

// Patterns come from data files too, so they never reach printf.
std::string frameName(std::string_view pattern, int number) {
    std::string name = pattern.starts_with('#') ? std::string(pattern) : "#" + std::string(pattern);
    if (const size_t at = name.find("%02d"); at != name.npos) return name.replace(at, 4, fmt::format("{:02}", number));
    if (const size_t at = name.find("%d"); at != name.npos) return name.replace(at, 2, std::to_string(number));
    return name;
}
} // namespace

Animation Animation::numbered(std::string_view pattern, int first, int last, float frameTime) {
    Animation animation{.frameTime = frameTime};
    const int direction = last < first ? -1 : 1;
    for (int number = first; number != last + direction; number += direction) {
        animation.frames.push_back(Pictures::get(frameName(pattern, number)));
    }
    return animation;
}

const Animation& AnimationCache::get(std::string_view name, std::string_view pattern, int first, int last,
                                     float frameTime) {
    if (const Animation* cached = find(name)) return *cached;
    return animations()[std::string(name)] = Animation::numbered(pattern, first, last, frameTime);
}

const Animation* AnimationCache::find(std::string_view name) { return findIn(animations(), name); }

void AnimationCache::remove(std::string_view name) { animations().erase(std::string(name)); }

Action Actions::animate(Animation animation) {
    const float duration = animation.duration();
    const auto frames = std::make_shared<const std::vector<Frame>>(std::move(animation.frames));
    return tween(duration, [frames](Node& node, float progress) {
        auto* sprite = dynamic_cast<Sprite*>(&node);
        if (!sprite || frames->empty()) return;
        const float count = static_cast<float>(frames->size());
        const Frame& frame = (*frames)[static_cast<size_t>(std::clamp(progress * count, 0.f, count - 1))];
        if (frame != sprite->frame()) sprite->setFrame(frame);
    });
}
