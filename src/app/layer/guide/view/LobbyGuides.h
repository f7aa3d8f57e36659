// The seven lobby guides. `GuideManager` starts them, and screens register the controls that the guides light up.
#pragma once

#include "app/layer/guide/view/StepGuideLayer.h"

// What a guide may ask of a node that it lights up. A node that can react also derives from this.
class GuidedItem {
public:
    virtual ~GuidedItem() = default;
    // Draws the eye to a reward of the trophy road.
    virtual void PlayEffect() {}
    // Reloads the data of the shop's free item.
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

// The base of the two guides over the result of a battle. They count as done once they have been seen.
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
