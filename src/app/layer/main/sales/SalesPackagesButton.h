// A button for a sales package on a lobby's page, with its picture and the time left. It opens the package's screen,
// and removes itself when the package is over.
#pragma once

#include "app/layer/main/sales/SalesPackagesModule.h"
#include "engine/Node.h"

class UILanguageLabel;

class SalesPackagesButton : public Node {
public:
    using RemoveFunc = std::function<void(int buttonId)>;

    static std::shared_ptr<SalesPackagesButton> create(std::shared_ptr<SalesPackages> package);

    explicit SalesPackagesButton(std::shared_ptr<SalesPackages> package);

    // Called when the button has been removed, so that the page can close the gap.
    void addRemoveCallFunc(RemoveFunc func) { _callFunc = std::move(func); }

    int buttonId = 0; // for the page's own use

protected:
    void onExit() override;

private:
    void update(const SalesPackages::Rest& time);
    void addHourglass();

    std::shared_ptr<SalesPackages> _packData;
    Connection _timeUpdateListener;
    std::shared_ptr<UILanguageLabel> _timeLabel;
    std::shared_ptr<Node> _hourglass;
    RemoveFunc _callFunc;
};
