// What would bring the player of the gum minigame further, of all that he could own: he is led to it.
#pragma once
#include "game/bubblegum/items/Chewables.h"

namespace Game::Pelodrin::NextSteps {

// The best that he can pay for, when it is better than what he uses; or none.
Ref<Chewing::ChewingGumSO> Gum(); // that he can spare the money for
Ref<Chewing::BubbleStorageSO> Storage();
Ref<Chewing::BubbleStorageSO> LargerStorage(); // the next one, whatever it costs
Ref<Chewing::BubbleStorageSO> StorageForNextIsland();
Ref<Items::ItemSO> IslandInReach();             // the highest, with all that he can carry
float WayTo(const Items::ItemSO& island);       // part of it, from the one below: storages, and savings for the next
bool CanSpare(const Items::ItemAmounts& price); // while he saves for a larger storage

} // namespace Game::Pelodrin::NextSteps
