#include "app/dialog/SignInBoard.h"

#include "app/i18n/i18n.h"
#include "app/layer/promotion/SignDayState.h"
#include "app/manager/DialogManager.h"
#include "app/ui/ItemIcons.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/DialogFrame.h"

namespace {
using namespace SignDayState;

constexpr float PanelHeight = 560;
constexpr float HeaderHeight = 38;
constexpr float GlowMargin = 43;
constexpr uint8_t HalfOpacity = 128;

struct TileColors {
    Color header;
    Color body;
};
constexpr TileColors Plain{Color::hex(0x3f8cf2), Color::hex(0xcfe0f2)};
constexpr TileColors Bright{Color::hex(0xff9336), Color::hex(0xfff3d9)};
constexpr TileColors Grey{Palette::Slate, Palette::Steel};

void addGlow(Node& tile) {
    using namespace Actions;
    const Size size{tile.width() + GlowMargin, tile.height() + GlowMargin};
    const auto glow = tile.addChild(NineSlice::create("#sign_glow.png", size), tile.size().center(), -1);
    glow->setOpacity(0);
    glow->runAction(forever(sequence({fadeIn(0.5f), fadeOut(0.5f)})));
}
} // namespace

SignInBoard::SignInBoard(Data data, const Look& look) : _items(std::move(data.items)), _look(look) {
    _items.resize(DayCount);
    setSize(Director::size());
    addChild(ButtonFactory::shade(0.8f), Director::center());
    _panel = addChild(DialogFrame::create({look.panelWidth, PanelHeight}), Director::center() - Vec2{0, 20});
    const Vec2 top{look.panelWidth / 2, PanelHeight - 8};
    _panel->addChild(Sprite::create(look.title), top, 1);
    const auto exit = _panel->addChild(ButtonFactory::pictureButton("#ui_exit.png", [this] { leave(); }),
                                       {.at = Vec2{look.panelWidth - 8, PanelHeight - 8}, .z = 1, .name = "exit"});
    const auto onClaim = [this] {
        claim();
        DialogManager::closeDialog(this);
    };
    _panel->addChild(ButtonFactory::createNormalYellowLabelButton(Size{240, 63}, "Get", onClaim),
                     {.at = Vec2{look.panelWidth / 2, 52}, .name = "claim"});
    onBackKey(*this, [this] { leave(); });
}

void SignInBoard::setData(const Data& data) {
    const std::vector<record::EventReward> before = std::exchange(_items, data.items);
    _items.resize(DayCount);
    for (int day = 1; day <= DayCount; ++day) {
        if (_items[day - 1].state != before[day - 1].state) changeItem(day);
    }
}

void SignInBoard::leave() { DialogManager::closeDialog(this); }

void SignInBoard::showAllDays() {
    for (int day = 1; day <= DayCount; ++day) showDay(day);
}

void SignInBoard::showDay(int day) {
    std::shared_ptr<Node>& tile = _tiles[day - 1];
    if (tile) tile->removeFromParent();
    tile = getItem(day, sizeOf(day));
    const Vec2 middle{_look.panelWidth / 2, PanelHeight / 2 + 20};
    _panel->addChild(tile, {.at = middle + _look.places[day - 1], .anchor = Anchor::Center});
}

std::shared_ptr<Node> SignInBoard::getItem(int day, Size size) {
    const record::EventReward& reward = _items[day - 1];
    const bool isOver = reward.state == Received || reward.state == Missed;
    const TileColors& colors = isOver ? Grey : reward.state == Claimable ? Bright : Plain;
    const auto tile = Node::create(size);
    tile->setName(fmt::format("day{}", day));
    if (reward.state == Claimable) addGlow(*tile);
    tile->addChild(NineSlice::create("#public_white_fillet.png", size), size.center())->setColor(colors.body);
    const Vec2 header{size.width / 2, size.height - HeaderHeight / 2};
    tile->addChild(NineSlice::create("#public_white_fillet.png", {size.width, HeaderHeight}), header)
        ->setColor(colors.header);
    tile->addChild(label(titleOf(day), {22}, size.width - 12), header);
    if (!reward.items.empty()) addReward(*tile, day, reward.items.front());
    if (reward.state == Received) addStamp(*tile);
    return tile;
}

void SignInBoard::addReward(Node& tile, int day, const record::BoxItem& item) {
    const Vec2 middle{tile.width() / 2, (tile.height() - HeaderHeight) / 2};
    const bool hasCount = item.count > 1;
    const int state = _items[day - 1].state;
    const auto icon = tile.addChild(getIconSpriteById(item.id, 0.8f), middle + Vec2{0, hasCount ? 18.f : 3.f});
    icon->setCascadeOpacity(true);
    if (state == Received || state == Missed) icon->setOpacity(HalfOpacity);
    if (hasCount) {
        tile.addChild(label(item.count, {_look.countSize}, tile.width() - 12), {.at = Vec2{middle.x, 26}});
    } else if (const auto info = i18n::getItemRoleWeaponInfo(item.id)) {
        tile.addChild(label(ReadyText(info->name), {20}, tile.width() - 12), {.at = Vec2{middle.x, 20}});
    }
}

std::shared_ptr<Node> SignInBoard::addStamp(Node& tile) const {
    return tile.addChild(Sprite::create("#ui_task_received.png"), {.at = tile.size().center(), .name = "received"});
}
