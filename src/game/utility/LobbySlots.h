// The setters of the lobby's slots in G_GameDefined.
#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>

class Node;

namespace G_Utility {

void SetGameType(int gameType);
void SetMatchRaidsId(int id);
// Null when the dialog closes.
void Invite(Node* dialog);
void ComeInDialog(Node* dialog);

// `index` counts from 0; without one, or beyond the end, the button is appended.
void InMapButtonArray(Node* button, std::optional<size_t> index = std::nullopt);
void CleanInMapButton();

void AddBlacklist(int64_t userId);
bool InBlacklist(int64_t userId);

} // namespace G_Utility
