#include "app/layer/guide/view/GuideDescBox.h"

#include "varogame/Plate.h"

GuideDescBox::GuideDescBox(const LocalText& desc) {
    constexpr Size Panel{400, 200};
    constexpr float Margin = 20;
    addChild(plate(Panel, {208, 225, 243}));
    const Size room{Panel.width - 2 * Margin, Panel.height - 2 * Margin};
    addChild(paragraph(desc, {20, Palette::Ink, 0}, room, Align::Center),
             {.at = Vec2{0, Panel.height / 2 - Margin}, .anchor = Anchor::Top});
}
