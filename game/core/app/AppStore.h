// Asks the player for a review: in the game where the store offers that, else on the game's page there.
#pragma once

namespace AppStore {
void Init(); // gets the review ready; call it when a review may soon be asked for
void Review();
void OpenStore();
} // namespace AppStore
