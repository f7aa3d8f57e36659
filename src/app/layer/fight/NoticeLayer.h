// The first generation's match says something for a moment, and shows how far a supply box is open.
#pragma once

#include "app/layer/BaseLayer.h"

namespace classic {

class NoticeLayer : public BaseLayer {
public:
    NoticeLayer();
    ~NoticeLayer() override;
};

} // namespace classic
