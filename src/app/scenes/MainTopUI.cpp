#include "app/scenes/MainTopUI.h"

#include "app/events/LobbyEvents.h"
#include "app/events/PlayerEvents.h"
#include "app/i18n/i18n.h"
#include "app/manager/EventManager.h"
#include "app/ui/Tips.h"
#include "app/utility/Sound.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "engine/Sprite.h"
#include "game/ui/main/CCYBar.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UINumbericalLabel.h"

namespace classic {
namespace {
constexpr float NumberRoom = 116;

// Plays a sound if the amount has risen.
void follow(UINumbericalLabel& number, int64_t amount) {
    if (number.getNumber() < amount) playEffect(localSound("effect_add_coins"));
    number.setNumber(amount);
}
} // namespace

struct MainTopUI::Purse {
    std::string_view icon;
    std::string_view explanation;
    float boardX, iconX, numberX, tipX; // from the right end
    int64_t amount;
};

MainTopUI::MainTopUI() {
    const Size screen = Director::size();
    _own = addChild(Node::create(), Vec2{screen.width, screen.height - 37});
    const auto gold =
        addPurse({"#main_gold.png",
                  "<div fontcolor=#cf9515>金币</div>可用于升级武器。\n\n金币可以从宝箱中开出,还可以从战斗内获取。",
                  -320, -404, -252, -327, UserInfo::getUserGold()});
    const auto gems = addPurse({"#main_gem.png",
                                "<div fontcolor=#0c77e1>钻石</div>可用于购买商店内的宝箱、武器、角色或其它物品。\n\n"
                                "钻石可以从宝箱内开出，也可以使用真实货币在商城中购买。",
                                -116, -187, -48, -142, UserInfo::getUserGem()});
    listen<CHANGE_GOLD>(this, [gold] { follow(*gold, UserInfo::getUserGold()); });
    listen<CHANGE_GEM>(this, [gems] { follow(*gems, UserInfo::getUserGem()); });

    _others = addChild(CCYBar::Create());
    _others->ShowType("hide");
    listen<CCY_BAR_TYPE>(this, [this](const CCY_BAR_TYPE& page) { updateTopUILayout(page); });
    listen<TOPBAR_SHOW_LAYOUT>(this,
                               [this](const TOPBAR_SHOW_LAYOUT& layout) { _own->setVisible(layout.LayoutType == 1); });
}

std::shared_ptr<UINumbericalLabel> MainTopUI::addPurse(const Purse& purse) {
    const auto explain = [at = Vec2{Director::size().width + purse.tipX, Director::center().y + 320},
                          text = purse.explanation] {
        showIntroduction(at, i18n::text(text), *Director::runningScene(), -1);
    };
    _own->addChild(ButtonFactory::pictureButton("#main_top_bg.png", explain), Vec2{purse.boardX, 0});
    _own->addChild(Sprite::create(purse.icon), {.at = Vec2{purse.iconX, 0}, .scale = 0.75f});
    const auto number =
        _own->addChild(UINumbericalLabel::create({.font = NumberFont, .size = 26, .number = purse.amount}),
                       {.at = Vec2{purse.numberX, 0}, .anchor = Anchor::Right});
    number->shrinkToWidth(NumberRoom);
    number->setTimes(1, 0.05f);
    number->enabelScaleAction(1.4f, 0.1f);
    return number;
}

void MainTopUI::updateTopUILayout(const CCY_BAR_TYPE& page) {
    const bool isOwn = page.type == "main" || page.type == "layer";
    _own->setVisible(isOwn);
    _others->ShowType(isOwn ? "hide" : page.type);
}

} // namespace classic
