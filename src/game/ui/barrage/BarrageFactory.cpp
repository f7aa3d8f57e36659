#include "game/ui/barrage/BarrageFactory.h"

#include "engine/Log.h"
#include "engine/NineSlice.h"
#include "game/esc/EntityManager.h"
#include "game/esc/G_SlotUtility.h"
#include "game/prefab/brawler/overhead/BrawlerPersonalBarrage.h"
#include "game/ui/barrage/BarrageInvitation.h"
#include "game/ui/barrage/BarragePieces.h"
#include "game/ui/barrage/BarrageTexts.h"
#include "varogame/RichLabel.h"

namespace {

constexpr float BarrageFont = 30;
constexpr int Shade = 77; // of 255
constexpr std::string_view RaisedKinds[] = {"get_rare_reward", "sweep_get_equip", "steel_equip"};

void sayOverHead(int64_t userId, const std::string& text) {
    Entity* player = EntityManager::GetBrawlerEntity(userId);
    const auto slot = player ? player->Get<component::Slot>() : nullptr;
    if (!slot) return;
    if (auto* bubble = G_SlotUtility::GetElement<BrawlerPersonalBarrage>(*slot, G_ELEMENT_TYPES::PersonalBarrage))
        bubble->SetDescLabel(text);
}

std::shared_ptr<Node> createAnnouncement(std::string text, float raised) {
    const auto comment = Node::create();
    const auto words = RichLabel::create({.text = std::move(text), .fontSize = BarrageFont});
    comment->setSize({words->width() + 56, BarrageFactory::Height});
    const auto ground =
        comment->addChild(BarrageFactory::Ground(comment->width()), {.at = Vec2{-40, 5}, .anchor = Anchor::Left});
    comment->addChild(Sprite::create("#barrage_system.png"), Vec2{-18, 5});
    comment->addChild(words, {.at = Vec2{0, raised}, .anchor = Anchor::Left});
    return comment;
}

} // namespace

std::shared_ptr<Node> BarrageFactory::Ground(float width) {
    const auto ground = NineSlice::create("#barrage_label_bg.png", {width, Height});
    ground->setColor(Colors::Black);
    ground->setOpacity(Shade);
    return ground;
}

std::shared_ptr<Node> BarrageFactory::Create(std::string_view type, int64_t userId, std::string_view paraments) {
    BarragePieces pieces(paraments);
    std::shared_ptr<Node> comment;
    if (type == "common") {
        if (const std::string text = pieces.Typed(); !pieces.IsBroken()) sayOverHead(userId, text);
    } else if (type == "user_team_info_change") {
        comment = BarrageInvitation::Create(pieces);
    } else if (const auto text = BarrageTexts::Announcement(type, pieces)) {
        if (!pieces.IsBroken()) comment = createAnnouncement(*text, std::ranges::count(RaisedKinds, type) ? 4 : 0);
    } else {
        logError("未找到弹幕类型: type: {}, text: {}", type, paraments);
    }
    if (pieces.IsBroken()) logError("[BarrageFactory] {} lacks a piece that can be read: {}", type, paraments);
    return comment;
}
