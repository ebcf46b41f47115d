#include "game/hub/minigames/Minigame.h"

static std::vector<const Minigame*>& all() {
    static std::vector<const Minigame*> minigames;
    return minigames;
}

Minigame::Minigame(MinigameType type) : type(type) { all().push_back(this); }
Minigame::~Minigame() { std::erase(all(), this); }

const Minigame* Minigame::Get(MinigameType type) {
    for (size_t i = all().size(); i-- > 0;)
        if (all()[i]->type == type) return all()[i];
    return nullptr;
}
