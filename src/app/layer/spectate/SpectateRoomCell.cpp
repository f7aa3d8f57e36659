#include "app/layer/spectate/SpectateRoomCell.h"

#include "app/layer/weapon/view/WeaponLook.h"
#include "app/model/CupNode.h"
#include "engine/Actions.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/ButtonFactory.h"

namespace classic {
namespace {

constexpr TextStyle Note{18, Palette::Silver, 1};
constexpr float NameWidth = 232, CupsRoom = 158;

// Twinkles for ever, and turns half a turn there and back.
void twinkle(Node& star, float start, float scale) {
    using namespace Actions;
    star.setScale(0);
    const Action beat = sequence({delay(0.2F), scaleTo(0.45F, scale), scaleTo(0.45F, 0), delay(0.2F)});
    star.runAction(sequence({delay(start), forever(beat)}));
    star.runAction(sequence({delay(start), forever(sequence({rotateBy(0.4F, 180), rotateBy(0.4F, 180)}))}));
}

} // namespace

SpectateRoomCell::SpectateRoomCell() {
    setSize(CellSize);
    addChild(Sprite::create("#spectate_card.png"), CellSize.center());
    _type = addChild(label({}, Note), {.at = Vec2{22, 358}, .anchor = Anchor::Left});
    _info = addChild(label({}, Note.in(Palette::Lime)), {.at = Vec2{239, 358}, .anchor = Anchor::Right});

    addChild(Sprite::create("#role_bottom.png"), {.at = Vec2{130, 192}, .scale = 0.8F});
    _weapon = addChild(Sprite::create(), {.at = Vec2{130, 244}, .scale = 0.6F});
    _weapon->setFlippedX(true);
    addStars();

    addChild(Sprite::create("#spectate_eye.png"), Vec2{172, 320});
    _watching = addChild(label({}, Note), {.at = Vec2{192, 320}, .anchor = Anchor::Left});

    _head = addChild(G_PhotoCache::CreateHead(), Vec2{47, 110});
    _name = addChild(label({}, {20}), Vec2{130, 152});
    _friendTag = addChild(label("(好友)", Note.in(Palette::Lime), 120), {.at = Vec2{22, 320}, .anchor = Anchor::Left});
    _cups = addChild(CupNodeManager::getCupNodeByNum({}), Vec2{88, 108});
    addChild(ButtonFactory::createNormalRedLabelButton(
                 {169, 72}, "观 战",
                 [this] {
                     if (_data) _data->SendComeIn();
                 },
                 24),
             {.at = Vec2{130, 44}, .name = "watch"});
}

void SpectateRoomCell::addStars() {
    struct Star {
        Vec2 at;
        float scale;
    };
    constexpr Star Stars[] = {{{62, 282}, 0.3F}, {{196, 270}, 0.6F}, {{92, 210}, 0.4F}, {{170, 222}, 0.5F}};
    float start = 0;
    for (const Star& star : Stars)
        twinkle(*addChild(Sprite::create("#main_star.png"), star.at), start += 0.3F, star.scale);
}

void SpectateRoomCell::SetData(const SpectateRoomData& roomData) {
    _data = roomData;
    _type->setStringByKey(roomData.Type());
    _type->shrinkToWidth(135);
    _info->setStringByKey(roomData.Info());
    _info->shrinkToWidth(80);
    _weapon->setPicture(WeaponPicture(roomData.Weapon()));
    _watching->setMyString(roomData.Watch());
    _watching->shrinkToWidth(56);
    _head->SetUrl(roomData.Head());
    _name->setMyString(roomData.Name());
    _name->shrinkToWidth(NameWidth);
    _friendTag->setVisible(roomData.IsFriend());
    _cups->setCupNum(roomData.Cups());
    _cups->setScale(std::min(1.f, CupsRoom / _cups->children().back()->boundingBox().right()));
}

} // namespace classic
