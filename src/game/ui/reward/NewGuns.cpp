#include "game/ui/reward/NewGuns.h"

#include "app/i18n/i18n.h"
#include "app/layer/skin/HeroShowcase.h"
#include "app/utility/Sound.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/ui/Popup.h"
#include "game/ui/dialog/DialogParts.h"
#include "varogame/Look.h"

namespace {
constexpr Size CardSize{640, 560};
constexpr Vec2 FigurePlace{0, -96};
constexpr float Lowered = 70; // so that a notice has its place above the banner
} // namespace

void NewGuns::Show(int heroId) {
    // The cards come one after the other: they have no ground, so one below would shine through.
    auto* shown = dynamic_cast<NewGuns*>(Popup::GetDialogByName("NewGuns"));
    shown ? shown->_others.push_back(heroId) : Popup::Enqueue(Create(heroId));
}

NewGuns::NewGuns(int heroId) {
    InitRoot();
    SetBgOpacity(0.75f);
    _root->setY(-Lowered);
    const ShortTextInfo texts = i18n::GunInfo(heroId);
    AddToRoot(std::make_shared<HeroShowcase>(), {.at = FigurePlace})->show(heroId);
    const auto banner =
        AddToRoot(Sprite::create("#skin_equip_top2.png"), {.at = Vec2{0, CardSize.height / 2 + 20}, .name = "banner"});
    banner->addChild(label("NewWeaponJoins", Style::Heading, 250), pinTo(*banner, Anchor::Center, {0, 8}));
    AddToRoot(column({label(ReadyText(texts.name), Style::Banner.in(Palette::Gold), CardSize.width),
                      label(ReadyText(texts.desc), Style::Body, CardSize.width)},
                     8),
              {.at = Vec2{0, -170}, .anchor = Anchor::Center});
    DialogParts::AddTapToCloseHint(*_root, CardSize, Palette::Cream);
}

void NewGuns::OnClose() {
    Dialog::OnClose();
    for (const int hero : std::exchange(_others, {})) Show(hero);
}

void NewGuns::_OnShowEnd() {
    Dialog::_OnShowEnd();
    playEffect("music/growup_popup.wav");
    DialogParts::AddBurst(*_root);
}
