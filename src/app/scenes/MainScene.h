// The first generation's lobby: a stack of pages whose root is `classic::MainLayer`. `./play classic` ends the login in
// it. While it runs, `Globe::get<classic::MainScene>()` is not null.
//
// Its stack is `G_ViewManager`'s, so a page may use either. Screens of the view tree open above the stack with
// `ViewRoute::current().GoTo(key)`, as in the hub.
#pragma once

#include <deque>
#include <memory>
#include <string_view>

#include "app/dialog/SignInBoard.h"
#include "app/scenes/BaseScene.h"
#include "app/scenes/LobbyTeam.h"

class StackView;
class ViewRoute;
struct GC_PERDAY_EVENT;
struct GC_ROOKIE_EVENT;
struct GC_SWITCH_TO_BATTLE_GROUND;
struct GET_NEW_SKIN;

namespace classic {

class MatchingBanner;

// Sent on the queue "popup", it opens a dialog over the lobby as soon as those before it are closed.
struct ShowPopup {
    static constexpr const char* Queue = "popup";
    std::string key;        // "NoviceSignDialog", "SignDialog", "FirstPayDialog" or "PromotionWinter"
    SignInBoard::Data data; // for the first two
};

class MainScene : public BaseScene {
public:
    // Takes over the lobby's global slots at once, so create it only to replace the running scene with it.
    static std::shared_ptr<MainScene> Create();
    // Leaves the hub for this lobby.
    static void Open();
    // Makes the next lobby ask for the match that the player may be in, as the first lobby after a login does.
    static void AskForMatch();

    MainScene();

    // --- The stack of pages. The root never leaves it.
    void pushLayer(std::shared_ptr<StackView> layer);
    void popLayer();
    void replaceLayer(std::shared_ptr<StackView> layer);
    void popToRootLayer();
    StackView* topLayer() const;
    // By the name of the page's class; null when there is none.
    StackView* getLayer(std::string_view name) const;
    bool isExistenceLayer(std::string_view name) const { return getLayer(name) != nullptr; }

    // Presents a new hero above everything else.
    void showGetRoleLayer(int roleId, bool isWear);

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;

private:
    void _Build();

    void _ListenForSignIns();
    void receiveRookieEvent(const GC_ROOKIE_EVENT& message);
    void receivePerdayEvent(const GC_PERDAY_EVENT& message);
    void onFMessage_showPopup(const ShowPopup& popup);
    void _OpenPopup();
    void _OpenPopupAfterReward();
    void _ShowResults();
    void removeDialogCallBack(const std::string& dialogName);

    static void askForLobby();
    void _ListenForMatches();
    void showFindingGame();
    void stopFindingGame();
    void findingGameTimeout();
    void receiveSwitchToBattle(const GC_SWITCH_TO_BATTLE_GROUND& match);

    void _ListenForReplies();
    void receiveGetNewSkin(const GET_NEW_SKIN& event);
    void _OpenMail();

    std::shared_ptr<ViewRoute> _route;
    LobbyTeam _team;
    std::deque<ShowPopup> _popupMsgs; // the first one is being shown
    Weak<MatchingBanner> _match_bg;
    bool _isStartGame = false;
    bool _isWelcomed = false; // the server knows that the player is here
};

} // namespace classic
