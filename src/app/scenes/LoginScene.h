// The login layer, which the loading scene puts on top of itself while it connects.
#pragma once

#include "app/layer/BaseLayer.h"

class LoginScene : public BaseLayer {
public:
    static std::shared_ptr<LoginScene> create();

    LoginScene();

protected:
    void update(float dt) override;
};
