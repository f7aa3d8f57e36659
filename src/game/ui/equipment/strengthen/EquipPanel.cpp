#include "game/ui/equipment/strengthen/EquipPanel.h"

#include "app/i18n/i18n.h"
#include "engine/Actions.h"
#include "engine/NineSlice.h"
#include "game/ui/equipment/PropertyRows.h"

namespace EquipPanel {

namespace {
constexpr float NameWidth = 190;
constexpr float NameSpacing = 4;
constexpr float PanelGap = 8;
constexpr int ArrowCount = 3;
constexpr float ArrowDelay = 0.3f;
constexpr float ArrowFade = 0.6f;
} // namespace

std::shared_ptr<Node> CreateNamedHead(const EquipData& equip, const EquipData* former) {
    const auto head = EquipDefined::CreateHead(equip, former);
    const auto name = EquipDefined::ValueText(i18n::getEquip(equip.NameId()), 0, 24);
    name->setAdditionalKerning(NameSpacing);
    name->shrinkToWidth(NameWidth);
    const Node& bar = *head->children().back();
    head->addChild(name, {.at = Vec2{bar.boundingBox().x, head->height()}, .anchor = Anchor::TopLeft});
    return head;
}

std::shared_ptr<Node> Create(const EquipData& equip, const EquipData* former) {
    const auto panel = column({CreateNamedHead(equip, former), EquipDefined::CreateAllPropsArray(equip, former),
                               EquipDefined::CreateSuitName(equip)},
                              PanelGap);
    panel->setAnchor(Anchor::Top);
    return panel;
}

std::shared_ptr<Node> CreateArrows() {
    using namespace Actions;
    Nodes arrows;
    for (int i = 0; i < ArrowCount; ++i) {
        const auto arrow = fit(Sprite::create("#equip_ic_9.png"), {26, 26});
        const float wait = ArrowDelay * static_cast<float>(i);
        arrow->setOpacity(0);
        arrow->runAction(forever(
            sequence({delay(wait), fadeIn(0), fadeOut(ArrowFade), delay(ArrowDelay * (ArrowCount - 1) - wait)})));
        arrows.push_back(arrow);
    }
    return row(arrows, -10);
}

void RaiseField(NineSlice& field, NineSlice& tint, float room) {
    for (NineSlice* layer : {&field, &tint}) {
        layer->setSize({layer->width(), layer->height() - room});
        layer->setY(layer->position().y + room / 2);
    }
}

} // namespace EquipPanel
