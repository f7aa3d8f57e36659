// The summary of all that a box gave. Placed at the center of the screen.
#pragma once

#include <functional>

#include "app/layer/box/OpenBoxDefined.h"
#include "engine/Node.h"

class OpenBoxResult : public Node {
public:
    static std::shared_ptr<OpenBoxResult> Create(const OpenBoxDefined::ItemsData& data, std::function<void()> onTap) {
        return std::make_shared<OpenBoxResult>(data, std::move(onTap));
    }

    OpenBoxResult(const OpenBoxDefined::ItemsData& data, std::function<void()> onTap);

protected:
    void onExit() override;

private:
    void _AddGroup(const std::vector<OpenBoxDefined::RewardItem>& items, float y, float start);
};
