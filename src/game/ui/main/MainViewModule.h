// The model of the main screen. It lives from the login to the return to the loading scene, across all matches.
#pragma once

#include <functional>
#include <map>
#include <optional>

#include "engine/Json.h"
#include "game/ui/main/module/BarrageFeed.h"
#include "game/ui/main/module/MMainFragmentBox.h"
#include "game/ui/main/module/MainTeam.h"

class Dialog;
struct GC_IDCARD_VALIDATE;
struct GC_REQUEST_LOGIN;

class MainViewModule {
public:
    static MainViewModule& get();

    // After the profile has been filled from the same reply.
    void OnReceiveLogin(const GC_REQUEST_LOGIN& reply);

    // The main view calls these when it is entered, in every frame, and when it is left.
    void OnEnter();
    void OnUpdate(float dt);
    void OnExit();

    // Opens the screen that the player chose at a match's result. Called once, when the player is back in the lobby.
    std::function<void()> errand;
    // The player's level when it was last seen in the hub or, before that, at the login.
    int seenLevel = 0;

    MainTeam& Team() { return _team; }
    BarrageFeed& Barrage() { return _barrage; }
    // The boxes that cups and fragments fill.
    MMainFragmentBox& GoldBox() { return _goldBox; }
    MMainFragmentBox& AgBox() { return _agBox; }

    // Features that open with the player's number of matches: the lucky wheel, and teams with strengthening.
    static constexpr int LuckDrawmatchTimes = 2, TeammatchTimes = 3;
    // True while the feature is still locked. Then it also tells the player so, unless `quiet`.
    bool checkUnlockState(int matchTimes, bool quiet = false) const;

    // By trigger type: whether the sign of that building shows its red tip.
    const std::map<int, bool>& RedStates() const { return _redStates; }
    void SetRedTips(int type, bool light);
    void CloseRedTips(int type) { SetRedTips(type, false); }
    // The equipment has changed: its house may need another red tip.
    void _OnReceiveEequipState();
    // The same for the heroes and their tent.
    void _OnReceiveSkinState();

    // The guide record with its one-time flags, such as `isTipRevivePotion`. It stays JSON, for fields that only the
    // server knows must go back unchanged. `GuideLayerViewData::sendUpdateNewGuide` saves a change.
    const std::optional<Json>& getNewGuide() const { return _newGuide; }
    void setNewGuide(std::optional<Json> record) { _newGuide = std::move(record); }

    // --- Real-name verification.

    // Invites a player who isn't verified, once after each login, where the configuration asks for it.
    void OfferValidation();
    // False while the player could still be verified; the main menu then has a button for it.
    bool ValidateComplete() const;
    // One of its dialogs is on the screen.
    void SetValidateInProgress(bool inProgress) { _validateInProgress = inProgress; }
    bool ValidateInProgress() const { return _validateInProgress; }
    int ValidateFailCount() const { return _validateFailCount; }
    void OnValidateSuccess(const GC_IDCARD_VALIDATE& reply, Dialog& form);
    void OnValidateFail(const GC_IDCARD_VALIDATE& reply, Dialog& form);

private:
    void _UpdateRedTips(int type, bool light);

    MainTeam _team;
    BarrageFeed _barrage;
    MMainFragmentBox _goldBox{MMainFragmentBox::Cups};
    MMainFragmentBox _agBox{MMainFragmentBox::Fragment};
    Connection _comments; // only while the main view is there
    std::map<int, bool> _redStates;
    std::optional<Json> _newGuide;
    bool _validationOffered = false;
    bool _validateInProgress = false;
    int _validateFailCount = 0;
};
