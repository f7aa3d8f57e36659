// The first generation's bar for the top edge of the main scene: gold and gems, and buttons for settings, notices
// and mail with their red badges. Its origin is its right end.
#pragma once

#include "app/layer/BaseLayer.h"

class Label;
struct TOPBAR_SHOW_LAYOUT;

class TopBar : public BaseLayer {
public:
    enum LayoutType { ShowAll = 1, OnlyMoney = 2, NO = 3 };
    enum class ShopPage { Gold, Gems };

    // How the scene that holds the bar opens these screens.
    struct Screens {
        std::function<void(ShopPage)> openShop;
        std::function<void()> openSettings;
        std::function<void()> openSystemNotice;
        std::function<void(Node& parent)> openGuide;
    };
    // The screens as both lobbies open them.
    static Screens lobbyScreens();

    static std::shared_ptr<TopBar> create(Screens screens = lobbyScreens());

    explicit TopBar(Screens screens);

    void updateLayout(const TOPBAR_SHOW_LAYOUT& event);
    void setGoldStr();
    void setGemStr();
    void receiveNoReadMail();
    void receiveSystemNotice();
    // Whether the server has announced something that the player hasn't read.
    static bool judgeIsShowSystemNotice();
    void feedbackState();
    // Only at the device's first login.
    void showGuideDialog();
    // A third counter, for tokens; the bar itself doesn't show one.
    std::shared_ptr<Node> initFungible();

private:
    struct Counter {
        std::shared_ptr<Node> group;
        std::shared_ptr<Label> amount;
    };

    void onEnterTransitionFinish() override;
    Counter addCounter(std::string_view icon, float iconX);
    void addShopButtons(Node& group, ShopPage page);
    void initButtons();
    std::shared_ptr<Node> addIconButton(std::string_view icon, float x, std::string_view name,
                                        std::function<void()> action);

    Screens _screens;
    Counter _gold;
    Counter _gem;
    std::shared_ptr<Node> _buttons;
    std::shared_ptr<Node> _settings;
    std::shared_ptr<Node> _notice;
    std::shared_ptr<Node> _mail;
};
