#include "game/guide/GuideUnLockDialog.h"

#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "varogame/BackKey.h"
#include "varogame/Look.h"

namespace {
constexpr float BannerHeight = 380;
constexpr float NameWidth = 190;
constexpr TextStyle FeatureName{24, Colors::White, 3, {98, 36, 18}};

struct Feature {
    int matchTimes;
    std::string_view icon;
    const char* name;
    float x = 0;
};

constexpr Feature Features[] = {
    {1, "#ui_guide_icon_eq.png", "装备功能"},
    {2, "#ui_guide_icon_lk.png", "转盘功能"},
    {3, "#ui_guide_icon_tm.png", "组队", -150},
    {3, "#ui_guide_icon_qh.png", "装备-强化", 150},
};
} // namespace

std::shared_ptr<GuideUnLockDialog> GuideUnLockDialog::Create(int matchTimes) {
    return std::make_shared<GuideUnLockDialog>(matchTimes);
}

GuideUnLockDialog::GuideUnLockDialog(int matchTimes) {
    InitRoot(false);
    GuideUnLockDialog::AddBg();
    AddUnlockItem(matchTimes);
    onBackKey(*this, [this] {
        if (!_topMask) _OnClickSpace();
    });
}

void GuideUnLockDialog::AddBg(const LocalText&, Size) {
    AddToRoot(NineSlice::create("#ui_guide_unlock_bg.png", {Director::size().width, BannerHeight}))->setOpacity(153);
    AddToRoot(Sprite::create("#ui_guide_unlock_light.png"), {.at = Vec2{0, 237}});
    AddToRoot(Sprite::create("#ui_guide_star.png"), {.at = Vec2{-195, 194}});
    AddToRoot(Sprite::create("#ui_guide_star.png"), {.at = Vec2{195, 194}})->setFlippedX(true);
    AddToRoot(Sprite::create("#ui_guide_unlock_title.png"), {.at = Vec2{0, 209}});
}

void GuideUnLockDialog::AddUnlockItem(int matchTimes) {
    for (const Feature& feature : Features) {
        if (feature.matchTimes != matchTimes) continue;
        const auto item = AddToRoot(Node::create(), {.at = Vec2{feature.x, 0}});
        item->addChild(Sprite::create("#ui_guide_unlock_bglight.png"), Vec2{0, 40});
        item->addChild(Sprite::create(feature.icon), Vec2{0, 40});
        item->addChild(Sprite::create("#ui_guide_ unlock_namebg.png"), Vec2{0, -120});
        item->addChild(label(feature.name, FeatureName, NameWidth), Vec2{0, -120});
    }
}

void GuideUnLockDialog::_OnClickSpace() { removeFromParent(); }
