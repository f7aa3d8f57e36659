// The overseas settings, a page of the first generation's kind: sound, feedback, the community's page, and the
// account's binding to Google or Game Center.
//
//     G_ViewManager::Push(std::make_shared<classic::SettingLayer>());
#pragma once

#include "engine/ui/Arrange.h"
#include "game/ui/main/StackView.h"

class GeneralButton;
class SettingToggle;

namespace classic {

class SettingLayer : public StackView {
public:
    SettingLayer();

    void Show() override;
    // Asks the platform for the player's id there, then asks the server to bind the account to that id.
    static void connectPlatformSelector();

private:
    void initTop();
    void initUI();
    std::shared_ptr<Node> AddFeedback();
    std::shared_ptr<Node> AddBinding();
    std::shared_ptr<Node> AddStreamerSection();
    void onEnterTransitionFinish() override;
    void initSoundAndMusic();
    void initBoundState();
    void initLiveStremUI();
    void feedbackState();

    std::shared_ptr<SettingToggle> _music;
    std::shared_ptr<SettingToggle> _sound;
    std::shared_ptr<SettingToggle> _enemyNames;
    std::shared_ptr<SettingToggle> _partnerNames;
    std::shared_ptr<Node> _streamer;
    std::shared_ptr<GeneralButton> _feedback;
    // Null where the platform has no accounts.
    std::shared_ptr<GeneralButton> _connected;
    std::shared_ptr<GeneralButton> _disconnected;
};

} // namespace classic
