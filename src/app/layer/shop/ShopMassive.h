// A section of the shop on the screen: its title, the time that is left of it, and the cards of its offers.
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
    // Around the shelf's origin; answers how high the section is with them.
    float addCards(Node& shelf, float width) const;
    void addTitle();
    void addCutDown();
    void endCutDown();

    std::shared_ptr<ShopMassiveData> _data;
};
