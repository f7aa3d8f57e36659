// Tells that the player's level has risen: the new level drops onto the old one, then comes the weapon that it unlocks,
// and at the end the button that closes the layer.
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

    // --- For what stands in the frame besides. Either takes the place of the moving headline or of the badges.

    // A text, or a picture by the name of its frame.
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
