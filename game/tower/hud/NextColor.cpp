/*
 * Divides the height up to the roof into as many equal parts as there are colours, and looks each
 * frame in which one the player is. If he enters a higher one while actively climbing, Cheer()
 * plays an effect in its colour, twirls him and makes the bar jump.
 */
#include "game/tower/hud/NextColor.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/Shape.h"
#include "game/core/impact/Impact.h"
#include "game/tower/climber/Antics.h"
#include "game/tower/climber/ClimbController.h"
#include "game/tower/climber/TessarCharacter.h"
#include "game/tower/worlds/MRV_Static.h"

using RiridAzaDuvu::Character::Antics;
using RiridAzaDuvu::Character::Movement::ClimbController;

DESCRIBE(NextColor) { NEEDED(_colors, _roof) }

void NextColor::onFirstFrame() { Impact::expect("next_color"); }

void NextColor::onFrame() {
    const Ref<TessarCharacter> player = MRV_Static::TessarPlayer;
    if (!player) return;
    const int many = std::max(1, int(_colors->children().size()));
    const float part = player->object().position().y / std::max(1.f, _roof->position().y);
    // With 5 colours and a roof at 100, a height of 50 gives int(2.5) = 2. The roof itself would
    // give 5 and is held at 4.
    const int now = std::clamp(int(part * float(many)), 0, many - 1);
    // Stored on the way down as well, so the next climb is cheered again.
    if (std::exchange(reached, now) < now && player->get<ClimbController>()->IsActivelyClimbing()) Cheer(now);
}

void NextColor::Cheer(int color) {
    const Ref<SceneObject> player = &MRV_Static::TessarPlayer->object();
    // The children run from the roof down: of 5, colour 1 is child 5 - 1 - 1 = 3.
    const Ref<Shape> band = _colors->children()[_colors->children().size() - 1 - size_t(color)]->get<Shape>();
    Impact::play("next_color", player->position() + axisUp,
                 {.tint = band ? band->color() : Color(), .figure = player, .rides = true});
    player->get<Antics>()->Twirl();
    tween(punchScale(&object(), vec3(0.2f), 0.6f, 4)).endWith(this);
}
