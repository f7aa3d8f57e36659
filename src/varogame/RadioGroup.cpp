#include "varogame/RadioGroup.h"

#include "engine/NineSlice.h"

namespace {
constexpr float SideMargin = 10;
constexpr float IconGap = 6;
constexpr float IconShare = 0.6f; // of the button's height

std::shared_ptr<Node> makeFace(const RadioGroup::Face& look, const RadioTab& tab, Size size) {
    const auto face = look.picture.empty() ? Node::create(size) : NineSlice::create(look.picture, size);
    std::vector<std::shared_ptr<Node>> row;
    float room = size.width - 2 * SideMargin;
    if (!tab.icon.empty()) {
        const auto icon = Sprite::create(tab.icon);
        icon->setScale(std::min(1.f, size.height * IconShare / icon->height()));
        room -= icon->boundingBox().width + IconGap;
        row.push_back(icon);
    }
    const auto label = UILanguageLabel::create(
        {.text = tab.text, .size = look.label.size, .color = look.label.color, .outline = look.label.outline});
    label->shrinkToWidth(room);
    row.push_back(label);

    const Vec2 corner = size.center() + look.label.offset - lineUp(row, Direction::Horizontal, IconGap).center();
    for (const auto& node : row) face->addChild(node, node->position() + corner);
    return face;
}

std::shared_ptr<RadioGroup> tabGroup(Direction direction, Size buttonSize, std::vector<RadioTab> tabs,
                                     RadioGroup::Handler onChosen) {
    return RadioGroup::create({.buttons = std::move(tabs),
                               .buttonSize = buttonSize,
                               .direction = direction,
                               .space = 8,
                               .eventHandler = std::move(onChosen)});
}
} // namespace

std::shared_ptr<RadioGroup> RadioGroup::create(const Params& params) { return std::make_shared<RadioGroup>(params); }

RadioGroup::RadioGroup(const Params& params) {
    setLayoutParams(params.direction, params.space);
    for (const RadioTab& tab : params.buttons) {
        auto button = UIRadioBoxButton::create();
        button->initMuchNode(makeFace(params.normal, tab, params.buttonSize),
                             makeFace(params.selected, tab, params.buttonSize));
        addRadioBoxButton(std::move(button));
    }
    setHighlightedByIndex(params.selectIndex);
    registerControlEventHandler(params.eventHandler);
}

namespace RadioGroupFactory {
std::shared_ptr<RadioGroup> createSelectSexGroup(Handler onChosen) {
    return tabGroup(Direction::Horizontal, {190, 64}, {{"Male", "#pb_gender_m.png"}, {"Female", "#pb_gender_w.png"}},
                    std::move(onChosen));
}

std::shared_ptr<RadioGroup> createSelectTurntable(Handler onChosen) {
    return tabGroup(Direction::Horizontal, {210, 60}, {{"sportsWheel"}, {"dungeonWheel"}}, std::move(onChosen));
}

std::shared_ptr<RadioGroup> createGameModelGroup(Handler onChosen) {
    return tabGroup(Direction::Horizontal, {170, 56}, {{"competitive"}, {"challenge"}}, std::move(onChosen));
}

std::shared_ptr<RadioGroup> createChatPage(Handler onChosen) {
    return tabGroup(Direction::Horizontal, {160, 56}, {{"worldChat"}}, std::move(onChosen));
}

std::shared_ptr<RadioGroup> createProfileGameTypeRadioGroup(std::vector<RadioTab> tabs, Handler onChosen) {
    return tabGroup(Direction::Horizontal, {140, 52}, std::move(tabs), std::move(onChosen));
}

std::shared_ptr<RadioGroup> createPropNodeRadioGroup(std::vector<RadioTab> tabs, Handler onChosen) {
    return tabGroup(Direction::Horizontal, {200, 64}, std::move(tabs), std::move(onChosen));
}

std::shared_ptr<RadioGroup> createBattleGoodsGroup(std::vector<RadioTab> tabs, Handler onChosen) {
    return tabGroup(Direction::Vertical, {90, 92}, std::move(tabs), std::move(onChosen));
}

std::shared_ptr<RadioGroup> createRankListRadioGroup(std::vector<RadioTab> tabs, Handler onChosen) {
    return tabGroup(Direction::Vertical, {220, 76}, std::move(tabs), std::move(onChosen));
}

std::shared_ptr<RadioGroup> createRankColumnRadioGroup(std::vector<RadioTab> tabs, Handler onChosen) {
    return tabGroup(Direction::Vertical, {150, 64}, std::move(tabs), std::move(onChosen));
}

std::shared_ptr<RadioGroup> createEquipGroup(Handler onChosen, bool strengtheningIsNew) {
    auto group =
        tabGroup(Direction::Vertical, {130, 90}, {{"Equipment"}, {"Enhance"}, {"Salvage"}}, std::move(onChosen));
    if (strengtheningIsNew) {
        Node& face = *group->getRadioButtons()[1]->getNormalNode();
        const Vec2 corner = face.size().at(Anchor::TopRight) - Vec2{10, 10};
        face.addChild(Sprite::create("#pb_red_dot.png"), {.at = corner, .name = "red"});
    }
    return group;
}
} // namespace RadioGroupFactory
