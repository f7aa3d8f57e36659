#include "game/ui/dialog/SheetDialog.h"

#include "app/events/PlayerEvents.h"
#include "app/manager/EventManager.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/ui/Arrange.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"
#include "varogame/Plate.h"
#include "varogame/UINumbericalLabel.h"

namespace {
constexpr float BarPlace = 206;
}

SheetDialog::SheetDialog(const LocalText& title) {
    addChild(ButtonFactory::touchFullScreenButton());
    _panel = addChild(Node::create(), Director::center());
    _panel->addChild(ButtonFactory::shade());
    _card = _panel->addChild(DialogFrame::create(PanelSize));
    DialogFrame::addBlueField(*_card, {694, 378}, -13);
    DialogFrame::addBar(*_card, title, {702, 77}, BarPlace);
}

void SheetDialog::AddClose(std::function<void()> onTap) {
    DialogFrame::addClose(*_card, {316, BarPlace}, std::move(onTap));
}

void SheetDialog::AddOwnedGems() {
    constexpr Size Bar{230, 38};
    const auto place = _panel->addChild(Node::create(Bar), {.at = Vec2{326, 134}, .anchor = Anchor::Right});
    place->addChild(plate(Bar, Palette::shade(0.3f)), Bar.center());
    const auto caption = place->addChild(label("拥有:", {24}, 80), {.at = Vec2{14, 19}, .anchor = Anchor::Left});
    const auto icon = place->addChild(fit(Sprite::create("#main_gem.png"), {32, 32}), Vec2{caption->width() + 36, 19});
    const auto count =
        place->addChild(UINumbericalLabel::create({.font = NumberFont, .size = 26, .number = UserInfo::getUserGem()}),
                        {.at = icon->position() + Vec2{22, 0}, .anchor = Anchor::Left});
    count->shrinkToWidth(Bar.width - count->position().x - 10);
    listen<CHANGE_GEM>(this, [count] { count->setNumber(UserInfo::getUserGem()); });
}

void SheetDialog::AddButtons(std::shared_ptr<Node> left, std::shared_ptr<Node> right) {
    _panel->addChild(row({std::move(left), std::move(right)}, 50), Vec2{0, -143});
}
