#include "app/layer/season/SeasonBuyGoldPopup.h"

#include "app/layer/SceneOrder.h"
#include "app/layer/season/SeasonModule.h"
#include "engine/Director.h"
#include "engine/Scene.h"
#include "game/Enums.h"

SeasonBuyGoldPopup::SeasonBuyGoldPopup() {
    addGoods({"SeasonTicket", "SeasonTicketHelp", Colors::Black},
             {ItemType::GEM, GetSeasonInstance().pass().price, [] { GetSeasonInstance().buyTicket(); }});
}

void SeasonBuyGoldPopup::popup() {
    setZ(SceneOrder::Dialog);
    Director::runningScene()->addChild(shared_from_this());
}
