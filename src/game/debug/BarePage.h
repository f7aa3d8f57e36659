// An empty page with a way back, on which developers look at a single part of the game.
//     openBarePage("Skydiving").addChild(createSkydiving(6009), Director::center());
#pragma once

#include <string_view>

class StackView;

StackView& openBarePage(std::string_view title);
