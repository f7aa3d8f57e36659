// What the page and the dialog of the first top-up share.
#pragma once

class UIButton;

namespace FirstPay {

// Where gems are sold.
void openShop();
void claim(int promotionId, UIButton& button);

} // namespace FirstPay
