#include "app/layer/main/mode/MovingIcon.h"

#include "engine/Actions.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/text/BitmapLabel.h"
#include "varogame/Look.h"

namespace MovingIcon {
namespace {

struct IconLook {
    std::string_view picture;
    float scale = 1;
};
constexpr IconLook Looks[] = {
    {"#icon_fragment_ag.png"}, {"#icon_fragment_gold.png"}, {"#weapon_energy.png"}, {"#main_gem.png", 0.55f}};

int iconsFor(int count) {
    constexpr int Few = 10, Most = 25;
    return count <= Few ? count : std::min(Few + (count - Few + 1) / 2, Most);
}

void addNumber(Node& flight, const Data& data) {
    using namespace Actions;
    const auto number =
        flight.addChild(BitmapLabel::create({.text = fmt::format("+{}", data.count), .font = NumberFont}),
                        {.at = data.startPos, .scale = 0.5f, .z = 1});
    number->setOpacity(0);
    number->runAction(sequence({parallel({fadeIn(0.3f), moveBy(0.3f, {0, 20})}), moveBy(0.4f, {0, 40}),
                                parallel({fadeOut(0.2f), moveBy(0.2f, {0, 140})}), removeSelf()}));
}

Vec2 spreadPoint(const Data& data) {
    const float angle = static_cast<float>(Random::between(0, 628)) / 100;
    const auto [nearest, farthest] = std::minmax(data.startMinRange, data.startMaxRange);
    return data.startPos +
           Vec2{std::cos(angle), std::sin(angle)} * static_cast<float>(Random::between(nearest, farthest));
}

} // namespace

std::shared_ptr<Node> create(const Data& data) {
    using namespace Actions;
    const auto flight = Node::create();
    if (data.type != Type::Power) addNumber(*flight, data);
    const IconLook& look = Looks[static_cast<int>(data.type)];
    const int icons = std::max(data.spCount.value_or(iconsFor(data.count)), 0);
    const float pause = data.startDelayTime / static_cast<float>(std::max(icons, 5));
    for (int i = 1; i <= icons; ++i) {
        const auto icon = flight->addChild(Sprite::create(look.picture), {.at = data.startPos, .scale = look.scale});
        icon->setOpacity(0);
        const Action arrive = call([i, count = data.count, callBack = data.callBack] {
            if (i == 1 && callBack) callBack(count);
        });
        icon->runAction(
            sequence({delay(pause * static_cast<float>(i)),
                      parallel({fadeIn(data.spreadTime), moveTo(data.spreadTime, spreadPoint(data))}), delay(0.2f),
                      ease(Ease::SineInOut, moveTo(data.moveTime, data.endPos)), arrive, fadeOut(0.2f), removeSelf()}));
    }
    return flight;
}

} // namespace MovingIcon
