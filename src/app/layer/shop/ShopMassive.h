// A section of the shop on the screen: its title, its remaining time, and the cards of its offers.
#pragma once

#include "app/layer/shop/data/ShopMassiveData.h"
#include "engine/Node.h"

class ShopMassive : public Node {
public:
    static constexpr float Width = 750;

    explicit ShopMassive(std::shared_ptr<ShopMassiveData> data, float width = Width);

    // False once there is nothing more to buy.
    bool CanVisible() const { return !_data->IsOver(); }

private:
    // Adds the cards around the shelf's origin, and returns the height that the section needs for them.
    float addCards(Node& shelf, float width) const;
    void addTitle();
    void addCutDown();
    void endCutDown();

    std::shared_ptr<ShopMassiveData> _data;
};
