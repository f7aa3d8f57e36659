// The data of a running lobby guide: its step, the nodes that screens have registered for steps, the nodes that are
// lifted onto its layer now, and the decorations around them. Destroyed nodes drop out by themselves.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/layer/guide/GuideDefined.h"
#include "engine/Geometry.h"
#include "engine/Weak.h"

class GuideLayerVM {
public:
    using Types = classic::GuideDefined::Types;
    // For guides that answer a tap on their mask with the node's own action.
    using ClickFunc = std::function<void()>;

    struct Registered {
        Weak<Node> node;
        int step = 0;
        ClickFunc clickFunc;
    };
    struct Lifted {
        int step = 0;
        int id = 0; // from 1
        Weak<Node> node;
        Weak<Node> parent; // the node returns to it, at `pos`
        Vec2 pos;
        ClickFunc clickFunc;
    };

    explicit GuideLayerVM(Types type) { init(type); }

    void init(Types type);
    Types getType() const { return _type; }
    int getStep() const { return _step; }
    void nextStep() { ++_step; }
    // Whether nothing is registered and nothing lifted.
    bool isFinish();

    void cacheLightNode(Node* node, int step, ClickFunc clickFunc = {});
    const std::vector<Registered>& getCacheLightList() const { return _registered; }
    std::vector<Registered> getCacheLightListByStep(int step) const;
    void cleanCacheLightList() { _registered.clear(); }
    // Removes and returns the present step's entries, the latest first.
    std::vector<Registered> convertToLightNodeList();

    void addLightNode(Node& node, Node* parent, Vec2 pos, ClickFunc clickFunc = {});
    const std::vector<Lifted>& getLightList() const { return _lifted; }
    std::vector<Lifted> getLightNodesByStep(int step) const;
    // The node that was lifted first, which decorations are placed by; null without any.
    const Lifted* getHeadLight() const { return _lifted.empty() ? nullptr : &_lifted.front(); }
    void cleanLightNodeList() { _lifted.clear(); }
    // Removes and returns the nodes for which `isMeant` is true.
    std::vector<Lifted> takeLightNodes(const std::function<bool(const Lifted&)>& isMeant);

    void addNode(Node& decoration) { _nodes.emplace_back(&decoration); }
    const std::vector<Weak<Node>>& getNodeList() const { return _nodes; }
    void cleanNodeList() { _nodes.clear(); }

private:
    Types _type{};
    int _step = 0;
    int _lastId = 0;
    std::vector<Registered> _registered;
    std::vector<Lifted> _lifted;
    std::vector<Weak<Node>> _nodes;
};

namespace GuideViewModule {
std::shared_ptr<GuideLayerVM> createLayer(GuideLayerVM::Types type);
}
