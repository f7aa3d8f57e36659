// A reward on its pedestal. The parts are hidden until a ceremony fades them in, one after the other. Placed by the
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

    // Called when the detail button is tapped, which only a reward with a page of its own has.
    void registerGotoEventHandler(GotoHandler handler) { _onGoto = std::move(handler); }
    void removeDetail();
    // Of the light that brings the reward: "blue", "purple" or "gold".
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
    std::shared_ptr<Node> _detail; // null without one
    std::shared_ptr<Node> _own;    // null for what the player hadn't owned
};
