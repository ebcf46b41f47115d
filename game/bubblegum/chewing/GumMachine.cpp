/*
 * Plays one impact on its own object, at a point that lies mouth metres up in the object's own
 * space.
 */
#include "game/bubblegum/chewing/GumMachine.h"

#include "game/core/impact/Impact.h"

namespace Game::Pelodrin::Selling {

DESCRIBE(GumMachine) {
    FIELDS(mouth)
    OPERATIONS(Swallow)
}

void GumMachine::onCreate() { Impact::expect("gum_machine"); }

void GumMachine::Swallow() { Impact::play("gum_machine", object().toWorld(axisUp * mouth), {.figure = &object()}); }

} // namespace Game::Pelodrin::Selling
