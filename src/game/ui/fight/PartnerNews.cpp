#include "game/ui/fight/PartnerNews.h"

#include "engine/Actions.h"
#include "varogame/Look.h"

void PartnerNews::Say(Node& head, const LocalText& text, Vec2 at) {
    using namespace Actions;
    constexpr std::string_view Name = "partnerNews";
    head.removeChildByName(Name);
    const auto line = head.addChild(label(text, Style::Body.in(Palette::Gold)),
                                    {.at = at, .anchor = Anchor::Left, .z = 1, .name = std::string(Name)});
    line->runAction(sequence({delay(4), fadeOut(0.5f), removeSelf()}));
}
