#include "app/layer/season/SeasonBuyGoldPopup.h"

#include "app/layer/season/SeasonModule.h"
#include "app/manager/DialogManager.h"
#include "game/Enums.h"

SeasonBuyGoldPopup::SeasonBuyGoldPopup() {
    addGoods({"SeasonTicket", "SeasonTicketHelp", Colors::Black},
             {ItemType::GEM, GetSeasonInstance().pass().price, [] { GetSeasonInstance().buyTicket(); }});
}

void SeasonBuyGoldPopup::popup() { DialogManager::showDialog(shared_from_this()); }
