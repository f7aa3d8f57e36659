// The first generation's dialogs about the player's account, friends and gifts.
#include "app/dialog/BetaRewardDialog.h"
#include "app/dialog/BoundDialog.h"
#include "app/dialog/DeleteFriendDialog.h"
#include "app/dialog/GetRewardDialog.h"
#include "app/dialog/GuideDialog.h"
#include "app/dialog/InviteDialog.h"
#include "app/dialog/NameDialog.h"
#include "app/dialog/NoviceSignDialog.h"
#include "app/dialog/SignDialog.h"
#include "app/dialog/SignatureDialog.h"
#include "app/dialog/SystemNoticeDialog.h"
#include "app/dialog/WeaponTrialDialog.h"
#include "app/i18n/i18n.h"
#include "app/layer/profile/SeasonAllResultLayer.h"
#include "app/layer/result/main/MainResultManager.h"
#include "app/manager/DialogManager.h"
#include "app/manager/NetworkManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/playerinfo/PlayerinfoMessages.h"
#include "app/scenes/KestDebugCode.h"
#include "app/scenes/LoginScene.h"
#include "app/utility/GameInfo.h"
#include "app/utility/UserInfo.h"
#include "game/Enums.h"
#include "game/debug/screens/Rows.h"

namespace DebugScreens {

namespace {
void openRename() {
    GameInfo::setChangeNameMoney(Largest);
    DialogManager::openDialog<NameDialog>();
}

void openRegistration() {
    DialogManager::openDialog<NameDialog>({NameDialogType::registration, {LongName, ChineseName}})
        ->addInvitationInput();
}

void openBinding(BoundDialogType type) {
    UserInfo::setTempBoundState(4);
    DialogManager::openDialog<BoundDialog>({.type = type, .content = chineseNotice()});
}

void openNews() {
    GC_SYSTEM_ANNOUNCE notice{.announceId = 7};
    for (int i = 0; i < 5; ++i) notice.contents.push_back(chineseNotice());
    EventManager::dispatchEvent(notice);
    DialogManager::openDialog<SystemNoticeDialog>();
}

void openRewards() {
    using namespace ItemType;
    DialogManager::openDialog<GetRewardDialog>(
        {.title = "Tips",
         .rewards = {{GEM, 999'999}, {GOLD, 999'999}, {SKIN, 1, 100003}, {ACTIVITY, 999}, {FUNGIBLE, 99'999}}});
}

// Every state occurs, with counts and with names.
SignInBoard::Data signInDays(int lastItem) {
    SignInBoard::Data data;
    for (int day = 1; day <= SignInBoard::DayCount; ++day) {
        const int count = day % 2 ? 9999 : 1;
        data.items.push_back({day < 3    ? 2
                              : day == 3 ? 4
                              : day == 4 ? 3
                                         : 1,
                              {{.id = day == 2 ? 10002 : 2, .count = count}}});
    }
    data.items.back().items.front().id = lastItem;
    return data;
}

void openNewHero() {
    MainResultManager::getInstance().addRoleSkin(100007);
    MainResultManager::getInstance().checkResult();
}

constexpr Row GiftRows[] = {
    {"rename", openRename, OlderLobby},
    {"registration", openRegistration, Developers},
    {"signature", [] { DialogManager::openDialog<SignatureDialog>(); }},
    {"news", openNews, Developers},
    {"weapon_trial",
     [] { DialogManager::openDialog<WeaponTrialDialog>({i18n::text("trial_again_tips", {ReadyText(LongName)})}); }},
    {"season_result",
     [] {
         if (KestDebugCode::setSeasonOverData()) SeasonAllResultLayer::popup(*NetworkManager::getSeasonOverData());
     },
     Developers},
    {"privacy", &LoginScene::privacyCallback2, Developers},
    {"bind_after_login", [] { openBinding(BoundDialogType::loginBound); }, Developers},
    {"bind_either", [] { openBinding(BoundDialogType::wxAndqqBound); }, Developers},
    {"invited",
     [] {
         DialogManager::openDialog<InviteDialog>({{"InvitesYouToPlay", {ReadyText(LongName)}}, Largest});
     },
     OlderLobby},
    {"delete_friend", [] { DialogManager::openDialog<DeleteFriendDialog>(); }, Developers},
    {"beta_reward", [] { DialogManager::openDialog<BetaRewardDialog>(); }, Developers},
    {"rewards_row", openRewards, Developers},
    {"new_hero", openNewHero, Developers},
    {"help_pictures", [] { DialogManager::openDialog<classic::GuideDialog>(); }, Developers},
    {"sign_novice", [] { DialogManager::openDialog<NoviceSignDialog>(signInDays(100003)); }, OlderLobby},
    {"sign_week", [] { DialogManager::openDialog<SignDialog>(signInDays(2)); }, OlderLobby},
};
} // namespace

std::span<const Row> giftRows() { return GiftRows; }

} // namespace DebugScreens
