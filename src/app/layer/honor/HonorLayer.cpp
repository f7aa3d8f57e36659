#include "app/layer/honor/HonorLayer.h"

#include "game/ui/PageFrame.h"
#include "game/ui/main/ViewManager.h"
#include "varogame/LocalText.h"

void HonorLayer::Popup() { G_ViewManager::Push(std::make_shared<HonorLayer>()); }
void HonorLayer::PopupByItem(const HonorItem&) { Popup(); }

HonorLayer::HonorLayer() {
    addChild(PageFrame::create("荣誉", [] { G_ViewManager::Pop(); }));
}
