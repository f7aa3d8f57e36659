// A reward on its pedestal. The parts are hidden until an animation fades them in, one after the other. Placed by the
// middle of the item.
#pragma once

#include <functional>

#include "app/layer/season/SeasonDefine.h"
#include "app/messages_cn/RewardRecords.h"
#include "engine/Node.h"

class TreasureItem : public Node {
public:
    struct Info {
        SeasonDefine::PrizesTypes type = SeasonDefine::PrizesTypes::None;
        int id = 0;
    };
    using GotoHandler = std::function<void(const record::BoxItem& reward, const Info& info)>;

    static std::shared_ptr<TreasureItem> create(const record::BoxItem& reward) {
        return std::make_shared<TreasureItem>(reward);
    }

    explicit TreasureItem(const record::BoxItem& reward);

    // Called on a tap on the detail button. Only a reward that has a page of its own has this button.
    void registerGotoEventHandler(GotoHandler handler) { _onGoto = std::move(handler); }
    void removeDetail();
    // The color of the light that brings the reward: "blue", "purple" or "gold".
    std::string_view getColor() const { return _color; }

    void fadeInShowCase();
    void fadeInItem(float delay);
    void fadeInName();
    void fadeInDetail();
    void fadeInOwn();

private:
    std::shared_ptr<Node> _AddHidden(std::shared_ptr<Node> part, Vec2 at);
    void _AddDetail(const Info& info);

    const record::BoxItem _reward;
    std::string_view _color;
    GotoHandler _onGoto;
    std::shared_ptr<Node> _showCase;
    std::shared_ptr<Node> _item;
    std::shared_ptr<Node> _name;
    std::shared_ptr<Node> _detail; // null if the reward has no page
    std::shared_ptr<Node> _own;    // null if the player hadn't owned it before
};
