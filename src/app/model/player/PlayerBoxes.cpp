#include "app/model/player/PlayerBoxes.h"

namespace classic {

void PlayerBoxes::openBox(ItemNode&) {}
void PlayerBoxes::cancelOpenBox() {}
void PlayerBoxes::successOpenBox(bool) {}
void PlayerBoxes::updateArrowSign() {}

} // namespace classic
