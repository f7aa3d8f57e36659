// The base of the five sales packages' screens: the countdown, the buy button, which checks the player's gems, and
// closing. It covers the scene, and closes by itself when the package is over.
#pragma once

#include "app/layer/main/sales/SalesPackagesModule.h"
#include "engine/Node.h"
#include "varogame/LocalText.h"

class UIButton;
class UILanguageLabel;

class SalesPackagesBaseLayer : public Node {
public:
    // Adds the screen to the running scene.
    static void popup(std::shared_ptr<SalesPackagesBaseLayer> layer);

protected:
    struct Look {
        int background;
        const char* prefix;  // of the countdown; "" for none
        const char* buyText; // null: the price alone
    };

    SalesPackagesBaseLayer(std::shared_ptr<SalesPackages> package, const Look& look);

    // `at` is measured from the middle of the background, which is 920 x 570.
    template <class T>
    std::shared_ptr<T> place(std::shared_ptr<T> node, Vec2 at, float scale = 1) {
        node->setScale(scale);
        return _bg->addChild(std::move(node), Vec2{_bg->width() / 2, _bg->height() / 2} + at);
    }
    void placeTips(const LocalText& text);
    // A hero in full, with the gun in hand if there is one.
    void placeHero(int heroId, Vec2 at, int gun = 0);
    const SalesPackages& package() const { return *_data; }

private:
    void addBuyButton(const char* text);
    void setTime(const SalesPackages::Rest& time);
    void onClickBuy();
    void onClose();

    std::shared_ptr<SalesPackages> _data; // null once it is over
    std::string _prefix;
    Connection _timeUpdate;
    std::shared_ptr<Node> _bg;
    std::shared_ptr<UILanguageLabel> _timeLabel;
    std::shared_ptr<UIButton> _buyButton;
    std::shared_ptr<UIButton> _closeButton;
};
