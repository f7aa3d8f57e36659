// The seven lobby guides. `GuideManager` starts them, and the screens that they cross register what they light.
#pragma once

#include "app/layer/guide/view/StepGuideLayer.h"

// What a guide asks of a lit node, which derives from this as well if it has an answer.
class GuidedItem {
public:
    virtual ~GuidedItem() = default;
    // Draws the eye to a reward of the trophy road.
    virtual void PlayEffect() {}
    // The shop's free item takes its data anew.
    virtual void BindData() {}
};

class HonorGuidLayer : public StepGuideLayer {
public:
    explicit HonorGuidLayer(std::shared_ptr<GuideLayerVM> vm);

protected:
    void onStep(int step, Node& lit) override;
    void onEnd() override;
};

class WeaponGuidLayer : public StepGuideLayer {
public:
    explicit WeaponGuidLayer(std::shared_ptr<GuideLayerVM> vm);

protected:
    void onStep(int step, Node& lit) override;
};

class ShopGuidLayer : public StepGuideLayer {
public:
    explicit ShopGuidLayer(std::shared_ptr<GuideLayerVM> vm);

protected:
    void onStep(int step, Node& lit) override;
    void onEnd() override;

private:
    Weak<Node> _freeItem;
};

class FragmentBoxGuide : public StepGuideLayer {
public:
    explicit FragmentBoxGuide(std::shared_ptr<GuideLayerVM> vm);

protected:
    void onEnd() override;
};

// These two lie over the result of a battle, and count as done once they have been seen.
class BattleResultGuide : public StepGuideLayer {
public:
    using StepGuideLayer::StepGuideLayer;

    void addToScene() override;

protected:
    void onStep(int step, Node& lit) override;
};

class BattleResultCupsGuide : public BattleResultGuide {
public:
    explicit BattleResultCupsGuide(std::shared_ptr<GuideLayerVM> vm);
};

class BattleResultFragmentGuide : public BattleResultGuide {
public:
    explicit BattleResultFragmentGuide(std::shared_ptr<GuideLayerVM> vm);
};

class ShootingGuideLayer : public StepGuideLayer {
public:
    explicit ShootingGuideLayer(std::shared_ptr<GuideLayerVM> vm);
};
