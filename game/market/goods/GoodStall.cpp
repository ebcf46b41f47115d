#include "game/market/goods/GoodStall.h"

#include "game/market/goods/GoodsList.h"

DESCRIBE(GoodStall) { NEEDED(_good) }

std::string GoodStall::Value() const { return "Power " + _good->Tell(_good->Factors().front()); }
Ref<Template> GoodStall::ConfirmPopup() const { return _good->List().ConfirmPopup(); }
std::function<void()> GoodStall::Reward() const {
    return [good = _good] {
        good->Reveal();
        good->Receive();
    };
}
