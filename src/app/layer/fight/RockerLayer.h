// The controls of the first generation's match: the stick that walks, the one that shoots, and the slots round it.
#pragma once

#include "app/layer/BaseLayer.h"

namespace classic {

class RockerLayer : public BaseLayer {
public:
    explicit RockerLayer(Node* scene = nullptr);
    ~RockerLayer() override;

    // The waiting area, the jump, the ground.
    void setPrepare();
    void setJump();
    void setFight();
    // Brings the slots up to date with what the own player carries.
    void Syn();
    void EnableAttack(bool enabled);
    // Lets go of everything that is held, and takes neither touch nor key from now on.
    void Stop();
};

} // namespace classic
