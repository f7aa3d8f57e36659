#include "game/ui/game/grow/GrowUpDialog.h"

#include "app/messages_cn/pvebattle/PvebattleMessages.h"
#include "engine/Log.h"
#include "engine/Sprite.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/game/grow/GrowUpCards.h"
#include "varogame/Look.h"

void GrowUpDialog::OnEnterContext(const ViewArgs& args) {
    ViewContext::OnEnterContext(args);
    const auto* offers = args.get<GrowUpOffers>();
    if (!offers) return logError("[GrowUpDialog] nothing is offered");

    const auto sheet = DungeonLook::openSheet(*Root());
    sheet->addChild(DungeonLook::rays(Palette::Gold.withAlpha(110)), {.at = Vec2{0, 250}, .scale = 1.8f});
    DungeonLook::popIn(*sheet->addChild(DungeonLook::ribbon("won", "GrowUpTitle"), Vec2{0, 245}));
    sheet->addChild(label("GrowUpChoose", Style::Heading), Vec2{0, 165});
    _cards = sheet->addChild(std::make_shared<GrowUpCards>(*offers, [this](int i) { _Choose(i); }), Vec2{0, -75});
}

// The client never repeats the request by itself: if only the answer was lost, it would choose from the next offer.
void GrowUpDialog::_Choose(int index) {
    SendCG_CHOICE_BUFF({.index = index});
    _cards->Highlight(index);
    _cards->SetEnabled(false);
    Root()->after(GrowUpCards::AnswerPatience, [this] {
        _cards->Highlight(std::nullopt);
        _cards->SetEnabled(true);
    });
}
