#include "app/layer/result/main/LevelUpLayer.h"

#include "app/i18n/i18n.h"
#include "app/layer/weapon/data/WeaponManager.h"
#include "app/ui/GeneralButton.h"
#include "app/ui/RichText.h"
#include "engine/Actions.h"
#include "engine/ColorRect.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/skeleton/Skeleton.h"
#include "game/tables/WeaponRows.h"
#include "game/ui/Popup.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr float HeadlineFromTop = 70;
constexpr float ButtonHeight = 70;
constexpr TextStyle PlainBlack{24, Colors::Black, 0};

// If the level unlocks several weapons, the text names the last one.
LocalText unlockStr(int level) {
    const auto weapons = WeaponManager::newLockWeaponList(level);
    if (weapons.empty()) return {};
    return {"解锁枪械: {1}", {i18n::getWeaponInfo(weapons.back()->id).name}};
}
} // namespace

void LevelUpLayer::show(int curLevel, int targetLevel) {
    Popup::Add(std::make_shared<LevelUpLayer>(curLevel, targetLevel));
}

LevelUpLayer::LevelUpLayer(int curLevel, int targetLevel) {
    addChild(ColorRect::create(Palette::shade(0.8f)));
    initShieldBtn();
    initBg();
    _bg->addChild(Skeleton::create("spine/levelUp/ui_zhsj"), Vec2{_bgSize.width / 2, _bgSize.height - HeadlineFromTop})
        ->play("animation", false);

    const LocalText unlocked = unlockStr(targetLevel);
    const float badgeHeight = unlocked.empty() ? 10 : 30;
    addBadge(curLevel, badgeHeight);
    _targetLevelNode = addBadge(targetLevel, badgeHeight);
    _targetLevelNode->setVisible(false);
    if (!unlocked.empty()) {
        _unlockLabel = addChild(label(unlocked, PlainBlack, 0.9f * _bgSize.width), Director::center() - Vec2{0, 36});
        _unlockLabel->setVisible(false);
    }
    after(0.8f, [this] { playLevelUp(); });
}

void LevelUpLayer::initShieldBtn() {
    addChild(ButtonFactory::touchFullScreenButton());
    onBackKey(*this, [this] {
        if (_canClose) sureCallback();
    });
}

void LevelUpLayer::initBg() {
    setBg();
    _bg = addChild(NineSlice::create("#pb_bg_02.png", _bgSize), Director::center());
}

void LevelUpLayer::setBg(Size bgSize) { _bgSize = bgSize; }

std::shared_ptr<Sprite> LevelUpLayer::createBadge(int level) {
    auto badge = Sprite::create("#pb_level_bg.png");
    badge->addChild(label(level, {30, Colors::White, 0}, 0.7f * badge->width()), badge->size().center());
    return badge;
}

std::shared_ptr<Sprite> LevelUpLayer::addBadge(int level, float height) {
    return addChild(createBadge(level), Director::center() + Vec2{0, height});
}

void LevelUpLayer::playLevelUp() {
    using namespace Actions;
    _targetLevelNode->setVisible(true);
    _targetLevelNode->setScale(10);
    const auto addButton = call([this] { addSureButton(); });
    const auto onLanded = call([this, addButton] {
        if (!_unlockLabel) return addSureButton();
        _unlockLabel->setVisible(true);
        _unlockLabel->setOpacity(0);
        _unlockLabel->runAction(sequence({fadeIn(0.4f), addButton}));
    });
    _targetLevelNode->runAction(sequence({ease(Ease::BounceOut, scaleTo(0.5f, 1)), onLanded}));
}

void LevelUpLayer::addSureButton() {
    _canClose = true;
    _bg->addChild(getGeneralButton({.text = "ok",
                                    .buttonSize = {174, 70},
                                    .btnType = BUTTON_TYPE::CONTROL_BUTTON,
                                    .outlineSize = 2,
                                    .clickSelector = [this] { sureCallback(); }}),
                  {.at = Vec2{_bgSize.width / 2, ButtonHeight}, .name = "agree"});
}

void LevelUpLayer::sureCallback() { removeFromParent(); }

void LevelUpLayer::setTitle(const std::string& title, float offsetY) {
    const Vec2 place{_bgSize.width / 2, _bgSize.height - offsetY};
    const bool isPicture = title.find("png") != title.npos && !title.starts_with("png");
    if (isPicture) {
        _bg->addChild(RichText::getImage(title), place);
    } else {
        _bg->addChild(label(LocalText(title), {26, Colors::White, 2, Colors::Black}, 0.9f * _bgSize.width), place);
    }
}

void LevelUpLayer::setContent(const std::string& content) {
    const auto text = _bg->addChild(RichText::create());
    text->init({{.txt = content, .color = Colors::White}}, 0.8f * _bgSize.width);
    text->setPos({(_bgSize.width - text->getRenderWidth()) / 2, 0.51f * _bgSize.height + text->getHeight() / 2});
}
