// Asks whether the player means it: a deleted pet never comes back.
#pragma once
#include <string>

class PetKeeper;

bool AskToDelete(PetKeeper& pets, const std::string& uuid); // false when there is nobody to ask about
