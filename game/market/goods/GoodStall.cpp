#include "game/market/goods/GoodStall.h"

#include "game/core/numbers/UtilsNumber.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(GoodStall) { NEEDED(_good) }

std::string GoodStall::Value() const { return "Power x" + UtilsNumber::FormatPoint(_good->Factors().front(), 2); }
Ref<Template> GoodStall::ConfirmPopup() const { return _good->List().ConfirmPopup(); }
std::function<void()> GoodStall::Reward() const {
    return [good = _good] {
        good->Reveal();
        good->Receive();
    };
}
