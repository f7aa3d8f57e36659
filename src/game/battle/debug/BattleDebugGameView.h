// The developers' panel over a running battle. It plays steps of the match as the server would, sends a few test
// messages, and shows how much is drawn. BattleGameView has it while DEBUG isn't 0.
//
// Its operations are the files beside it. To give one a button, add a row to `Buttons`.
#pragma once

#include "engine/Geometry.h"
#include "game/battle/BattleBrawlerManager.h"
#include "game/debug/DebugPanel.h"

class BattleDebugMiniMap;
class BattleTeamModule;
class UIBMLabel;
struct GC_GET_USER_PACKAGE;

class BattleDebugGameView : public DebugPanel {
public:
    static std::shared_ptr<BattleDebugGameView> Create() { return std::make_shared<BattleDebugGameView>(); }

    BattleDebugGameView();

    void OnEnterContext(const ViewArgs& args) override;

    // --- For the operations.

    // The local player's id, or one that follows it: in a match of test players those are the others.
    static int64_t UserId(int offset = 0);
    // The player's record, or a log line when there is none.
    BattleBrawlerManager::Player* Data(int offset = 0) const;
    // The player's figure, or a log line while none is shown.
    BattleBrawlerPrefab* Brawler(int offset = 0) const;
    BattleBrawlerManager& Brawlers() const { return *_brawlerM; }
    BattleTeamModule& Team() const { return *_teamM; }
    // The numbers of the next equipment sync and of the next rescue request.
    int NextSyn() { return ++_synCount; }
    int NextSalvage() { return ++_salvageState; }
    void ToggleHide();
    void ReportAreas();

private:
    // Writes every such message into the log.
    template <class Message>
    void _Tell();
    void _AddRate();
    void _OnUpdate(float dt) override;
    void _OnReceivePackageList(const GC_GET_USER_PACKAGE& message);

    BattleBrawlerManager* _brawlerM = nullptr;
    BattleTeamModule* _teamM = nullptr;
    int _synCount = 1;
    int _salvageState = 0;
    Weak<Node> _menu;
    std::vector<Weak<UIBMLabel>> _rateLabels;
    Weak<BattleDebugMiniMap> _miniMap;
};
