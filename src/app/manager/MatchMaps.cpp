#include "app/manager/MatchMaps.h"

#include "app/mapinfo/MapRecords.h"

namespace classic {

bool MatchMaps::preloadMap() { return {}; }
bool MatchMaps::preloadGuideMap() { return {}; }
void MatchMaps::unloadMap() {}
bool MatchMaps::IsGuide() { return {}; }
TileMapInfo* MatchMaps::getMapInfo() { return {}; }
Size MatchMaps::getMapSize() { return {}; }
Size MatchMaps::getMapContentSize() { return {}; }
void MatchMaps::setMapLayer(MapLayer*) {}
MapLayer* MatchMaps::getMapLayer() { return {}; }
Vec2 MatchMaps::converToMapPosition(Vec2) { return {}; }
float MatchMaps::getMapMinScale() { return {}; }
float MatchMaps::getScreenRadiusX() { return {}; }
float MatchMaps::getScreenRadiusY() { return {}; }
std::optional<Vec2> MatchMaps::getTileCoordinate(Vec2) { return {}; }
Vec2 MatchMaps::ConverToTilePoint(Vec2) { return {}; }
Vec2 MatchMaps::getTilePosition(Vec2) { return {}; }
Vec2 MatchMaps::ConverToMapPoint(Vec2) { return {}; }
std::vector<MapTrap> MatchMaps::judgeRectTriggerCollision(const Rect&) { return {}; }
std::vector<Rect> MatchMaps::judgePlayerCollision(const Rect&) { return {}; }
std::vector<GuideProp> MatchMaps::getGuideProps(const Rect&) { return {}; }
GuideProp* MatchMaps::getGuidePropById(int) { return {}; }
std::vector<GuideProp> MatchMaps::judgePlayerInGuideProps(Vec2) { return {}; }
std::vector<PlacedItem> MatchMaps::getItemDatas(const Rect&) { return {}; }
std::vector<DynamicRecord> MatchMaps::getDynamicDatas(const Rect&) { return {}; }
std::optional<int> MatchMaps::judgeObjectIsInHouse(Vec2) { return {}; }
std::map<uint32_t, int> MatchMaps::InViewGrowthGrass(const Rect&) { return {}; }
void MatchMaps::setItemSeed() {}
void MatchMaps::setBombSeed() {}
int MatchMaps::getItemRandom(int, int) { return {}; }
int MatchMaps::getBombRandom(int, int) { return {}; }
void MatchMaps::InitMapItem() {}

} // namespace classic
