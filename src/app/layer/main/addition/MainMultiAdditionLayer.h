// Two icons at the upper edge of a lobby that tell of boosts to experience and gold. While a finger rests on one, a
// panel beside them lists the boosts of its kind.
#pragma once

#include "app/layer/BaseLayer.h"
#include "app/layer/main/addition/MultiAdditionData.h"

class ControlButton;

class MainMultiAdditionLayer : public BaseLayer {
public:
    MainMultiAdditionLayer();

    void showExpDetailsLayer();
    void showGoldDetailsLayer();
    void removeDetailsLayer();

private:
    void updateIcons(const MultiAdditionData::ShowIcons& iconsData);
    std::shared_ptr<ControlButton> _AddIcon(const char* picture, void (MainMultiAdditionLayer::*showDetails)());
    void showDetailsLayerByText(const std::string& text);

    std::shared_ptr<ControlButton> _expIcon;
    std::shared_ptr<ControlButton> _goldIcon;
    Weak<Node> _details;
};
