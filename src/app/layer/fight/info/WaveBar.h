// The displays of a challenge's waves: which one it is, how many enemies are left of it, and when the next one comes.
#pragma once

#include "engine/Node.h"

class ProgressBar;
class UILanguageLabel;
struct GC_ROBOT_CD;

namespace classic {

class WaveBar : public Node {
public:
    WaveBar();

    // The bar appears once an enemy of the wave has been defeated.
    void show(int wave, int total, int left, float seconds = 0);

private:
    std::shared_ptr<UILanguageLabel> addCount(const char* caption, Color color, float x);

    std::shared_ptr<UILanguageLabel> _wave, _left;
    std::shared_ptr<Node> _progressRoot;
    std::shared_ptr<ProgressBar> _progress;
};

// A banner that slides in from the screen's right edge, and counts down.
void announceWave(Node& layer, const GC_ROBOT_CD& wave);

} // namespace classic
