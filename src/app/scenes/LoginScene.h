// The login layer, which the loading scene puts on top of itself while it connects. LoginScene.cpp has the buttons,
// the privacy consent and the automatic login; LoginSceneEntry.cpp the server's answers and the way into the game.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/layer/BaseLayer.h"
#include "host/ShareSdk.h"

class CheckBox;
class Dialog;
class HeartBeatSystem;
class UIButton;
struct GC_ACCEPT_FRIEND_INFO;
struct GC_ACCOUNT_ERR;
struct GC_ADD_PLAYER_SCENE;
struct GC_FRIEND_LIST;
struct GC_GET_FIRSTBLOOD_INFO;
struct GC_GET_FIRSTEXCHANGE_INFO;
struct GC_GIVEUP_LAST_RAIDS;
struct GC_ITEM_TABLE;
struct GC_RANK_REWARD;
struct GC_REGISTER_ERR;
struct GC_REQUEST_LOGIN;
struct GC_SDKLOGIN_FAIL;
struct GC_SET_USER_DEVICEID;
struct GC_SHOPPING_ITEMS;
struct GC_SWITCH_TO_BATTLE_GROUND;
struct GC_WEAPON_TABLE;
struct JV_SNED_LOGIN_MESSAGE;

class LoginScene : public BaseLayer {
public:
    static std::shared_ptr<LoginScene> create();
    // For a player whose session the server has dropped: restarts and logs in the same way as last time, which leads
    // back into the village, or into the match if it still runs.
    static void logInAgain();
    LoginScene();
    ~LoginScene() override;

    // --- Steps that the present login doesn't use.

    // Signs in with Google and logs in again; as a visitor if the player declines.
    void receiveNeedGoogleLogin();
    // A solo battle against computer players.
    static void NewPlayerMatch();
    // Asks about an unfinished run instead of giving it up.
    void _PopUpContinue(int raidsId, int level);
    static void receiveItemTable(const GC_ITEM_TABLE& message);
    static void receiveWeaponTable(const GC_WEAPON_TABLE& message);
    static void receiveShopingItems(const GC_SHOPPING_ITEMS& message);
    static void receiveRankRewardData(const GC_RANK_REWARD& message);
    // The privacy policy as a dialog of the first generation.
    static void privacyCallback2();

protected:
    void onEnterTransitionFinish() override;
    void onExit() override;
    void update(float dt) override;

private:
    enum class Step {
        Choosing,  // the buttons work
        Requested, // a login or registration request is out
        Gathering, // logged in; the follow-up requests are out
        Routing,   // the matching state is asked for
        GivingUp,  // an unfinished run is being given up
        Settling,  // its settlement is on the screen
        Finished,  // the scene is being replaced, or a dialog leads to a restart
    };

    // The answers that the lobby can't do without.
    struct Readiness {
        bool isTeam = false;
        bool isEquipArray = false;
        bool isPlayerAdded = false;
        bool isFriendsListInfo = false;
        bool isFirstPaySix = false;
        bool isFirstPayOne = false;

        bool all() const {
            return isTeam && isEquipArray && isPlayerAdded && isFriendsListInfo && isFirstPaySix && isFirstPayOne;
        }
    };

    void _AddBackground();
    void initBtn();
    static std::shared_ptr<UIButton> getPhoneLoginButton(std::function<void()> callback);
    void addPrivacyPolicy();
    void _OnCheckShowPrivacy();
    void _OnClickAgree(Dialog& dialog);
    void _OnClickIgnore(Dialog& dialog);
    static void _OnClickPPUrl();
    static void _OnClickSPUrl();
    static void _TrackExitGameTime();

    void showLoginBtn();
    void _ShowButtons();
    void _HideButtons();
    void _WhenLinked(std::function<void()> start);
    void _AutoLogin();
    void _LogInAgain();
    bool _CheckConsent() const;
    void _Authorize(umSharePlatform platform);
    void _QuickLogin();
    void _OnClickStart();
    void _OnClickOAuthLogin();
    void _OnClickPhoneLogin();
    void _OnReceiveJVSendLoginMessage(const JV_SNED_LOGIN_MESSAGE& event);

    void _ListenToServer();
    void _BackToButtons();
    void _LimitWait(float dt);
    void _Halt();
    void _OnReconnected();
    void receiveNeedRegister();
    void _OnReceiveError(const GC_REGISTER_ERR& reply);
    void receiveNeedBound();
    void receiveSdkLoginFail(const GC_SDKLOGIN_FAIL& reply);
    void receiveAccountError(const GC_ACCOUNT_ERR& reply);

    void receiveLogin(const GC_REQUEST_LOGIN& reply);
    void _SendFollowUps();
    void _GetEquipArrayFinish() { _ready.isEquipArray = true; }
    void _OnReceiveInTeam(const GC_ACCEPT_FRIEND_INFO& team);
    void _OnReceiveAddToScene(const GC_ADD_PLAYER_SCENE& players);
    void _OnReceivefirstExchangeInfo(const GC_GET_FIRSTEXCHANGE_INFO& offer);
    void _OnReceivefirstbloodInfo(const GC_GET_FIRSTBLOOD_INFO& offer);
    void _OnReceiveFriendsListInfo(const GC_FRIEND_LIST& reply);
    static void CheckIOSDeviceId();
    static void _OnReceiveSetUserDeviceId(const GC_SET_USER_DEVICEID& reply);

    void _AskMatchingState();
    void _CheckGameState();
    void _OnReceiveBattle(const GC_SWITCH_TO_BATTLE_GROUND& match);
    void _OnReceiveNoBattle();
    void _OnNormalNoBattle();
    void _OnReceiveGiveUp(const GC_GIVEUP_LAST_RAIDS& reply);
    void _GoToMainScene();

    std::shared_ptr<UIButton> _btn_yk;
    std::shared_ptr<UIButton> _btn_wx;
    std::shared_ptr<UIButton> _btn_phone;
    std::shared_ptr<CheckBox> _checkBox;
    std::unique_ptr<HeartBeatSystem> _heartSystem;

    Step _step = Step::Choosing;
    Step _lastStep = Step::Choosing; // of the frame before
    float _waited = 0;               // seconds in this step
    bool _isBindSent = false;
    Readiness _ready;
    int _levelId = 0; // of an unfinished dungeon run; 0 or less: none
    int _raidsId = 0;
    std::string _newGuide;
};
