#include "game/ui/main/ComeInGameDialog.h"

#include "app/manager/NetworkManager.h"
#include "app/messages_cn/coteriepartner/CoteriepartnerMessages.h"
#include "engine/Sprite.h"
#include "engine/ui/Arrange.h"
#include "game/GameDefined.h"
#include "game/ui/game/DungeonLook.h"
#include "game/ui/photo/PhotoCache.h"
#include "varogame/Look.h"

namespace {

constexpr Size ChoiceRoom{570, 90};

LocalText nameOfMode(const ComeInGameDialog::Data& data) {
    if (!G_GameDefined::IsDungeon(data.mode)) return "BattleLoadPair";
    return ReadyText(DungeonLook::dungeonTexts(data.raidsId).name);
}

Dialog::Callback answer(int ready) {
    return [ready](Dialog& asked) {
        asked.OnClose();
        NetworkManager::sendAsyncMessage(CG_MATCH_READY_STATE{.state = ready});
    };
}

} // namespace

ComeInGameDialog::ComeInGameDialog(const Data& data) {
    InitRoot();
    AddBg("TeamPlaysNext");
    const auto who = row({G_PhotoCache::CreateSexSign(data.sex),
                          label({"PartnerHasChosen", {data.name}}, Style::Body, ChoiceRoom.width - 40)},
                         10);
    AddToRoot(
        column({who, paragraph(nameOfMode(data), Style::Heading.in(Palette::Gold), ChoiceRoom, Align::Center)}, 16),
        {.at = Vec2{0, 15}, .anchor = Anchor::Center});
    AddBackButton("cancel", answer(0));
    AddAgreeButton("ok", answer(1));
}
