/*
 * Fills the offer stall's label, dialog and reward from one good of a shop; a missing good is
 * logged and leaves the display as it was.
 */
#include "game/market/goods/GoodStall.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/market/goods/GoodsList.h"

DESCRIBE(GoodStall) {} // each kind has a word for _good

std::string GoodStall::Value(const Good& good) const { return "Power " + good.Tell(good.Factors().front()); }
void GoodStall::Load(const Ref<Good>& good, std::string_view kind) {
    if (!good) return logWarning(format("⚠️ {0} is null.", kind));
    OfferStall::Load(good->Shown(), Value(*good));
}
Ref<Template> GoodStall::ConfirmPopup() const { return _good->List().ConfirmPopup(); }
std::function<void()> GoodStall::Reward() const {
    // Holds the good itself and not the stall, which may be gone when this runs.
    return [good = _good] {
        good->Reveal();
        good->Receive();
    };
}
