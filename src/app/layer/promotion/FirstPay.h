// What the page and the dialog of the first top-up share.
#pragma once

class UIButton;

namespace FirstPay {

// Where the lobby sells gems.
void openShop();
void claim(int promotionId, UIButton& button);

} // namespace FirstPay
