#include "app/scenes/guide/GameGuidePage.h"

#include "app/dialog/BaseDialog.h"
#include "app/manager/DialogManager.h"
#include "engine/Actions.h"
#include "engine/Director.h"
#include "engine/NineSlice.h"
#include "engine/Pictures.h"
#include "engine/Platform.h"
#include "engine/Sprite.h"
#include "game/guide/GameGuideNPC.h"
#include "game/ui/fight/DesktopKeys.h"
#include "varogame/BackKey.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace classic {
namespace {

constexpr Size PanelSize{890, 530};
constexpr Vec2 OwlPlace{-562, 111};
constexpr float OwlWidth = 150;
constexpr Vec2 MenuPlace{447, -271};
constexpr Vec2 PreviousPlace = MenuPlace + Vec2{-322, 0}, NextPlace = MenuPlace + Vec2{-124, 0};
constexpr Vec2 StickPlace{180, 130}; // in the pictures about walking
constexpr Outline TitleRim{{213, 48, 4}, 2}, ButtonRim{{22, 98, 183}, 2};

std::shared_ptr<UIButton> pageButton(const char* text, TapHandler onTap) {
    const auto button = UIButton::create(std::move(onTap));
    button->initSpriteLabel("#ggs_btn_1.png", {.text = text, .size = 30, .offset = {0, 5}, .outline = ButtonRim});
    return button;
}

} // namespace

std::shared_ptr<GameGuidePage> GameGuidePage::Create(GuideTypes type) {
    const auto data = GameGuideDefined::PageOf(type);
    return data ? std::make_shared<GameGuidePage>(type, *data) : nullptr;
}

GameGuidePage::GameGuidePage(GuideTypes type, const GameGuideDefined::PageData& data) : _type(type), _data(data) {
    addChild(ButtonFactory::shade(0.6f));
    const auto root = addChild(Node::create());
    root->addChild(NineSlice::create("#pb_explain_bg.png", PanelSize));
    root->addChild(Sprite::create("#ui_layer_info_bg_light.png"),
                   {.at = Vec2{-439, -253}, .anchor = Anchor::BottomLeft});
    _content = root->addChild(Sprite::create(pictureOf(0)));
    if (type == GuideTypes::Move) {
        const auto keys = _content->addChild(Node::create(), StickPlace);
        keys->setScale(1.5F);
        DesktopKeys::AddMoveCaps(*keys, {}, 50, false);
    }

    const auto title = root->addChild(Sprite::create("#ggs_titile_bg.png"), Vec2{-327, 240});
    title->addChild(label(data.title, {30, Colors::White, TitleRim.width, TitleRim.color}, title->width() - 40),
                    title->size().center() + Vec2{0, 5});
    // On a narrow screen the owl stands closer to the middle.
    const float left = OwlWidth / 2 - Director::center().x;
    _npc = root->addChild(GameGuideNPC::Create(), Vec2{std::max(OwlPlace.x, left), OwlPlace.y});
    addButtons(*root);
    addSkipButton(*root);
    onBackKey(*this, [this] { askToSkip(); });
    show(0);

    using namespace Actions;
    root->setScale(0.3F);
    root->runAction(sequence({scaleTo(0.15F, 1.1F), scaleTo(0.08F, 0.95F), scaleTo(0.08F, 1)}));
}

void GameGuidePage::addButtons(Node& root) {
    _previous = root.addChild(pageButton("上一步", [this] { show(_index - 1); }), PreviousPlace);
    _next = root.addChild(pageButton("下一步", [this] { show(_index + 1); }), NextPlace);
    _finish = root.addChild(pageButton("了解", [this] { finish(); }), NextPlace);
}

void GameGuidePage::addSkipButton(Node& root) {
    const Size half = Director::size() * 0.5F;
    const auto skip = root.addChild(UIButton::create([this] { askToSkip(); }), Vec2{half.width - 80, 50 - half.height});
    skip->initLabel({.text = "跳过", .size = 24});
    skip->setOpacity(0);
    skip->runAction(Actions::sequence({Actions::delay(0.31F), Actions::fadeIn(0.5F)}));
}

std::string GameGuidePage::pictureOf(size_t index) const {
    return fmt::format("bg_guide/ggs_bg_{}_{}{}.png", static_cast<int>(_type), index + 1,
                       Platform::isDesktop() ? "_keys" : "");
}

void GameGuidePage::show(size_t index) {
    if (index >= _data.tips.size()) return;
    _index = index;
    const bool isLast = index + 1 == _data.tips.size();
    _previous->setVisible(index > 0);
    _next->setVisible(!isLast);
    _finish->setVisible(isLast);
    _content->setPicture(pictureOf(index));
    _npc->SetText({_data.tips[index], DesktopKeys::Letters()});
}

void GameGuidePage::finish() {
    if (_endCallFunc) _endCallFunc();
    removeFromParent();
}

void GameGuidePage::askToSkip() {
    auto* dialog = DialogManager::openDialog<BaseDialog>({.sureCallback = [self = Weak<GameGuidePage>(this)](auto&) {
        if (self && self->_skipCallFunc) self->_skipCallFunc();
    }});
    if (!dialog) return;
    dialog->setTitle("引导");
    dialog->setContent("是否跳过所有引导教程？");
    dialog->setSureBtn();
    dialog->setCancelBtn();
}

void GameGuidePage::RunDelay(float time) {
    setVisible(false);
    after(time, [this] { setVisible(true); });
}

// Nobody else shows the pictures, and they are large.
void GameGuidePage::onExit() {
    _content->setPicture("#ggs_btn_1.png");
    for (size_t index = 0; index < _data.tips.size(); ++index) Pictures::releaseTexture(pictureOf(index));
}

} // namespace classic
