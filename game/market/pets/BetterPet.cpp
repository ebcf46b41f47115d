/*
 * Events only mark what is shown as old. The next frame looks for the better pet once, however
 * many events came before it.
 */
#include "game/market/pets/BetterPet.h"

#include "engine/ui/elements/Image.h"
#include "game/hub/lessons/HandHint.h"
#include "game/market/pets/BagKeeper.h"

DESCRIBE(BetterPet) { NEEDED(_picture, _hand) }

void BetterPet::onFirstFrame() {
    auto change = [this] { _isOld = true; };
    Pets().News().UpdateEquipped.Heard.add(this, change);
    Pets().News().SlotUpdated.Heard.add(this, [change](PetSlot*) { change(); });
}

void BetterPet::onFrame() {
    if (!std::exchange(_isOld, false)) return;
    const OwnedPet* pet = Pets().BetterAtHome();
    _picture->object().setActive(pet);
    _hand->ShowWhile(pet);
    const std::string before = std::exchange(_who, pet ? pet->UUID : "");
    if (!pet) return;
    _picture->setSprite(Pets().Catalogue().Get(pet->ID)->Thumbnail);
    // Only when somebody else waits than last time: the same pet, found again after a change,
    // brings no new reminder.
    if (_who != before) _hand->RemindSoon();
}
