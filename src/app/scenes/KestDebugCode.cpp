#include "app/scenes/KestDebugCode.h"

#include "Settings.h"
#include "app/layer/weapon/WeaponModule.h"
#include "app/manager/EventManager.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "app/messages_cn/shop/ShopMessages.h"
#include "app/utility/GameInfo.h"
#include "config.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Pictures.h"
#include "game/debug/BarePage.h"
#include "game/debug/DebugScreens.h"
#include "game/debug/KestDebug.h"
#include "game/ui/main/StackView.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/ButtonFactory.h"

namespace KestDebugCode {

namespace {

constexpr Size PlayButton{200, 75};

void loadAllTextures() {
    for (const char* sheet : {"buff_icon", "ui_honor", "ui_main", "ui_public", "ui_weapon", "ui_weapon_effect",
                              "ui_skins", "ui_shop", "ui_photos", "ui_item", "ui_game", "ui_fight", "ui_fightInfo"})
        Pictures::loadSheet(fmt::format("plist/{}", sheet));
    for (const int weapons : {1, 2, 3, 4, 5, 6, 20})
        Pictures::loadSheet(fmt::format("spine/mainPlayer/weapon_spine_main_{}", weapons));
}

void login() {
    const Settings& settings = Settings::current();
    if (settings.testDeviceId.empty() || settings.testBoundId.empty())
        return logError("[KestDebugCode] the settings name no test account");
    SendCG_REQUEST_LOGIN({.deviceId = settings.testDeviceId,
                          .boundId = settings.testBoundId,
                          .accessToken = GameInfo::getWXAccess_token(),
                          .channel = "wechat",
                          .platform = "android",
                          .isBound = 0});
}

void addButton(Node& page, const char* text, Vec2 at, std::function<void()> onTap) {
    page.addChild(ButtonFactory::createNormalRedLabelButton(PlayButton, text, std::move(onTap)), at);
}

void openWheel(std::string_view screen) {
    G_ViewManager::Pop(); // the wheel lies below the pages
    DebugScreens::open(screen);
}

// The wheel, and a draw that wins a weapon.
void showLuckyDraw() {
    initUserInfo();
    initWeaponTable();
    Node& page = openBarePage("LuckDrawLayer");
    addButton(page, "open", {Director::center().x, 60}, [] { openWheel("wheel"); });
    addButton(page, "play", Director::center(), [] {
        constexpr int Weapon = 10015;
        GetWeaponModuleInstance().GetNewWeapon(Weapon);
        EventManager::dispatchEvent(GC_LUCKY_OPEN{
            .luckyValue = 10, .giftNum = 2, .items = {{.index = 6, .id = 50058, .count = 1}, {1, Weapon, 1}}});
        openWheel("wheel_prize");
    });
}

constexpr int All = Atlases | Data;

constexpr Entry Entries[] = {
    // --- The season.
    {"showSeasonAllResult", Atlases, "season_result"},
    {"showSeason", All, "season_with_ticket"},
    {"showSeasonTask", All | DebugLevel, "season_tasks"},
    {"showSeasonBuyFinish", All, "season_ticket_bought"},
    {"showSeasonResult", All, "season_level_up"},

    // --- Results and rewards.
    {"showRankUpResult", Atlases, ""},
    {"showLevelUpResultMsg", All, "level_up_weapon"},
    {"showGoldEggResultMsg", Atlases, "egg_won"},
    {"showWeaponUnluck", All, "weapon_won"},
    {"showRewardDialog", Atlases, "reward"},
    {"showTreasureOpen", All, "box_treasure", "Play"},
    {"showGoldEggOpen", All, "egg", "Play"},
    {"ShowGameResult", All, "match_result", "Play"},
    {"showBattleResultLayer", All | DebugLevel, "match_victory"},

    // --- Pages.
    {"showMainScene", All, "classic"},
    {"showWeaponLayer", All, "weapons"},
    {"showSkinLayer", All, "heroes"},
    {"showPersonLayer", All, "profile"},
    {"showPersonLevelHelpLayer", All, "level_help"},
    {"showMail", All, "mail"},
    {"ShowShopLayer", All, "shop_classic"},
    {"showLuckyDraw", Nothing, "", "", showLuckyDraw},
    {"showShareInviteLayer", All, "invite_share"},

    // --- Offers and events.
    {"showPromotionLayer", All, "events"},
    {"showPromotionWinterLayer", Atlases, "winter"},
    {"showFirstLayer", Atlases, "first_top_up"},
    {"showHalloween", All, "halloween_packages"},
    {"showMiao", Atlases, "fortune_cat"},
    {"showSalesPackages", All, "package_buttons"},

    // --- Parts of the lobby.
    {"showLevel", All, "level_badges"},
    {"showHonorLayer", All, "honor_medal"},
    {"HonorButton", All, "honor_button"},
    {"showNewyearEffectLayer", Atlases, "fireworks"},
    {"playSnowEffect", Atlases, "snow"},
    {"showSkydiving", Nothing, "skydiving"},
    {"deepLink", Atlases, "deep_link"},
    {"login", Nothing, "", "", login},

    // --- Parts of the match.
    {"showFightGuide", Atlases, "item_card"},
    {"showJoystick", Atlases, "attack_stick"},
    {"showChat", Atlases, "classic_chat"},
    {"showSpectateFightLayer", All, "buff_bar"},
    {"MapItem", All, "map_item"},
    {"ShowWall", All, "map_obstacles"},
    {"guideGame", Data, "match_guide"},
};

} // namespace

std::span<const Entry> entries() { return Entries; }

void open(const Entry& entry) {
    if (entry.prepares & DebugLevel) DEBUG = 1;
    if (entry.prepares & Atlases) loadAllTextures();
    if (entry.prepares & Data) initAllData();
    if (entry.run) return entry.run();
    if (entry.screen.empty()) return;
    const auto show = [screen = entry.screen] { DebugScreens::open(screen); };
    if (!*entry.button) return show();
    addButton(openBarePage(entry.name), entry.button, Director::center(), show);
}

bool writeTabelToJson(const Json& data, std::string_view jsonName) {
    const std::optional<std::string> text = table2json(data);
    return text && KestDebug::WriteString(std::string(jsonName) + ".json", *text);
}

std::optional<std::string> table2json(const Json& t) { return KestDebug::Table2json(t); }

} // namespace KestDebugCode
