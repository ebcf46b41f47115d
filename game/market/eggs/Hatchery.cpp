#include "game/market/eggs/Hatchery.h"

#include "game/core/ui/UINotificationText.h"

std::string_view Hatchery::Refusal() const {
    if (!Machine || !HasRoom()) return MsgNoRoom();
    return Machine->CanAfford() ? "" : MsgNotEnough();
}

void Hatchery::Start(HatchMode mode) {
    if (IsInProgress.value()) return Mode.setValue(mode); // counts from the next egg on
    if (std::string_view refusal = Refusal(); !refusal.empty()) {
        Mode.setValue(HatchMode::Stop);
        return UINotificationText::Push(refusal);
    }
    Mode.setValue(mode);
    TellStart();
    Started();
}
void Hatchery::Complete(const Ref<PetKind>& pet) {
    TellComplete(pet);
    Completed();
}
void Hatchery::Leave() {
    Mode.setValue(HatchMode::Stop);
    Left();
}
