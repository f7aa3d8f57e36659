#include "game/shooting/ShootingLvInfoList.h"

#include "engine/ColorRect.h"
#include "engine/NineSlice.h"
#include "game/shooting/ShootingPrizeFactory.h"
#include "game/shooting/ShootingViewModule.h"
#include "varogame/Look.h"

namespace {
constexpr Size ListSize{324, 684};
constexpr Vec2 TitlePlace{0, 307};
constexpr float FirstCell = 233;
constexpr float CellPitch = 99;
constexpr float LastCell = -ListSize.height / 2 + ShootingLvInfoCell::CellSize.height / 2 + 10;

std::shared_ptr<ColorRect> createBlock(Color color, Size size) {
    const auto block = ColorRect::create(color, size);
    block->setAnchor(Anchor::Center);
    return block;
}
} // namespace

ShootingLvInfoCell::ShootingLvInfoCell() {
    addChild(createBlock(Color(21, 136, 233), CellSize));
    const auto left =
        addChild(Sprite::create("#shooting_cell_bg.png"), {.at = Vec2{-CellSize.width / 2, 0}, .anchor = Anchor::Left});
    left->setColor(Color(20, 86, 221));
    _content = addChild(Node::create());
    _double = addChild(Sprite::create("#shooting_cell_double.png"), {.at = Vec2{126, 26}});
    _targetMarks = addChild(Node::create());
    _targetMarks->addChild(NineSlice::create("#shooting_cell_light_box.png", {317, 117}));
    _targetMarks->addChild(Sprite::create("#shooting_target.png"), Vec2{-128, 30});
    _beatMarks = addChild(Node::create());
    _beatMarks->addChild(createBlock(Colors::Black.withAlpha(102), CellSize));
    _beatMarks->addChild(Sprite::create("#shooting_cell_beat.png"), Vec2{-104, 28});
}

void ShootingLvInfoCell::SetVM(const ShootingLevelData& level) {
    _content->removeAllChildren();
    _content->addChild(Sprite::create(fmt::format("#head_{}.png", level.EnemyId())),
                       {.at = Vec2{-104, 0}, .scale = 0.6f});
    if (const auto prize = ShootingPrizeFactory::CreateLevelPrize(level.Reward())) _content->addChild(prize);
    _double->setVisible(level.IsDouble());
    _ShowState(level);
    keep(level.state.bind([this, &level](auto) { _ShowState(level); }));
}

void ShootingLvInfoCell::_ShowState(const ShootingLevelData& level) {
    _targetMarks->setVisible(level.State() == ShootingLevelData::LevelState::Target);
    _beatMarks->setVisible(level.IsBeat());
}

ShootingLvInfoList::ShootingLvInfoList() {
    addChild(createBlock(Color(1, 1, 139).withAlpha(102), ListSize));
    const auto title = addChild(NineSlice::create("#shooting_title_bg.png", {302, 43}), TitlePlace);
    const TextStyle style{20, Colors::White, 1, Color(28, 84, 195)};
    title->addChild(label("敌人", style, 90), title->size().center() - Vec2{105, 0});
    title->addChild(label("胜利奖励", style, 170), title->size().center() + Vec2{65, 0});
    _cells = addChild(Node::create());
    ReLoad();
}

void ShootingLvInfoList::ReLoad() {
    _cells->removeAllChildren();
    const auto& levels = G_ShootingVM().Game().LevelArray();
    // If there are more levels than the list has room for, they move closer together.
    const float pitch = std::min(CellPitch, (FirstCell - LastCell) / std::max<size_t>(1, levels.size() - 1));
    Vec2 place{0, FirstCell};
    for (const auto& level : levels) {
        _cells->addChild(ShootingLvInfoCell::Create(), place)->SetVM(*level);
        place.y -= pitch;
    }
}
