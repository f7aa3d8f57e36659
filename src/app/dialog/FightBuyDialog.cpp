#include "app/dialog/FightBuyDialog.h"

#include "app/events/ShopEvents.h"
#include "app/i18n/i18n.h"
#include "app/layer/Toast.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/prepare/PrepareMessages.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Plate.h"
#include "varogame/UIBMLabel.h"

constexpr FightBuyDialog::Pack FightBuyDialog::Packs[] = {{10001, 60, 6}, {10002, 330, 30}, {10003, 1090, 98}};

FightBuyDialog::FightBuyDialog() {
    constexpr Size Frame{632, 345};
    constexpr float Spacing = 194;
    addChild(ButtonFactory::shade(), Director::center());
    const auto panel = addChild(Node::create(), Director::center());
    panel->addChild(Sprite::create("#fight_buy_bg.png"));
    panel->addChild(Sprite::create("#fight_buy_q.png"), Vec2{-Frame.width / 2 - 60, -30});
    panel->addChild(Sprite::create(i18n::getSpriteName("#fight_buy_tip1.png")), Vec2{-Frame.width / 2 - 30, 150});
    const auto close = panel->addChild(ButtonFactory::pictureButton("#main_close.png", [this] { _OnClickClose(); }),
                                       {.at = Vec2{Frame.width / 2 - 8, Frame.height / 2 - 8}, .name = "close"});
    float x = -Spacing;
    for (const Pack& pack : Packs) {
        panel->addChild(CreatePack(pack), Vec2{x, 35});
        x += Spacing;
    }
    listen<BUY_GEMS_SUCESS>(this, &FightBuyDialog::_OnBuySucess);
    onBackKey(*this, [this] { _OnClickClose(); });
}

std::shared_ptr<Node> FightBuyDialog::CreatePack(const Pack& pack) {
    const auto cell = Node::create();
    cell->addChild(plate({182, 200}, {16, 30, 92, 150}));
    cell->addChild(Sprite::create(fmt::format("#shop_item_{}.png", pack.id)), Vec2{0, -14});
    cell->addChild(UIBMLabel::Create({.text = pack.gems, .font = NumberFont, .size = 34, .color = {0, 255, 255}}),
                   Vec2{0, 76});
    const LocalText price("{1} 元", {pack.price});
    cell->addChild(
        ButtonFactory::createNormalYellowLabelButton({182, 68}, price, [this, id = pack.id] { _OnClickBuy(id); }),
        {.at = Vec2{0, -146}, .name = fmt::format("pack_{}", pack.id)});
    return cell;
}

// This client can't take money, but it is told of payments that were made elsewhere.
void FightBuyDialog::_OnClickBuy(int /*id*/) { Toast::show("notopen"); }

void FightBuyDialog::_OnBuySucess() {
    SendCG_RESPAWN();
    _OnClickClose();
}

void FightBuyDialog::_OnClickClose() {
    if (const auto onClose = _onClose) onClose();
    removeFromParent();
}
