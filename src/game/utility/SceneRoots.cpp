#include "game/utility/SceneRoots.h"

#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Scene.h"
#include "engine/physics/Physics.h"
#include "engine/skeleton/Skeleton.h"
#include "game/GameDefined.h"
#include "game/esc/EntityManager.h"
#include "game/esc/components/Movement.h"

using G_GameDefined::slots;

namespace {

constexpr int PosKeyBits = 20;

void addTo(Node* root, std::string_view rootName, std::shared_ptr<Node> node, std::optional<int> z = std::nullopt) {
    if (!root) return logError("[G_Utility] there is no {} to add to", rootName);
    root->addChild(std::move(node), {.z = z});
}

void clean(Weak<Node>& root) {
    if (root) root->removeAllChildren();
    root.reset();
}

template <class Tag>
const component::Point* pointOfTheOne() {
    const Tag* tag = EntityManager::GetComponent<Tag>();
    return tag ? tag->Entity()->template Get<component::Point>() : nullptr;
}

} // namespace

namespace G_Utility {

void SetGameScene(Scene* scene) { slots().Scene = scene; }
void SetBodyRoot(Node* root) { slots().BodyRoot = root; }
void SetPrefabActionRoot(Node* root) { slots().PrefabActionRoot = root; }
void SetRoofRoot(Node* root) { slots().RoofRoot = root; }
void SetAirRoot(Node* root) { slots().AirRoot = root; }
void SetScale(float scale) { slots().Scale = scale; }

void SetPrefabRoot(Node* root) {
    slots().PrefabRoot = root;
    slots().RootPoint = root ? root->position() : Vec2{};
}

void AddBodyToRoot(std::shared_ptr<Node> body) { addTo(slots().BodyRoot.get(), "body root", std::move(body)); }

void AddPrefabToRoot(std::shared_ptr<Node> node, std::optional<int> z) {
    addTo(slots().PrefabRoot.get(), "prefab root", std::move(node), z);
}

void AddToRoof(std::shared_ptr<Node> node, std::optional<int> z) {
    addTo(slots().RoofRoot.get(), "roof root", std::move(node), z);
}

void AddToAir(std::shared_ptr<Node> node, std::optional<int> z) {
    addTo(slots().AirRoot.get(), "air root", std::move(node), z);
}

void AddToScene(std::shared_ptr<Node> node) { addTo(slots().Scene.get(), "game scene", std::move(node)); }

void CleanBodyRoot() { clean(slots().BodyRoot); }
void CleanRoofRoot() { clean(slots().RoofRoot); }
void CleanAirRoot() { clean(slots().AirRoot); }

void CleanPrefabRoot() {
    if (slots().PrefabRoot) slots().PrefabRoot->removeAllChildren();
    slots().RootPoint = {};
}

void RootMove(float x, float y) {
    slots().RootPoint = {x, y};
    if (slots().PrefabRoot) slots().PrefabRoot->setPosition({x, y});
    // The lobby's roof root lies inside the prefab root, and has moved with it.
    Node* roof = slots().RoofRoot.get();
    if (roof && roof->parent() != slots().PrefabRoot.get()) roof->setPosition({x, y});
}

int GetZorder(float y) {
    // Positions come from the server, and may be anything.
    constexpr float Farthest = 1e9f;
    const float step = std::isnan(y) ? 0 : std::floor(std::clamp(y, -Farthest, Farthest) / 16);
    return 1000 - static_cast<int>(step);
}

Size InMapViewSize(std::optional<float> scale) { return G_GAME_CONFIG::VIEW() * (1 / scale.value_or(slots().Scale)); }

Size InMapWindowSize() { return Director::window().size() * (1 / slots().Scale); }

Rect FollowCameraRect() {
    const Size view = InMapViewSize();
    const component::Point* camera = pointOfTheOne<component::FollowCamera>();
    if (!camera) return {-slots().RootPoint / slots().Scale, view};
    const float offset = G_GAME_CONFIG::OFFSET();
    return {camera->Get() / slots().Scale - view.at({offset, offset}), view};
}

void QueryRect(const Rect& rect, uint32_t layerMask, const std::function<bool(PhysicsBody&)>& callback) {
    Physics::queryRect(rect, {.layers = layerMask}, callback);
}

void QueryCircle(Vec2 center, float radius, const std::function<bool(PhysicsBody&)>& callback) {
    Physics::queryCircle(center, radius, {}, callback);
}

std::shared_ptr<Skeleton> CreateSpine(std::string_view path) { return Skeleton::create(path); }
std::shared_ptr<Skeleton> CreateSpineNoCache(std::string_view path) { return Skeleton::createUnshared(path); }
void LoadSpineToCache(std::string_view path) { Skeleton::preload(path); }
void RemoveSpineCache(std::string_view path) { Skeleton::removeData(path); }

int DynamicMaker() { return ++slots().DynamicBodyTagMaker; }

int64_t CreatePosKey(Vec2 point) { return static_cast<int64_t>(point.x) << PosKeyBits | static_cast<int64_t>(point.y); }

Vec2 ParsePosKey(int64_t key) { return {key >> PosKeyBits, key & ((1 << PosKeyBits) - 1)}; }

Vec2 ModfTiledPos(Vec2 pos, float size) { return {std::trunc(pos.x / size), std::trunc(pos.y / size)}; }

} // namespace G_Utility
