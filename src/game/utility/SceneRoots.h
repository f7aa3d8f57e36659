// The roots of a game scene, and how to put things on its map. The scene hands its roots over before it makes its game
// object; everything else goes through these functions instead of holding the scene.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>

#include "engine/Geometry.h"

class Node;
class PhysicsBody;
class Scene;
class Skeleton;

namespace G_Utility {

// Null clears a slot. The scene stays the owner of its roots.
void SetGameScene(Scene* scene);
void SetBodyRoot(Node* root);
void SetPrefabActionRoot(Node* root);
void SetPrefabRoot(Node* root);
void SetRoofRoot(Node* root);
void SetAirRoot(Node* root);
void SetScale(float scale);

// Without the root these log an error and drop the node. Bodies stay in unscaled map coordinates; the camera moves
// the other roots.
void AddBodyToRoot(std::shared_ptr<Node> body);
// Without `z` the node keeps its own.
void AddPrefabToRoot(std::shared_ptr<Node> node, std::optional<int> z = std::nullopt);
void AddToRoof(std::shared_ptr<Node> node, std::optional<int> z = std::nullopt);
void AddToAir(std::shared_ptr<Node> node, std::optional<int> z = std::nullopt);
void AddToScene(std::shared_ptr<Node> node);

// Each empties its root and forgets it; only the prefab root stays set.
void CleanBodyRoot();
void CleanPrefabRoot();
void CleanRoofRoot();
void CleanAirRoot();

// Places the prefab root and the roof root.
void RootMove(float x, float y);

// The z for a node at the height `y` of the map: lower is in front.
int GetZorder(float y);
// How much of the map the screen shows, at the scene's scale or another.
Size InMapViewSize(std::optional<float> scale = std::nullopt);
// The same for the window, which may have been reshaped since the scene was built.
Size InMapWindowSize();
// The part of the map that is on screen.
Rect FollowCameraRect();

constexpr bool IsBitMaskIntersect(uint32_t category, uint32_t bitMask) { return (category & bitMask) != 0; }

// The callback gets each body in the area, until it returns false.
void QueryRect(const Rect& rect, uint32_t layerMask, const std::function<bool(PhysicsBody&)>& callback);
void QueryCircle(Vec2 center, float radius, const std::function<bool(PhysicsBody&)>& callback);

// `path` has no extension. The files are read once, and kept until RemoveSpineCache.
std::shared_ptr<Skeleton> CreateSpine(std::string_view path);
std::shared_ptr<Skeleton> CreateSpineNoCache(std::string_view path);
void LoadSpineToCache(std::string_view path);
void RemoveSpineCache(std::string_view path);

// A new tag for a body.
int DynamicMaker();
// For whole points from 0 to 2^20 - 1.
int64_t CreatePosKey(Vec2 point);
Vec2 ParsePosKey(int64_t key);
// The column and row of a position, counted toward zero.
Vec2 ModfTiledPos(Vec2 pos, float size);

} // namespace G_Utility
