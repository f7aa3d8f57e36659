#include "app/dialog/DisconnectDialog.h"
#include "app/dialog/ExitGameDialog.h"
#include "app/dialog/MaintainDialog.h"
#include "app/dialog/PublicDialog.h"
#include "app/layer/LoadingSign.h"
#include "app/layer/Toast.h"
#include "app/manager/DialogManager.h"
#include "engine/Clock.h"
#include "game/debug/screens/Rows.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"

namespace DebugScreens {

namespace {
std::string repeated(std::string_view text, int times) {
    std::string all;
    while (times-- > 0) all += text;
    return all;
}
std::string longNotice() { return repeated("The servers are closed while we put in the new season. ", 8); }

void ask(const LocalText& text) {
    const auto dialog = Dialog::Create("LoginFailed", text);
    dialog->AddBackButton();
    dialog->AddAgreeButton();
    dialog->AddClose();
    Popup::Enqueue(dialog);
}

void openMaintenance() {
    const int64_t inTwoDays = (Clock::nowSeconds() + 190'000) * 1000;
    DialogManager::openDialog<MaintainDialog>({repeated(chineseNotice() + "@@\n", 2), inTwoDays});
}

constexpr Row NoticeRows[] = {
    {"notice_lost", [] { DialogManager::openDialog<DisconnectDialog>({.type = DisconnectType::reLoginFailed}); }},
    {"notice_exit", [] { DialogManager::openDialog<ExitGameDialog>(); }},
    {"notice_microphone", [] { DialogManager::openDialog<PublicDialog>({.type = PublicDialogType::micAccredit}); },
     OlderLobby},
    {"notice_frozen",
     [] { DialogManager::openDialog<PublicDialog>({.type = PublicDialogType::sealup, .content = longNotice()}); },
     Developers},
    {"notice_closed", openMaintenance},
    {"notice_question", [] { ask("ExitGameTips"); }},
    {"notice_long_question", [] { ask(ReadyText(longNotice())); }},
    {"notice_toast", [] { Toast::show(ReadyText(chineseNotice())); }},
    {"notice_busy", [] { LoadingSign::show(nullptr, true); }},
};
} // namespace

std::string chineseNotice() { return repeated("亲爱的玩家，服务器正在停机维护，给您带来不便，敬请谅解。", 7); }

std::span<const Row> noticeRows() { return NoticeRows; }

} // namespace DebugScreens
