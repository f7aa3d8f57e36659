#include "app/layer/fight/NoticeLayer.h"

namespace classic {

NoticeLayer::NoticeLayer() {}
NoticeLayer::~NoticeLayer() = default;

} // namespace classic
