#include "app/mapinfo/TileMapInfo.h"

namespace classic {

TileMapInfo::~TileMapInfo() = default;
std::shared_ptr<TileMapInfo> TileMapInfo::Create(std::string_view, int) { return {}; }
Size TileMapInfo::getSize() const { return {}; }
std::optional<int> TileMapInfo::getHouseIdByPos(Vec2) const { return {}; }
std::optional<int> TileMapInfo::setRoofStateByPos(Vec2) const { return {}; }
void TileMapInfo::setDebug(bool) {}
void TileMapInfo::initShieldLayer() {}

} // namespace classic
