#include "app/layer/guide/GuideViewModule.h"

#include <algorithm>

#include "engine/Log.h"
#include "engine/Node.h"

namespace {
template <class Entry>
std::vector<Entry> entriesOfStep(const std::vector<Entry>& entries, int step) {
    std::vector<Entry> found;
    std::copy_if(entries.begin(), entries.end(), std::back_inserter(found),
                 [step](const Entry& entry) { return entry.step == step; });
    return found;
}
} // namespace

std::shared_ptr<GuideLayerVM> GuideViewModule::createLayer(GuideLayerVM::Types type) {
    return std::make_shared<GuideLayerVM>(type);
}

void GuideLayerVM::init(Types type) {
    _type = type;
    _step = 0;
    _lastId = 0;
    _registered.clear();
    _lifted.clear();
    _nodes.clear();
}

bool GuideLayerVM::isFinish() {
    std::erase_if(_registered, [](const Registered& entry) { return !entry.node; });
    return _registered.empty() && _lifted.empty();
}

void GuideLayerVM::cacheLightNode(Node* node, int step, ClickFunc clickFunc) {
    if (!node) return logInfo("warn LayerVM:cacheLightNode node == nil");
    _registered.push_back({node, step, std::move(clickFunc)});
}

std::vector<GuideLayerVM::Registered> GuideLayerVM::getCacheLightListByStep(int step) const {
    return entriesOfStep(_registered, step);
}

std::vector<GuideLayerVM::Registered> GuideLayerVM::convertToLightNodeList() {
    auto due = getCacheLightListByStep(_step);
    std::erase_if(_registered, [this](const Registered& entry) { return entry.step == _step; });
    std::reverse(due.begin(), due.end());
    return due;
}

void GuideLayerVM::addLightNode(Node& node, Node* parent, Vec2 pos, ClickFunc clickFunc) {
    _lifted.push_back({_step, ++_lastId, &node, parent, pos, std::move(clickFunc)});
}

std::vector<GuideLayerVM::Lifted> GuideLayerVM::getLightNodesByStep(int step) const {
    return entriesOfStep(_lifted, step);
}

std::vector<GuideLayerVM::Lifted> GuideLayerVM::takeLightNodes(const std::function<bool(const Lifted&)>& isMeant) {
    std::vector<Lifted> taken;
    std::copy_if(_lifted.begin(), _lifted.end(), std::back_inserter(taken), isMeant);
    std::erase_if(_lifted, isMeant);
    return taken;
}
