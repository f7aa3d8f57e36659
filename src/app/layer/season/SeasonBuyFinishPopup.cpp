#include "app/layer/season/SeasonBuyFinishPopup.h"

SeasonBuyFinishPopup::SeasonBuyFinishPopup(DialogData data) : BaseDialog(std::move(data)) {
    setTitle("SeasonTicketOwned");
    setContent("SeasonTicketHelp");
    setCloseBtn();
    setSureBtn();
}
