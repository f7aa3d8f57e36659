// The buttons round the lobby's stage, and what lies on them.
#pragma once

#include "varogame/UIButton.h"

enum class BtnType { normal = 1, small = 2 };

// "#main_btn_<name>.png" on the kind's ground; a normal one also has the text of that name.
std::shared_ptr<UIButton> getMainBtn(std::string_view name, BtnType type, TapHandler callFunc);
// A red plate with a number at the upper right of a normal button; 0 removes it.
void showCount(UIButton& button, int count);
