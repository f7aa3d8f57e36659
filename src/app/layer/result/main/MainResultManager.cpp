#include "app/layer/result/main/MainResultManager.h"

#include "app/i18n/i18n.h"
#include "app/layer/result/main/LevelUpLayer.h"
#include "engine/Modules.h"
#include "engine/Sprite.h"
#include "game/ui/BattleCampsite/GoodsDisplayNode.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "varogame/Look.h"

namespace {
constexpr int FirstSkin = 100000;

void addNextButton(Dialog& dialog) {
    dialog.AddAgreeButton("ok", [](Dialog& shown) {
        shown.OnClose();
        MainResultManager::getInstance().checkResult();
    });
}

std::shared_ptr<Dialog> createNewHero(int skinId) {
    const auto dialog = std::make_shared<Dialog>();
    dialog->SetName("newHero");
    dialog->InitRoot();
    dialog->AddBg("NewHeroJoins", {620, 600});
    dialog->AddToRoot(Sprite::create("#main_shadow.png"), {.at = Vec2{0, -76}});
    dialog->AddToRoot(GoodsDisplayNode::Create(), {.at = Vec2{0, -76}, .scale = 0.9f})
        ->AddHeroSpine(skinId - FirstSkin);
    dialog->AddToRoot(label(ReadyText(i18n::getRoleName(skinId)), Style::Heading, 480), {.at = Vec2{0, -122}});
    addNextButton(*dialog);
    return dialog;
}

// From the old level to the new one.
std::shared_ptr<Dialog> createSeasonLevel(int from, int to) {
    const auto dialog = std::make_shared<Dialog>();
    dialog->SetName("seasonLevel");
    dialog->InitRoot();
    dialog->AddBg({"SeasonLevel", {to}}, {620, 440});
    const auto addLevel = [&](int level, float x, float scale) {
        const auto badge = dialog->AddToRoot(Sprite::create("#pb_level_bg.png"), {.at = Vec2{x, 20}, .scale = scale});
        badge->addChild(label(level, {30, Colors::White, 0}, 0.7f * badge->width()), badge->size().center());
    };
    addLevel(from, -130, 1.2f);
    dialog->AddToRoot(Sprite::create("#pb_arrow.png"), {.at = Vec2{-20, 20}})->setRotation(-90);
    addLevel(to, 120, 2);
    addNextButton(*dialog);
    return dialog;
}
} // namespace

MainResultManager& MainResultManager::getInstance() { return Modules::get<MainResultManager>(); }

void MainResultManager::addRoleSkin(int skinId) {
    _results.emplace_back([skinId] { Popup::Enqueue(createNewHero(skinId)); });
}

void MainResultManager::addLevelUp(int from, int to) {
    _results.emplace_back([from, to] { LevelUpLayer::show(from, to); });
}

void MainResultManager::addSeasonLevelUp(int from, int to) {
    _results.emplace_back([from, to] { Popup::Enqueue(createSeasonLevel(from, to)); });
}

void MainResultManager::checkResult() {
    if (_results.empty()) return;
    const auto show = std::move(_results.front());
    _results.pop_front();
    show();
}
