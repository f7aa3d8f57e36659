#include "app/dialog/SeasonSaleDialog.h"

#include "app/layer/season/SeasonBuyGoldPopup.h"
#include "app/layer/season/SeasonMainLayer.h"
#include "app/layer/season/SeasonModule.h"
#include "app/manager/DialogManager.h"
#include "app/utility/GameMarks.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "engine/ui/Arrange.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"

SeasonSaleDialog::SeasonSaleDialog() : _hasTicket(GetSeasonInstance().hasTicket()) {
    setSize(Director::size());
    addChild(ButtonFactory::shade(0.8f), Director::center());
    addChild(cover(Sprite::create("bg_season_sale.png"), size()), Director::center());
    const auto close = ButtonFactory::pictureButton("#main_close.png", [this] { onClickClose(); });
    addChild(close, pinTo(Director::safeArea(), Anchor::TopRight, {24, 24}, "close"));
    const auto season = ButtonFactory::pictureButton("#btn_season_sale.png", [this] { onClickSeason(); });
    addChild(season, pinTo(Director::safeArea(), Anchor::Bottom, {0, 36}, "season"));
    addHero();
    onBackKey(*this, [this] { onClickClose(); });
    if (_hasTicket) GameInfo::closeSeasonSale();
}

void SeasonSaleDialog::addHero() {
    const auto hero = addChild(Skeleton::createUnshared("spine/player/100013"),
                               {.at = Director::center() + Vec2{-60, -160}, .scale = 2.6f});
    hero->setSkin("normal");
    hero->setToSetupPose();
    hero->play("season_dance_9018", true);
}

void SeasonSaleDialog::onClickClose() { DialogManager::closeDialog(this); }

void SeasonSaleDialog::onClickSeason() {
    constexpr int AdvertisedLevel = 19;
    const auto season = std::make_shared<SeasonMainLayer>();
    season->setContentOffsetByLevel(AdvertisedLevel);
    G_ViewManager::Push(season);
    if (!_hasTicket) std::make_shared<SeasonBuyGoldPopup>()->popup();
    DialogManager::closeAllDialog();
}
