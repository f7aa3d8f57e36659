// The buttons around the lobby's stage, and the marks on them.
#pragma once

#include "varogame/UIButton.h"

enum class BtnType { normal = 1, small = 2 };

// Shows "#main_btn_<name>.png" on the background of its type; a normal button also has the text `name`.
std::shared_ptr<UIButton> getMainBtn(std::string_view name, BtnType type, TapHandler callFunc);
// A red plate with a number at the upper right of a normal button; 0 removes it.
void showCount(UIButton& button, int count);
