#include "game/shooting/ShootingPrizeFactory.h"

#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "game/shooting/ShootingLevelData.h"
#include "varogame/Look.h"

std::shared_ptr<Node> ShootingPrizeFactory::CreateLevelPrize(const record::RodeoInfo& data) {
    constexpr float Height = 26, TextRoom = 140;
    const std::string_view picture = ShootingDefined::TicketPicture(data.rewardItemType);
    if (picture.empty()) {
        logError("ShootingPrizeFactory.CreateLevelPrize(data) fail! (not find type: {})", data.rewardItemType);
        return nullptr;
    }
    const auto prize = Node::create();
    prize->addChild(Sprite::create(picture), {.at = Vec2{58, 6}, .scale = 0.7f});
    const auto text = label(ShootingDefined::TicketText(data.rewardItemType, data.rewardItemNum),
                            {20, Colors::White, 1, Colors::Black}, TextRoom);
    const auto ground = prize->addChild(NineSlice::create("#shooting_cell_bg2.png", {text->width() + 24, Height}),
                                        {.at = Vec2{147, -32}, .anchor = Anchor::Right});
    ground->addChild(text, {.at = Vec2{ground->width() - 8, Height / 2}, .anchor = Anchor::Right});
    return prize;
}
