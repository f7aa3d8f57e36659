#include "app/layer/result/main/MainResultManager.h"

#include "app/i18n/i18n.h"
#include "engine/Modules.h"
#include "engine/Sprite.h"
#include "game/ui/BattleCampsite/GoodsDisplayNode.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/Dialog.h"
#include "varogame/Look.h"

namespace {
constexpr int FirstSkin = 100000;

std::shared_ptr<Dialog> createNewHero(int skinId) {
    const auto dialog = std::make_shared<Dialog>();
    dialog->SetName("newHero");
    dialog->InitRoot();
    dialog->AddBg("NewHeroJoins", {620, 600});
    dialog->AddToRoot(Sprite::create("#main_shadow.png"), {.at = Vec2{0, -76}});
    dialog->AddToRoot(GoodsDisplayNode::Create(), {.at = Vec2{0, -76}, .scale = 0.9f})
        ->AddHeroSpine(skinId - FirstSkin);
    dialog->AddToRoot(label(ReadyText(i18n::getRoleName(skinId)), Style::Heading, 480), {.at = Vec2{0, -122}});
    dialog->AddAgreeButton("ok", [](Dialog& shown) {
        shown.OnClose();
        MainResultManager::getInstance().checkResult();
    });
    return dialog;
}
} // namespace

MainResultManager& MainResultManager::getInstance() { return Modules::get<MainResultManager>(); }

void MainResultManager::addRoleSkin(int skinId) { _roleSkins.push_back(skinId); }

void MainResultManager::checkResult() {
    if (_roleSkins.empty()) return;
    const int skinId = _roleSkins.front();
    _roleSkins.pop_front();
    Popup::Enqueue(createNewHero(skinId));
}
