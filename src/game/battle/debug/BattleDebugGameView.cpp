#include "game/battle/debug/BattleDebugGameView.h"

#include "app/messages_cn/MessageJson.h"
#include "app/messages_cn/replicate/ReplicateMessages.h"
#include "app/messages_cn/userPackage/UserPackageMessages.h"
#include "app/utility/UserInfo.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Renderer.h"
#include "game/battle/BattleGameModule.h"
#include "game/battle/debug/BattleDebugMiniMap.h"
#include "game/battle/debug/Operations.h"
#include "game/battle/items/BattleItemModule.h"
#include "game/debug/KestDebug.h"
#include "game/prefab/map/battle/BattleMapPrefab.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr int AboveScreens = 100;
constexpr int RateLines = 3;
} // namespace

BattleDebugGameView::BattleDebugGameView() : DebugPanel("BattleDebugGameView") {
    SetZOrder(AboveScreens);
    using namespace BattleDebug;
    for (const Operations& operations : {matchOperations(), fightOperations(), buffOperations(), itemOperations(),
                                         fieldOperations(), syncOperations()}) {
        _Offer(*this, operations);
    }
}

void BattleDebugGameView::OnEnterContext(const ViewArgs& args) {
    static constexpr Button Buttons[] = {
        {"hide", "ToggleHide"},
        {"击杀数", "ShowCombo"},
        {"资源区", "ReportAreas"},
        {"退出", "_OnClickExit"},
        {"击杀", "_OnClickKillMsg"},
        {"轰炸自己", "BombSelf"},
        {"开始游戏", "_OnClickStartBattle"},
        {"跳伞", "_OnClickJump"},
        {"落地", "_OnClickDown"},
        {"血量变化", "_OnClickChangeHp"},
        {"隐身斗篷", "_OnClickInvisibilitySelf"},
        {"加速靴", "_OnClickShoesAdd"},
    };
    DebugPanel::OnEnterContext(args);
    BattleGameModule* game = BattleGameModule::Current();
    if (!game) return logError("[BattleDebugGameView] there is no match");
    _synCount = 1;
    _salvageState = 0;
    _brawlerM = &game->Brawlers();
    _teamM = &game->Team();
    _menu = _AddButtons(Buttons);
    Listen<GC_GET_USER_PACKAGE>(this, &BattleDebugGameView::_OnReceivePackageList);
    _Tell<GC_CREATE_GRENADE_ZONE>();
    _Tell<GC_REMOVE_GRENADE_ZONE>();
    _Tell<GC_GRENADE_ZONE_TRIGGER>();
    _AddRate();
    ScheduleUpdate();
    _miniMap = Add(BattleDebugMiniMap::Create(), {.at = Vec2{10, Director::center().y - 80}});
}

template <class Message>
void BattleDebugGameView::_Tell() {
    Listen<Message>([this](const Message& message) { Print(MessageJson::toJson(message).dump()); });
}

int64_t BattleDebugGameView::UserId(int offset) { return UserInfo::getUserId() + offset; }

BattleBrawlerManager::Player* BattleDebugGameView::Data(int offset) const {
    BattleBrawlerManager::Player* data = _brawlerM->GetData(UserId(offset));
    if (!data) Print(fmt::format("there is no player {}", UserId(offset)));
    return data;
}

BattleBrawlerPrefab* BattleDebugGameView::Brawler(int offset) const {
    BattleBrawlerPrefab* brawler = _brawlerM->Get(UserId(offset));
    if (!brawler) Print(fmt::format("player {} isn't on the map", UserId(offset)));
    return brawler;
}

// The buttons still take taps, or there would be no way back.
void BattleDebugGameView::ToggleHide() {
    const bool isShown = _menu->opacity() == 0;
    _menu->setOpacity(isShown ? 255 : 0);
    for (const auto& line : _rateLabels) line->setVisible(isShown);
    _miniMap->setVisible(isShown);
}

void BattleDebugGameView::ReportAreas() {
    const BattleGameModule& game = *BattleGameModule::Current();
    std::string areas;
    for (const int area : game.Items().HeighAreaArray())
        areas += fmt::format("{}{}({})", areas.empty() ? "" : ",", area, static_cast<char>('A' + area - 1));
    const BattleMapPrefab* map = game.GetRuningMap();
    const auto& items = game.Items().DebugData();
    Print(fmt::format("高资源区: {}\n 详情: {}", areas, map && items ? map->_DumpTestMap(*items) : ""));
    _miniMap->_AddAllItems();
}

void BattleDebugGameView::_AddRate() {
    _rateLabels.clear();
    const Size screen = Director::size();
    for (int line = 1; line <= RateLines; ++line) {
        _rateLabels.push_back(
            Add(UIBMLabel::Create({.text = line, .anchor = Anchor::Left}),
                {.at = Vec2{screen.width - 160, screen.height - 22 * static_cast<float>(line)}, .scale = 0.7f}));
    }
}

void BattleDebugGameView::_OnUpdate(float dt) {
    const std::string texts[RateLines] = {
        fmt::format("GL verts: {}", Renderer::drawnVertices()),
        fmt::format("GL calls: {}", Renderer::drawCalls()),
        fmt::format("{} / {:.3f}", dt > 0 ? static_cast<int>(1 / dt) : 0, dt),
    };
    for (int line = 0; line < RateLines; ++line) _rateLabels[line]->Set(texts[line]);
}

void BattleDebugGameView::_OnReceivePackageList(const GC_GET_USER_PACKAGE& message) {
    Print("背包列表");
    Files::createFolder("debug");
    KestDebug::WriteTabelToFile(MessageJson::toJson(message), "debug/PackageList");
}
