#include "game/ui/BattleCampsite/GoodsDisplayNode.h"

#include <fmt/format.h>

#include "app/ui/Skydiving.h"
#include "engine/Actions.h"
#include "engine/Sprite.h"
#include "engine/skeleton/Skeleton.h"
#include "game/Enums.h"
#include "game/ui/BattleCampsite/data/BattleCaItemData.h"
#include "game/ui/PropsIconCache.h"
#include "game/utility/SceneRoots.h"

namespace {
// A flag's staff stands beside the skeleton's origin.
constexpr Vec2 FlagPlace{20, 0}, StaffFoot{-67, 0};

struct HeroShow {
    int id;
    Vec2 at;
    float scale;
    std::string_view intro;
    std::array<std::string_view, 2> loops; // by track
};

constexpr HeroShow HeroShows[] = {
    {1, {}, 0.9f, "start1", {"await"}},
    {2, {50, 0}, 0.85f, "start1", {"start1_2", "await"}},
    {3, {50, -15}, 0.9f, "start1", {"start1_2"}},
    {4, {}, 0.9f, "start1", {"start2", "await"}},
    {5, {50, 15}, 0.9f, "start1", {"start2", "start1_2"}},
    {6, {}, 0.9f, "display", {"await"}},
    {7, {0, -15}, 0.8f, "start1", {"start1_2"}},
    {8, {30, 50}, 0.8f, "start1", {"start1_2"}},
    {9, {}, 0.8f, "start1", {"start1_2"}},
    {11, {}, 0.9f, "display", {"await"}},
};
constexpr HeroShow OtherHero{0, {}, 0.9f, "start1", {"start1_2"}};

const HeroShow& showOf(int heroId) {
    const auto found = std::find_if(std::begin(HeroShows), std::end(HeroShows),
                                    [&](const HeroShow& show) { return show.id == heroId; });
    return found == std::end(HeroShows) ? OtherHero : *found;
}

void playIntro(Skeleton& figure, std::string_view intro, const std::array<std::string_view, 2>& loops) {
    figure.setSkin("default");
    figure.onComplete([self = &figure, intro, loops](const SkeletonEvent& event) {
        if (event.animation != intro) return;
        for (int track = 0; track < static_cast<int>(loops.size()); ++track) {
            if (!loops[track].empty()) self->play(loops[track], true, track);
        }
    });
    figure.play(intro, false);
}
} // namespace

void GoodsDisplayNode::clear() {
    removeAllChildren();
    _shownId = 0;
}

void GoodsDisplayNode::UpdateSping(const BattleCaItemData* item) {
    if (!item) return clear();
    if (item->goodsId == _shownId) return;
    clear();
    switch (item->goodsType) {
        case ItemType::HERO:
            return AddHeroSpine(item->goodsId);
        case ItemType::SKYDIVING:
            return AddSkydiving(item->goodsId);
        case ItemType::PVP_PROP:
            return AddGoods(item->goodsId);
        case ItemType::FLAG:
            return AddFlag(item->goodsId);
        case ItemType::WEAPONS_PIECE:
            return AddWeaponsPiece(item->goodsId);
        case ItemType::GOLD:
            return addPicture(Sprite::create("#main_gold.png"), 2);
        case ItemType::ORE:
            return addPicture(Sprite::create("#main_stone.png"), 2);
    }
}

void GoodsDisplayNode::AddHeroSpine(int id) {
    const HeroShow& show = showOf(id);
    const auto figure = G_Utility::CreateSpineNoCache(fmt::format("spine/mainPlayer/10000{}", id));
    addChild(figure, {.at = show.at, .scale = show.scale});
    playIntro(*figure, show.intro, show.loops);
    _shownId = id;
}

void GoodsDisplayNode::AddSkydiving(int id) {
    const auto figure = createSkydiving(id);
    figure->player->setSkin("green");
    // These hang far below their canopy.
    const float y = id == 6018 ? 0 : id == 6015 || id == 6017 ? 30 : 100;
    addChild(Sprite::create("#battleCa_shade.png"));
    addChild(figure, {.at = Vec2{20, y}, .scale = 1.3f});
    using namespace Actions;
    const auto drift = [](float height) { return ease(Ease::SineInOut, moveBy(1.4f, {0, height})); };
    figure->runAction(forever(sequence({drift(14), drift(-14)})));
    _shownId = id;
}

void GoodsDisplayNode::AddGoods(int id) {
    addPicture(PropsIconCache::GetItem(id), 2);
    _shownId = id;
}

void GoodsDisplayNode::AddWeaponsPiece(int id) {
    addPicture(Sprite::create(fmt::format("#weapons_piece_{}.png", id)), 1.5f);
    _shownId = id;
}

void GoodsDisplayNode::AddFlag(int id) {
    const auto flag = G_Utility::CreateSpineNoCache(fmt::format("spine/mainFlag/{}", id));
    addChild(Sprite::create("#battleCa_shade.png"), StaffFoot);
    addChild(flag, {.at = FlagPlace, .scale = 1.4f});
    playIntro(*flag, "show", {"fly"});
    _shownId = id;
}

void GoodsDisplayNode::addPicture(std::shared_ptr<Node> picture, float scale) {
    addChild(Sprite::create("#battleCa_shade.png"));
    addChild(std::move(picture), {.at = Vec2{0, 150}, .scale = scale});
}
