#include "app/layer/skin/attribute/SkinAttributeDialog.h"

#include "app/i18n/i18n.h"
#include "app/layer/skin/SkinDataManager.h"
#include "app/layer/skin/attribute/GrowupEffect.h"
#include "app/messages_cn/weapon/WeaponMessages.h"
#include "app/utility/AskServer.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "engine/text/BitmapLabel.h"
#include "engine/ui/Arrange.h"
#include "varogame/ButtonFactory.h"
#include "varogame/Look.h"

namespace {
constexpr Size LineSize{298, 56};
constexpr Size ValueBox{174, 44};
constexpr Size PowerSize{604, 60};
constexpr Size PowerBox{226, 48};
constexpr float CaptionWidth = 90;
constexpr float ColumnX = 153;
constexpr Vec2 ButtonPlace{0, -134};
constexpr Color LineColor{60, 44, 40};
constexpr TextStyle TitleStyle{30, Colors::White, 2, {107, 2, 0}};
constexpr float CountTime = 0.5f;

SkinDataManager& roster() { return SkinDataManager::getInstance(); }

std::string numberText(double number, int decimals) { return fmt::format("{:.{}f}", number, decimals); }

std::shared_ptr<Node> createLineGround(Size size) {
    const auto ground = NineSlice::create("#public_white_fillet.png", size);
    ground->setColor(LineColor);
    return ground;
}

// Three signs that light up one after the other.
std::shared_ptr<Node> createTitleArrows() {
    using namespace Actions;
    const auto arrows = Node::create({45, 34});
    for (int i = 0; i < 3; ++i) {
        const auto arrow =
            arrows->addChild(Sprite::create("#skin_dialog_arrows2.png"), Vec2{7.5f + 15 * static_cast<float>(i), 17});
        arrow->setOpacity(0);
        const float turn = 0.5f * static_cast<float>(i);
        arrow->runAction(forever(sequence({delay(turn), fadeIn(0), fadeOut(1), delay(1 - turn)})));
    }
    return arrows;
}
} // namespace

std::shared_ptr<SkinAttributeDialog> SkinAttributeDialog::Create(const SkinItemData& hero, bool isUpLevel) {
    return std::make_shared<SkinAttributeDialog>(hero, isUpLevel);
}

SkinAttributeDialog::SkinAttributeDialog(const SkinItemData& hero, bool isUpLevel) {
    InitRoot();
    AddBg();
    AddClose();
    // Without the button the values have the panel to themselves.
    const float top = isUpLevel ? 100 : 50;
    _damage = AddLine("Attack Power", {ColumnX, top}, Palette::Red);
    _hp = AddLine("HP", {-ColumnX, top}, Palette::Lime);
    _armor = AddLine("Defense", {-ColumnX, top - 64}, Color::hex(0x3f8cf2));
    _attackSpeed = AddLine("Attack Speed", {ColumnX, top - 64}, Palette::Sky, 2);
    _power = AddPowerLine(top - 132);
    if (const HeroLevel* level = hero.LevelData()) {
        _damage.value->setString(numberText(level->damage, 0));
        _hp.value->setString(numberText(level->hp, 0));
        _armor.value->setString(numberText(level->armor, 0));
        _attackSpeed.value->setString(numberText(level->attackSpeed, 2));
    }
    if (!isUpLevel)
        AddTitle(hero);
    else if (!hero.IsTopLevel())
        showUpLeveUI(hero);
}

SkinAttributeDialog::Line SkinAttributeDialog::AddLine(const char* caption, Vec2 at, Color tint, int decimals) {
    const auto ground = AddToRoot(createLineGround(LineSize), {.at = at});
    const float middle = LineSize.height / 2;
    ground->addChild(paragraph(caption, Style::Note.in(Palette::Cream), {CaptionWidth, LineSize.height - 4}),
                     {.at = Vec2{14, middle}, .anchor = Anchor::Left});
    const auto box = ground->addChild(NineSlice::create("#skin_attribute_bg.png", ValueBox),
                                      {.at = Vec2{LineSize.width - 8, middle}, .anchor = Anchor::Right});
    const auto effect = box->addChild(std::make_shared<GrowupEffect>(ValueBox, tint), box->size().center());
    const float line = ValueBox.height / 2;
    const auto value = box->addChild(label({}, Style::Body), {.at = Vec2{14, line}, .anchor = Anchor::Left});
    const auto gain = box->addChild(label({}, Style::Note.in(Palette::Lime), 78),
                                    {.at = Vec2{ValueBox.width - 10, line}, .anchor = Anchor::Right});
    return {value, gain, effect, decimals};
}

SkinAttributeDialog::Line SkinAttributeDialog::AddPowerLine(float y) {
    const auto ground = AddToRoot(createLineGround(PowerSize), {.at = Vec2{0, y}});
    const float middle = PowerSize.height / 2;
    ground->addChild(Sprite::create(i18n::getSpriteName("#main_force_weapon.png")), Vec2{130, middle});
    const auto box = ground->addChild(NineSlice::create("#skin_attribute_bg.png", PowerBox), Vec2{350, middle});
    const auto effect = box->addChild(std::make_shared<GrowupEffect>(PowerBox, Palette::Gold), box->size().center());
    const auto value = box->addChild(
        BitmapLabel::create({.text = std::to_string(roster().GetSelectLevelPower()), .font = "fonts/force_normal.fnt"}),
        {.at = Vec2{16, PowerBox.height / 2}, .anchor = Anchor::Left, .scale = 0.9f});
    const auto gain =
        ground->addChild(BitmapLabel::create({.font = "fonts/force_up.fnt"}),
                         {.at = Vec2{350 + PowerBox.width / 2 + 12, middle}, .anchor = Anchor::Left, .scale = 0.9f});
    return {value, gain, effect};
}

void SkinAttributeDialog::AddTitle(const SkinItemData& hero) {
    _AddTitle(ReadyText(fmt::format("{} {}", hero.name, i18n::text("Stats"))), TitleStyle);
}

void SkinAttributeDialog::AddUpLevelTitle(const SkinItemData& hero) {
    const std::string level = i18n::text("Level");
    const int now = hero.level.get();
    const auto before = label(ReadyText(fmt::format("{} {}{}", hero.name, level, now)), TitleStyle, 330);
    const auto after = label(ReadyText(fmt::format("{}{}", level, now + 1)), TitleStyle, 130);
    AddToRoot(row({before, createTitleArrows(), after}, 14), {.at = _titlePlace, .anchor = Anchor::Center});
}

void SkinAttributeDialog::AddUpButton(int goldCost) {
    const auto button = std::make_shared<IconButton>(IconButton::Params{.face = "#pb_btn_03.png",
                                                                        .size = {266, 86},
                                                                        .title = "upgrade",
                                                                        .icon = "#main_gold.png",
                                                                        .caption = goldCost});
    button->registerControlEventHandler([this] { SendUpLevelMsg(); });
    AddToRoot(button, {.at = ButtonPlace, .name = "levelUp"});
}

void SkinAttributeDialog::showUpLeveUI(const SkinItemData& hero) {
    const HeroLevel& old = *hero.LevelData();
    const HeroLevel& next = *hero.LevelData(1);
    const int power = roster().GetSelectLevelPower(1) - roster().GetSelectLevelPower();
    std::vector<std::pair<const Line*, double>> gains{{&_damage, next.damage - old.damage},
                                                      {&_hp, next.hp - old.hp},
                                                      {&_armor, next.armor - old.armor},
                                                      {&_attackSpeed, next.attackSpeed - old.attackSpeed},
                                                      {&_power, power}};
    std::erase_if(gains, [](const auto& gain) { return gain.second <= 0; });
    constexpr float Stagger = 0.1f;
    for (size_t i = 0; i < gains.size(); ++i) {
        const auto [line, gain] = gains[i];
        setProperty(*line, gain, Stagger * static_cast<float>(i + 1),
                    Stagger * static_cast<float>(gains.size() - i - 1));
    }
    AddUpButton(old.goldCost);
    AddUpLevelTitle(hero);
    // A late reply may raise the level, and with it the price.
    keep(hero.level.bind([this](int) { OnClose(); }));
}

void SkinAttributeDialog::setProperty(const Line& line, double gain, float delay, float endDelay) {
    using namespace Actions;
    const auto count = [gain, decimals = line.decimals](Node& node, float progress) {
        static_cast<Label&>(node).setString("+" + numberText(gain * progress, decimals));
    };
    line.gain->runAction(sequence({Actions::delay(delay), tween(CountTime, count)}));
    line.effect->RunFlashAction(delay, endDelay);
}

// The roster applies the reply, as the dialog closes at once.
void SkinAttributeDialog::SendUpLevelMsg() {
    const auto& hero = roster().selectItemData.selectData.get();
    askServer<GC_USER_WEAPON_UP_LV>(CG_USER_WEAPON_UP_LV{hero->RoleId()}, [] {});
    OnClose();
}
