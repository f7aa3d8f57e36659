// The burning furnace with a piece of equipment in it, at the top of the strengthening and the re-rolling panel. Its
// origin is the piece's center.
//
//     _furnace->Show(equip);
//     _furnace->Celebrate({.word = "#equip_w1.png"}, [this] { _OnSuccessFinish(); });
#pragma once

#include "engine/Node.h"

class EquipData;

class Furnace : public Node {
public:
    struct Success {
        std::string_view word; // a picture, in the player's language
        float size = 1;
        float swellTime = 0; // it grows a little further before it has arrived
    };

    static std::shared_ptr<Furnace> Create() { return std::make_shared<Furnace>(); }

    Furnace();

    // The piece as it is now; null shows none.
    void Show(const std::shared_ptr<EquipData>& equip);
    // The fire rises while the smith is at work.
    void Blaze(bool isWorking);
    // Fires light up one after the other, then the word grows in a flash. Then `onArrived` is called.
    void Celebrate(const Success& success, std::function<void()> onArrived);

private:
    void lightFires(Node& stage);
    void flashWord(Node& stage, const Success& success);
    void putOutFires();

    std::shared_ptr<Node> _fire;
    std::shared_ptr<Node> _icon;
    std::vector<Weak<Node>> _fires;
};
