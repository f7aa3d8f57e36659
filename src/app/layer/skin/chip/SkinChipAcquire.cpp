#include "app/layer/skin/chip/SkinChipAcquire.h"

#include "app/i18n/i18n.h"
#include "engine/NineSlice.h"
#include "engine/ui/ListView.h"
#include "game/ui/ViewRoute.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"
#include "varogame/UIBMLabel.h"

namespace {
constexpr Size FrameSize{590, 420};
constexpr Size InnerSize{520, 262};
constexpr Size ListSize{467, 212};
constexpr Size EntrySize{467, 99};
constexpr float EntryGap = 10;
constexpr Vec2 InnerPlace{0, -6};
constexpr Color InnerColor{150, 124, 97};
constexpr Color HintColor{112, 90, 70};

struct Source {
    const char* text;
    const char* icon;
    const char* route;
};
constexpr Source Adventure{"getByAdventure", "#skin_maoxian.png", "LevelLayer"};
constexpr Source LuckyWheel{"getByWheel", "#skin_zhuanpan.png", "LuckyTurntableView"};

std::shared_ptr<UIButton> createEntry(const Source& source, std::function<void()> onTap) {
    const auto button = ButtonFactory::pictureButton("#skin_turnTable.png", std::move(onTap));
    button->setEnableScroll(true);
    Node& face = *button->getNormalNode();
    const float middle = EntrySize.height / 2;
    face.addChild(Sprite::create(i18n::getSpriteName(source.icon)), Vec2{62, middle});
    face.addChild(label(source.text, Style::Body, 280), {.at = Vec2{116, middle}, .anchor = Anchor::Left});
    face.addChild(Sprite::create("#skin_triangle.png"), Vec2{EntrySize.width - 42, middle});
    return button;
}
} // namespace

SkinChipAcquire::SkinChipAcquire(Kind kind) {
    InitRoot();
    addBg();
    addUI(kind);
}

void SkinChipAcquire::addBg() {
    AddToRoot(NineSlice::create("#dialog_bg1.png", FrameSize))->setRotation(-2);
    AddToRoot(NineSlice::create("#dialog_bg2.png", FrameSize));
    AddToRoot(NineSlice::create("#dialog_bg3.png", {InnerSize.width + 18, InnerSize.height + 18}), {.at = InnerPlace});
    AddToRoot(NineSlice::create("#public_white_fillet.png", InnerSize), {.at = InnerPlace})->setColor(InnerColor);
    AddToRoot(ButtonFactory::touchButton(InnerSize), {.at = InnerPlace});
    const auto banner = AddToRoot(Sprite::create("#skin_equip_top2.png"), {.at = Vec2{0, FrameSize.height / 2 - 16}});
    const auto star = [] { return fit(Sprite::create("#skin_equip_start.png"), {34, 34}); };
    banner->addChild(row({star(), label("Source", Style::Heading, 160), star()}, 8),
                     pinTo(*banner, Anchor::Center, {0, 8}));
}

void SkinChipAcquire::addUI(Kind kind) {
    const auto list = AddToRoot(ListView::create(ListSize, EntryGap), {.at = InnerPlace - ListSize.center()});
    const auto add = [&](const Source& source) {
        list->pushItem(createEntry(source, [this, route = source.route] { ItemClick(route); }));
    };
    add(Adventure);
    if (kind != Kind::Fragments) add(LuckyWheel);
    AddToRoot(UIBMLabel::Create({.text = i18n::text("closeTips"), .font = "fonts/equip_prop.fnt", .color = HintColor}),
              {.at = Vec2{0, -FrameSize.height / 2 + 34}, .scale = 0.7f});
}

void SkinChipAcquire::ItemClick(const char* route) {
    ViewRoute::current().GoTo(route);
    OnClose();
}
