// How many fragments of a hero the player holds: as a bar towards the next level, or as a plain count at the top level.
// Placed by the middle of the bar.
#pragma once

#include "engine/Node.h"

class BitmapLabel;
class ProgressBar;
class SkinItemData;
class Sprite;
class UILanguageLabel;

class SkinChip : public Node {
public:
    enum class Mode { Progress, Count };

    SkinChip();

    void updateValue(const SkinItemData& hero);
    void showNode(Mode mode);
    void HidNode();

private:
    void addProgress();
    void addCount();
    void updateProgress(int held, int needed);

    std::shared_ptr<Node> _progressNode;
    std::shared_ptr<Node> _countNode;
    std::shared_ptr<ProgressBar> _bar;
    std::shared_ptr<Sprite> _sparkle;
    std::shared_ptr<BitmapLabel> _held;
    std::shared_ptr<BitmapLabel> _needed;
    std::shared_ptr<Sprite> _icon;
    std::shared_ptr<Sprite> _countIcon;
    std::shared_ptr<UILanguageLabel> _count;
};
