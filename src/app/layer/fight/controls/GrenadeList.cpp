#include "app/layer/fight/controls/GrenadeList.h"

#include "app/model/player/Player.h"
#include "app/model/player/PlayerGear.h"
#include "engine/NineSlice.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {
constexpr float Step = 75;
}

std::vector<const GearItem*> ListedGrenades(const Player& player) {
    const PlayerGear& gear = player.Gear();
    std::vector<const GearItem*> listed;
    for (const auto& [id, prop] : gear.Grenades()) {
        if (&prop != gear.FistGrenade() && &prop != gear.SecondGrenade() && prop.number != 0) listed.push_back(&prop);
    }
    return listed;
}

GrenadeList::GrenadeList(const Player& player, std::function<void(int id)> onChoose, std::function<void()> onBack) {
    const std::vector<const GearItem*> listed = ListedGrenades(player);
    const auto columns = static_cast<float>(std::max<size_t>((listed.size() + 1) / 2, 1));
    const Size size{100 + Step * (columns - 1), 15 + Step * (listed.size() > 1 ? 2.F : 1.F)};
    const auto panel = addChild(NineSlice::create("#pb_black_rounded.png", size, {10, 10, 2, 2}),
                                {.at = Vec2{25, 15}, .anchor = Anchor::BottomRight});
    panel->setOpacity(170);

    const auto back = addChild(ButtonFactory::pictureButton("#joystick_btn.png", std::move(onBack)), Vec2{15, 28}, 2);
    back->setScale(-1);
    for (size_t i = 0; i < listed.size(); ++i) {
        const Vec2 place{-30 - Step * static_cast<float>(i / 2), 60 + Step * static_cast<float>(i % 2)};
        const auto entry = addChild(ButtonFactory::pictureButton(fmt::format("#item_icon_{}.png", listed[i]->id),
                                                                 [onChoose, id = listed[i]->id] { onChoose(id); }),
                                    place, 2);
        entry->setNodeScale(0.8F);
        addChild(label(listed[i]->number, {20, Colors::White, 1}), place + Vec2{30, -18}, 2);
    }
}

} // namespace classic
