#include "game/utility/LobbySlots.h"

#include "engine/Node.h"
#include "game/GameDefined.h"

using G_GameDefined::slots;

namespace G_Utility {

void SetGameType(int gameType) { slots().GameType = gameType; }
void SetMatchRaidsId(int id) { slots().matchRaidsId = id; }
void Invite(Node* dialog) { slots().Invite = dialog; }
void ComeInDialog(Node* dialog) { slots().ComeIn = dialog; }

void InMapButtonArray(Node* button, std::optional<size_t> index) {
    auto& buttons = slots().InMapButtonArray;
    const size_t place = std::min(index.value_or(buttons.size()), buttons.size());
    buttons.emplace(buttons.begin() + static_cast<std::ptrdiff_t>(place), button);
}

void CleanInMapButton() { slots().InMapButtonArray.clear(); }

void AddBlacklist(int64_t userId) { slots().Blacklist.insert(userId); }
bool InBlacklist(int64_t userId) { return slots().Blacklist.contains(userId); }

} // namespace G_Utility
