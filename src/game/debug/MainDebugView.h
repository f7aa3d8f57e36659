// The developers' panel over the lobby, a part of MainView. It leads a team into a battle of pairs, tells what the
// server answers, and keeps some of that in files of the writable folder. Its operations are in LobbyOperations.cpp.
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

    // The buttons for the commonest operations; entering shows none.
    void _AddMenu();

    // --- For the operations.

    // Nothing until the server has told it.
    const std::optional<std::vector<record::Mail>>& MailList() const { return _mailList; }
    LuckTest& Luck() { return _luck; }
    // From now on everybody who is in the hub gets a button that invites.
    void OfferInvitations();
    void _OnClickGameStart();

private:
    void _SwitchSystems(bool isOn);
    void _ListenToTeam();
    void _ListenToAnswers();
    // Writes the line, and the message whole.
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
    // From 1; 0 when the player is none.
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
