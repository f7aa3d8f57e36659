#include "game/utility/Display.h"

#include "engine/Actions.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "engine/text/Label.h"
#include "engine/text/Utf8.h"

using namespace Actions;
using G_GameDefined::ResRef;
using G_GameDefined::ResTypes;

namespace {

std::string pathOf(const ResRef& sheet) { return fmt::format("{}{}", sheet.root, sheet.name); }

// Gives `restart` each ring that still exists, with its place in the list.
void restartRings(const std::vector<Weak<Node>>& rings, float scale, int opacity, auto restart) {
    for (size_t i = 0; i < rings.size(); ++i) {
        if (!rings[i]) continue;
        rings[i]->stopAllActions();
        rings[i]->setScale(scale);
        rings[i]->setOpacity(opacity);
        restart(*rings[i], static_cast<float>(i));
    }
}

} // namespace

namespace G_Utility {

void AutoScaleXLabel(Node& label, float width) {
    if (label.width() * label.scaleX() > width) label.setScale(width / label.width());
}

std::optional<std::string> CheckStringWidth(std::string_view text, float fontSize, float width) {
    const auto fits = [&](std::string_view shown) { return Label::measure(shown, fontSize).width <= width; };
    if (fits(text)) return std::nullopt;
    for (size_t kept = Utf8::length(text); kept-- > 1;) {
        std::string cut = Utf8::substr(text, 0, kept) + "...";
        if (fits(cut)) return cut;
    }
    return "...";
}

void loadResources(std::span<const ResRef> list, const std::function<void(int)>& progress) {
    size_t loaded = 0;
    for (const ResRef& entry : list) {
        if (entry.type != ResTypes::Plist) continue;
        logInfo("[G_Utility] loads {}", pathOf(entry));
        Pictures::loadSheet(pathOf(entry));
        if (progress) progress(static_cast<int>(++loaded * 100 / list.size()));
    }
}

void releaseResources(std::span<const ResRef> list, const std::function<void()>& done) {
    for (const ResRef& entry : list) {
        if (entry.type != ResTypes::Plist) continue;
        logInfo("[G_Utility] releases {}", pathOf(entry));
        Pictures::removeSheet(pathOf(entry));
    }
    if (done) done();
}

void tipAniNodePlayAction1(const std::vector<Weak<Node>>& rings) {
    restartRings(rings, 0, 255, [](Node& ring, float place) {
        const float lead = 0.25f * place;
        const Action rest = delay(std::max(0.f, 0.5f - lead));
        ring.runAction(forever(sequence({delay(lead), scaleTo(1, 2), scaleTo(0, 0), rest})));
        ring.runAction(forever(sequence({delay(0.75f + lead), fadeOut(0.25f), fadeIn(0), rest})));
    });
}

void tipAniNodePlayAction2(const std::vector<Weak<Node>>& rings) {
    restartRings(rings, 10, 0, [&](Node& ring, float place) {
        ring.runAction(sequence({delay(0.1f * place), parallel({fadeIn(0.2f), scaleTo(0.4f, 0)})}));
        if (place == 0) ring.after(1.2f, [rings] { tipAniNodePlayAction1(rings); });
    });
}

} // namespace G_Utility
