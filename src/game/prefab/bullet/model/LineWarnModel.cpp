#include "game/prefab/bullet/model/LineWarnModel.h"

#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "game/prefab/bullet/model/BulletModel.h"

namespace {
constexpr float PictureSide = 10;
constexpr int FinalOpacity = 127;
} // namespace

void LineWarnModel::OnJoin() { LeaveAfter(Data<element::Warn>().duration); }

void LineWarnModel::Start() {
    BulletOrnament::Start();
    const auto& data = Data<element::Warn>();
    const auto effect = Node::create();
    effect->setName("LineWarn");
    effect->setRotation(RotationOf(BulletRad()));

    const auto bar = effect->addChild(Sprite::create("#pb_rect_white.png"), Vec2{data.w / 2, 0});
    bar->setScale(data.w / PictureSide, data.h / PictureSide);
    bar->setColor(WarnRed);
    bar->setOpacity(0);
    bar->runAction(Actions::fadeTo(static_cast<float>(data.duration) / UpdatesPerSecond, FinalOpacity));
    SetGroundEffect(effect);
}
