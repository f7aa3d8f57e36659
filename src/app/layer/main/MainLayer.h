// The root page of the first generation's lobby, `classic::MainScene`: the stage with the team, and around it the
// buttons to all other pages. Other modules may add buttons to its top row.
#pragma once

#include "game/ui/main/StackView.h"

class BoxFragmentButton;
class MainHeadHonorButton;
class UIButton;
struct GC_GET_BOX_INFO_MESSAGE;
struct SHOW_MAIN_RED;

namespace classic {

class MainLayer : public StackView {
public:
    enum class TopButtonIds { Event = 1, Shop, Vip, Lucky, FirstPay, Package };

    MainLayer();

    void Show() override;

    // The top row goes from right to left, without gaps for hidden buttons. At most 8 show, at the height that the
    // caller gives them. Removing and hiding act on the first button with that id.
    void addTopButton(std::shared_ptr<Node> button, TopButtonIds id);
    void removeTopButton(TopButtonIds id);
    void hideTopButton(TopButtonIds id);
    // Adds a field for the id of a player to watch.
    void addObserveLayer();

protected:
    void onEnterTransitionFinish() override;

private:
    struct TopButton {
        TopButtonIds id;
        Weak<Node> button;
    };

    void _AddBackdrop();
    void initBtns();
    void _AddBoxes();
    void _AddEvents();
    void _AddShare();
    void _ShowPackages();
    void _AddMatch();
    void CheckGuide();

    void CheckWeaponRedTips();
    void checkShopRedTips();
    void CheckShowShop();
    void receiveNoReadMail();
    void updateMainLayerRed(const SHOW_MAIN_RED& event);
    static void _OnClickFragmentBox();
    void _OnReceiveBoxInfo(const GC_GET_BOX_INFO_MESSAGE& reply);
    void _LayOutTopButtons();

    std::shared_ptr<MainHeadHonorButton> _headButton;
    std::shared_ptr<UIButton> _weaponsBtn, _shopBtn;
    std::shared_ptr<UIButton> _rankBtn, _friendsBtn, _mailBtn;
    std::shared_ptr<UIButton> _shareBtn;
    std::shared_ptr<BoxFragmentButton> _fragmentBox;
    std::shared_ptr<Node> _topRow;
    std::vector<TopButton> _topButtons;
};

} // namespace classic
