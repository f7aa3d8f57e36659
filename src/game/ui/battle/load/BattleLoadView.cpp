#include "game/ui/battle/load/BattleLoadView.h"

#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "app/scenes/LoadingBar.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "game/battle/BattleGameModule.h"
#include "game/ui/battle/load/BattleLoader.h"
#include "varogame/Look.h"

namespace {

constexpr float ShortestFlight = 1.5f;
constexpr int BattleTips = 5;

struct Jumper {
    const char* picture;
    Vec2 from; // measured from the screen's center
    float scale;
    float sway; // seconds
};
constexpr Jumper Jumpers[] = {{"#battle_load_jumper_1.png", {-330, 30}, 0.9f, 1.3f},
                              {"#battle_load_jumper_2.png", {-20, -35}, 1.05f, 1.6f},
                              {"#battle_load_jumper_3.png", {320, 60}, 0.8f, 1.1f}};

} // namespace

void BattleLoadView::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const auto* data = args.get<GC_SWITCH_TO_BATTLE_GROUND>();
    BattleGameModule* game = BattleGameModule::Current();
    if (!data || !game) return logError("[BattleLoadView] there is no match to load");
    if (data->sceneState == BattleGameDefined::SceneTypes::Fighting) game->SetSceneState(data->sceneState);

    Audio::stopMusic();
    _AddPicture(data->gameType);
    LoadingBar* bar = Add(LoadingBar::create()).get();
    _loader = Add(std::make_shared<BattleLoader>(
        *game, BattleLoader::Params{.shortest = ShortestFlight,
                                    .onProgress = [bar](float share) { bar->showLoaded(share); },
                                    .onLoaded = [this, game] { game->OnEnter(_loader->StartData()); }}));
}

void BattleLoadView::_AddPicture(int gameType) {
    using namespace Actions;
    const Vec2 middle = Director::center();
    Add(Sprite::create("bg/battle_load.png"), {.at = middle});

    const auto plane = Add(Sprite::create("#battle_load_plane.png"), {.at = middle + Vec2{-900, 165}});
    plane->runAction(ease(Ease::SineOut, moveTo(2.5f, middle + Vec2{120, 185})));
    for (const Jumper& jumper : Jumpers) {
        const auto sprite = Add(Sprite::create(jumper.picture), {.at = middle + jumper.from, .scale = jumper.scale});
        sprite->setRotation(-5);
        sprite->runAction(forever(sequence(
            {ease(Ease::SineInOut, rotateTo(jumper.sway, 5)), ease(Ease::SineInOut, rotateTo(jumper.sway, -5))})));
        sprite->runAction(moveBy(12, {0, -90}));
    }

    const bool isPair = gameType == G_GameDefined::GameTypes::M_Sports;
    Add(label("BattleLoadTitle", {56, Palette::Gold, 3}), {.at = Vec2{middle.x, 690}});
    Add(label(isPair ? "BattleLoadPair" : "BattleLoadSolo", Style::Body), {.at = Vec2{middle.x, 640}});
    const LocalText tip(fmt::format("BattleTip{}", Random::between(1, BattleTips)));
    Add(label(tip, {20, Colors::White, 3}), {.at = Vec2{middle.x, 24}});
}
