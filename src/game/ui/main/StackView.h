// A full-screen page of the first generation's kind, which `G_ViewManager` stacks over the lobby. While one is there,
// the hub's hero stands still.
//
//     PackageLayer::PackageLayer() {
//         addChild(PageFrame::create("package", [] { G_ViewManager::Pop(); }));
//     }
//     G_ViewManager::Push(std::make_shared<PackageLayer>());
#pragma once

#include "app/layer/BaseLayer.h"

class StackView : public BaseLayer {
public:
    // `purse` is the layout that the main view's currency bar takes while the page is on top; see CCYBar.h.
    explicit StackView(std::string purse = "layer");

    // The stack calls it whenever the page comes to the top.
    virtual void Show();

protected:
    void onRemoved() override;

private:
    std::string _purse;
};
