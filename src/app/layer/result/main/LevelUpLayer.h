// Announces the player's new level: the new level drops onto the old one, then the weapon that it unlocks appears, and
// at the end the button that closes the layer.
//     LevelUpLayer::show(4, 5);
#pragma once

#include "app/layer/BaseLayer.h"

class Sprite;
class UILanguageLabel;

class LevelUpLayer : public BaseLayer {
public:
    // Over the running scene.
    static void show(int curLevel, int targetLevel);

    LevelUpLayer(int curLevel, int targetLevel);

    static std::shared_ptr<Sprite> createBadge(int level);

    void sureCallback();

    // --- Other content for the frame: a title instead of the moving headline, a text instead of the badges.

    // `title` is a text, or the frame name of a picture.
    void setTitle(const std::string& title, float offsetY = 70);
    // With the markup of `RichText`.
    void setContent(const std::string& content);

private:
    void initShieldBtn();
    void initBg();
    void setBg(Size bgSize = {560, 370});
    std::shared_ptr<Sprite> addBadge(int level, float height);
    void playLevelUp();
    void addSureButton();

    std::shared_ptr<Node> _bg;
    Size _bgSize;
    std::shared_ptr<Sprite> _targetLevelNode;
    std::shared_ptr<UILanguageLabel> _unlockLabel; // null when the level unlocks nothing
    bool _canClose = false;
};
