#include "app/layer/profile/OwnedBoard.h"

#include "app/layer/weapon/view/WeaponLook.h"
#include "engine/NineSlice.h"
#include "engine/Sprite.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr float BoardHeader = 44;
constexpr Size GunCellSize{160, 90};
constexpr Color CountColor = Color::hex(0xf6cc54);

// Mirrored, so that it points at the player's name.
class GunCell : public Node {
public:
    GunCell() {
        setSize(GunCellSize);
        _picture = addChild(Sprite::create(WeaponPicture(10002)), GunCellSize.center());
        const auto badge = addChild(Sprite::create("#profile_weapon_lv.png"), GunCellSize.center() + Vec2{46, 28});
        _level = badge->addChild(label({}, {20}, badge->width() - 8), badge->size().center());
    }
    void show(const OwnedItem& gun) {
        constexpr Size Room{140, 80};
        _picture->setPicture(WeaponPicture(gun.itemId));
        const float scale = std::min({0.6f, Room.width / _picture->width(), Room.height / _picture->height()});
        _picture->setScale(-scale, scale);
        _level->setMyString(ReadyText(fmt::format("lv {}", gun.level)));
    }

private:
    std::shared_ptr<Sprite> _picture;
    std::shared_ptr<UILanguageLabel> _level;
};
} // namespace

OwnedBoard::OwnedBoard(const LocalText& title, std::vector<OwnedItem> list) : _items(std::move(list)) {
    setSize(BoardSize);
    addChild(NineSlice::create("#profile_board.png", BoardSize), BoardSize.center());
    const auto count = UIBMLabel::Create({.text = _items.length(), .font = NumberFont, .color = CountColor});
    count->setScale(0.5f);
    addChild(row({Sprite::create("#profile_star.png"), label(title, Style::Body, 300), count}, 8),
             {.at = Vec2{16, BoardSize.height - BoardHeader / 2 - 4}, .anchor = Anchor::Left});
}

std::shared_ptr<Node> OwnedBoard::addTable(Size cellSize, BindTableView<OwnedItem>::Create create,
                                           BindTableView<OwnedItem>::Refresh refresh) {
    const auto table = BindTableView<OwnedItem>::create(
        {.viewSize = ViewSize, .cellSize = cellSize, .direction = Direction::Horizontal});
    table->init(_items, std::move(create), std::move(refresh));
    return addChild(table, Vec2{(BoardSize.width - ViewSize.width) / 2, 14});
}

OwnGunsTableViewBoard::OwnGunsTableViewBoard(std::vector<OwnedItem> list) : OwnedBoard("拥有枪械：", std::move(list)) {
    addTable(
        GunCellSize, [] { return std::make_shared<GunCell>(); },
        [](Node& cell, const OwnedItem& gun, CellPlace) { static_cast<GunCell&>(cell).show(gun); });
}

OwnSkinsTableViewBoard::OwnSkinsTableViewBoard(std::vector<OwnedItem> list)
    : OwnedBoard("拥有角色：", std::move(list)) {
    addTable(
        {120, 110}, [] { return Sprite::create("#head_100002.png"); },
        [](Node& cell, const OwnedItem& hero, CellPlace) {
            static_cast<Sprite&>(cell).setPicture(fmt::format("#head_10000{}.png", hero.itemId));
        });
}
