// What a dungeon run shows around the room: room and wave, level and experience, the team, the boss, short
// announcements and the way out. The experience balls fly into it.
#pragma once

#include "game/ui/ViewContext.h"

class BossBar;
class BrawlerData;
class ExpBar;
class GameModule;
class TeamHead;
struct GameCleanTask;
struct LocalText;

class GameInfoView : public ViewContext {
public:
    static constexpr std::string_view LeaveDialog = "LeaveRunDialog";

    GameInfoView() : ViewContext("GameInfoView") {}

    void OnEnterContext(const ViewArgs& args) override;

private:
    void _AddHurtFlash();
    void _AddRoomPlate();
    void _AddLeaveButton();
    void _AskToLeave();
    void _AddHead(BrawlerData& player);
    void _RemoveHead(int64_t userId);
    void _OnRoomBegins();
    void _OnCleanTask(const GameCleanTask& event);
    void _Announce(const LocalText& text, Color color);

    GameModule* _game = nullptr;
    Weak<ExpBar> _exp;
    Weak<BossBar> _boss;
    Weak<Node> _heads;
    Weak<Node> _announcement;
};
