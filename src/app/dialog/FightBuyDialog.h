// Gem packs for a player who has too few gems to come back into a fight. Once gems have been paid for, the dialog asks
// for the new life itself.
#pragma once

#include <functional>

#include "engine/Node.h"

class FightBuyDialog : public Node {
public:
    static std::shared_ptr<FightBuyDialog> Create() { return std::make_shared<FightBuyDialog>(); }

    FightBuyDialog();

    void RegisterCloseCallBack(std::function<void()> func) { _onClose = std::move(func); }

private:
    struct Pack {
        int id;
        int gems;
        int price;
    };
    static const Pack Packs[];

    std::shared_ptr<Node> CreatePack(const Pack& pack);
    void _OnClickBuy(int id);
    void _OnClickClose();
    void _OnBuySucess();

    std::function<void()> _onClose;
};
