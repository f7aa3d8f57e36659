#include "app/layer/fight/info/BuffStrip.h"

#include "app/events/ClassicPlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/match/BuffManager.h"
#include "app/utility/TextTools.h"
#include "engine/Actions.h"
#include "engine/Find.h"
#include "engine/Input.h"
#include "engine/NineSlice.h"
#include "engine/ui/ControlButton.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/RichLabel.h"

namespace classic {
namespace {

constexpr int BuffsInRow = 4;
constexpr float BuffSpace = 50;
constexpr float BlinkTime = 2; // before the buff ends

// The server's buff "6_301" has its texts under 6301.
std::string descriptionOf(const ADD_BUFF_ICON& buff) {
    const int id = std::atoi(replaceAll(buff.descId, "_", "").c_str());
    return (buff.isRole ? i18n::battleSkillInfo(id) : i18n::getBuffInfo(id)).description;
}

} // namespace

BuffStrip::BuffStrip() {
    _buffDesc =
        addChild(NineSlice::create("#pb_black_rounded.png"), {.at = Vec2{-60, 21}, .anchor = Anchor::TopRight, .z = 1});
    _buffDesc->setOpacity(120);
    _buffDesc->setVisible(false);
    _buffText = _buffDesc->addChild(RichLabel::create({.fontSize = 18, .maxWidth = 220}));
    scheduleUpdate([this](float) { followPointer(); });
}

void BuffStrip::add(const ADD_BUFF_ICON& buff) {
    const std::string frame = BuffManager::getBuffIconPath(buff.iconId);
    if (frame.empty()) return;
    remove(buff.buffId);
    auto place = _buffIcons.end();
    if (buff.isRole) place = _buffIcons.begin();
    if (buff.isGun) place = std::ranges::find(_buffIcons, false, &Icon::isRole);
    _buffIcons.insert(place, {addIcon(buff, frame), buff.buffId, buff.isRole, descriptionOf(buff)});
    updateBuffIconPosition();
}

std::shared_ptr<Node> BuffStrip::addIcon(const ADD_BUFF_ICON& buff, const std::string& frame) {
    using namespace Actions;
    const auto button = addChild(ControlButton::create({.normal = "#" + frame}));
    button->setHandler(ControlButton::Event::TouchDown, [this, text = descriptionOf(buff)] { showDescription(text); });
    for (const auto end : {ControlButton::Event::TouchUpInside, ControlButton::Event::TouchUpOutside}) {
        button->setHandler(end, [this] { hideDescription(); });
    }
    DesktopKeys::LeaveClicks(*button);
    if (!buff.isGun && buff.keepTime > 0) {
        const float quiet = std::max(static_cast<float>(buff.keepTime) / 1000 - BlinkTime, 0.F);
        button->cascadeOpacityThroughout();
        button->runAction(sequence({delay(quiet), forever(sequence({fadeTo(0.5F, 51), fadeTo(0.1F, 255)}))}));
    }
    return button;
}

void BuffStrip::remove(int buffId) {
    std::erase_if(_buffIcons, [buffId](const Icon& icon) {
        if (icon.buffId != buffId) return false;
        icon.button->removeFromParent();
        return true;
    });
    forgetDescription();
    updateBuffIconPosition();
}

void BuffStrip::clear() {
    for (const Icon& icon : _buffIcons) icon.button->removeFromParent();
    _buffIcons.clear();
    forgetDescription();
}

// An icon that the mouse still points at is described again in the next frame.
void BuffStrip::forgetDescription() {
    _pointedAt.reset();
    hideDescription();
}

// The mouse only needs to point at an icon, because its clicks are for the gun.
void BuffStrip::followPointer() {
    const auto isUnder = [](const Icon& icon) { return Input::isPointing() && icon.button->hit(*Input::pointer()); };
    const Icon* icon = findIf(_buffIcons, isUnder);
    const std::optional<int> buffId = icon ? std::optional(icon->buffId) : std::nullopt;
    if (std::exchange(_pointedAt, buffId) == buffId) return;
    icon ? showDescription(icon->description) : hideDescription();
}

void BuffStrip::updateBuffIconPosition() {
    for (int i = 0; const Icon& icon : _buffIcons) {
        icon.button->setPosition(Vec2{i % BuffsInRow, -(i / BuffsInRow)} * BuffSpace);
        ++i;
    }
}

void BuffStrip::showDescription(const std::string& text) {
    constexpr float Margin = 25;
    if (text.empty()) return;
    _buffText->setString(text);
    _buffDesc->setSize({_buffText->width() + Margin, _buffText->height() + Margin});
    _buffText->setPosition(_buffDesc->size().center());
    _buffDesc->setVisible(true);
}

} // namespace classic
