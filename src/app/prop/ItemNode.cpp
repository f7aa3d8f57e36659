#include "app/prop/ItemNode.h"

namespace classic {

ItemNode::ItemNode(const record::MapItem& item) : _data(item) {}
int ItemNode::OpenTime() const { return {}; }
void ItemNode::StopOpen() {}
void ItemNode::opened(Player*, const GC_OPEN_BOX&) {}

} // namespace classic
