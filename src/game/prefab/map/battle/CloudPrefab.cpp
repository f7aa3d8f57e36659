#include "game/prefab/map/battle/CloudPrefab.h"

#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/GameConfig.h"

namespace {

// The clouds of one layer are on a grid, whose steps are random for each cloud.
struct CloudLayer {
    int firstPicture;
    Vec2 corner;
    int minColumn, maxColumn; // the width of a column
    float scale;
    bool isThin;
};
constexpr CloudLayer CloudLayers[] = {{2, {-1500, -1500}, 1000, 1300, 5, true}, {1, {}, 1400, 1800, 7, false}};
constexpr int CloudColumns = 15, CloudRows = 20;
constexpr float CloudFieldScale = 0.22f;

void addCloud(Node& field, const CloudLayer& layer, int column, int row) {
    const auto cloud =
        Sprite::create(fmt::format("#cloud_jump_{}.png", Random::between(layer.firstPicture, layer.firstPicture + 1)));
    cloud->setScale(layer.scale);
    cloud->setRotation(static_cast<float>(Random::between(-20, 20)));
    if (layer.isThin) cloud->setOpacity(Random::between(100, 140));
    field.addChild(cloud, layer.corner + Vec2{column * Random::between(layer.minColumn, layer.maxColumn),
                                              row * Random::between(900, 1100)});
}

} // namespace

std::shared_ptr<CloudPrefab> CloudPrefab::Create() { return std::make_shared<CloudPrefab>(); }

CloudPrefab::CloudPrefab() {
    setScale(CloudFieldScale);
    const auto haze = addChild(Sprite::create("#pb_rect_white.png"));
    haze->setSize(G_GAME_CONFIG::VIEW() * (2 / CloudFieldScale));
    haze->setOpacity(76);
    for (int column = 1; column <= CloudColumns; ++column) {
        for (int row = 1; row <= CloudRows; ++row) {
            for (const CloudLayer& layer : CloudLayers) addCloud(*this, layer, column, row);
        }
    }
}
