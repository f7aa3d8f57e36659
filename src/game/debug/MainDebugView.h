// The developers' panel over the lobby, a part of MainView. It leads a team into a battle of pairs, logs the server's
// answers, and writes some of them into files of the writable folder. Its operations are in LobbyOperations.cpp.
#pragma once

#include <map>
#include <vector>

#include "app/messages_cn/MatchRecords.h"
#include "app/messages_cn/items/ItemsMessages.h"
#include "app/messages_cn/login/LoginMessages.h"
#include "game/debug/DebugPanel.h"
#include "game/debug/LuckTest.h"

class GameModule;
struct GC_ACCEPT_FRIEND_INFO;
struct GC_CHANGE_MATCH_MODLE;
struct GC_LEAVE_TEAM_STATE;
struct GC_MATCH_READY_STATE;
struct GC_SET_USER_HERO;

class MainDebugView : public DebugPanel {
public:
    static std::shared_ptr<MainDebugView> Create() { return std::make_shared<MainDebugView>(); }

    MainDebugView();

    void OnEnterContext(const ViewArgs& args) override;
    void OnExitContext() override;

    // Adds buttons for the most common operations. Opening the panel doesn't add them.
    void _AddMenu();

    // --- For the operations.

    // Empty until the server has sent it.
    const std::optional<std::vector<record::Mail>>& MailList() const { return _mailList; }
    LuckTest& Luck() { return _luck; }
    // From now on everybody who is in the hub gets a button that invites.
    void OfferInvitations();
    void _OnClickGameStart();

private:
    void _SwitchSystems(bool isOn);
    void _ListenToTeam();
    void _ListenToAnswers();
    // Logs the line, and the whole message.
    template <class Message>
    void _Tell(std::string_view line);
    // Writes the message into a file of that name.
    template <class Message>
    void _Dump(std::string_view name);

    void _OnReceiveAddToScene(const GC_ADD_PLAYER_SCENE& message);
    void _OnReceiveLeaveScene(const GC_PLAYER_LEAVE_SCENE& message);
    void _OnReceiveInTeam(const GC_ACCEPT_FRIEND_INFO& message);
    void _OnReceiveLeaveTeam(const GC_LEAVE_TEAM_STATE& message);
    void _OnReceiveChangeGameType(const GC_CHANGE_MATCH_MODLE& message);
    void _OnReceiveReady(const GC_MATCH_READY_STATE& message) const;
    void _UpdateInviteList();
    // Counted from 1; 0 for a player outside the team.
    int _IndexOfTeammate(int64_t userId) const;

    GameModule* _game = nullptr; // whose systems run for this panel
    std::map<int64_t, record::PlayerSceneInfo> _array;
    std::vector<record::PartnerInfo> _teammate;
    std::vector<Weak<Node>> _inviteList;
    Weak<Node> _startButton;
    Connection _arrivals;
    std::optional<std::vector<record::Mail>> _mailList;
    LuckTest _luck;
};
