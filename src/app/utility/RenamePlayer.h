// Asks the server for a new name and applies what it grants, whatever has become of the screen that asked.
#pragma once

#include <functional>
#include <string>

#include "app/utility/AskServer.h"

struct GC_RESET_ROLE_NAME;

// `onAnswer` comes after the profile has been changed.
void renamePlayer(const std::string& name, std::function<void(const GC_RESET_ROLE_NAME& reply)> onAnswer,
                  AskOptions options = {});
