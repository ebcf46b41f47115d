/*
 * Keeps one list of the minigames that exist: the constructor adds each, the destructor takes it
 * out. Lookups by type or name search that list, and the last choice is kept in the preferences as
 * a name, from which the host of the yard is found.
 */
#include "game/hub/minigames/Minigame.h"

#include "engine/storage/Preferences.h"
#include "game/hub/minigames/MinigameEvents.h"

static constexpr const char* lastChosen = "LastMinigame";

// Built at the first call, so that static minigames of other source files can register in whatever
// order they are constructed.
static std::vector<const Minigame*>& all() {
    static std::vector<const Minigame*> minigames;
    return minigames;
}

Minigame::Minigame(MinigameType type) : Minigame("", type) {}
Minigame::Minigame(std::string_view name, MinigameType type) : name(name), type(type) { all().push_back(this); }
Minigame::~Minigame() { std::erase(all(), this); }

const Minigame* Minigame::Get(MinigameType type) {
    // Backwards, so the latest wins; `i-- > 0` tests before it counts down, which also suits an
    // empty list.
    for (size_t i = all().size(); i-- > 0;)
        if (all()[i]->name.empty() && all()[i]->type == type) return all()[i];
    return nullptr;
}
static std::string nameOfOne(const Minigame* one) { return one->name.empty() ? nameOf(one->type) : one->name; }
const Minigame* Minigame::Get(std::string_view name) {
    auto found = std::ranges::find(all(), name, nameOfOne);
    return found == all().end() ? nullptr : *found;
}

const Minigame* Minigame::Last() { return Get(preferences().getText(lastChosen)); }

const Minigame* Minigame::Host() {
    const Minigame* last = Last();
    if (!last || !last->Figure().empty()) return last;
    const auto people = [](const Minigame* one) { return std::pair(!one->Figure().empty(), one->Pets().size()); };
    // Pairs compare the figure first: one with a figure and no pets beats one without a figure and
    // five pets.
    return *std::ranges::max_element(all(), {}, people);
}
std::vector<const Minigame*> Minigame::Others() {
    std::vector<const Minigame*> others = all();
    // Without a host this erases nothing.
    std::erase(others, Host());
    return others;
}

void Minigame::Enter() const {
    preferences().setText(lastChosen, nameOfOne(this));
    if (ChoosesFirst())
        ChooseWorld();
    else {
        GoOn();
        StaticBus<Event_Minigame_World_Selected>::Post();
    }
    StaticBus<Event_Minigame_Enter>::Post({type, name});
}
