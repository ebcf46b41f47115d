// Makes a bigger pet of several equal ones.
#pragma once
#include <string>

namespace DiggerMode::Pet::PetCraftingSystem {

bool IsCraftMax(const std::string& uuid); // as big as a pet can be
bool CanCraft(const std::string& uuid);
// Of this one; it keeps its place and its lock. False, and nothing has changed, when it can't be.
bool Craft(const std::string& uuid);

} // namespace DiggerMode::Pet::PetCraftingSystem
