// The best that happens to a player gets two seconds of its own: the eye goes round him, he turns to it and cheers,
// light, words and impacts follow, and the rest of the screen stands back. What belongs to each stands in
// content/config/moments.
//
//   if (Moment::isFirst("island grove")) Moment::play("new_island", {.words = "Lollipop Grove"});
#pragma once
#include "engine/scene/AssetRef.h"
#include "engine/scene/SceneObject.h"
#include "engine/task/Task.h"
#include "engine/ui/Sprite.h"

struct MomentOptions {
    std::string words;         // in place of its own
    AssetRef thing;            // the player lifts it over his head
    std::optional<vec3> place; // that the eye goes round, in place of the player
    std::optional<float> turn; // degrees that the eye goes round, in place of its own
};

// Fingers always win: a touch brings the screen back, and the eye glides to the player. What he has asked for may wait
// until it is there. One moment waits for the other; none outlives its scene.
namespace Moment {
void play(const std::string& name, const MomentOptions& options = {});
void say(const std::string& name, const std::string& words); // other ones from now on, while that one is on
void end(const std::string& name);                           // at once, as behind a curtain; if that one is on
// True once and never again for each thing, whatever becomes of the game.
bool isFirst(const std::string& thing);
AssetRef thing(const std::string& model); // to be lifted
AssetRef thingOn(const Sprite& icon);     // the model that it shows; empty for a drawn icon
bool isOn();                              // or waits for the player to stand still
bool isLifting();                         // something over his head
bool isWatched();                         // one is on, and he hasn't called the eye back
bool isEyeAway();                         // he has called it back, or it looks at something else: he isn't seen yet
bool holdsEye();                          // or waits for him: what has the whole screen next comes before it goes back
Task<> over();                            // for ads and hints, which come after it
} // namespace Moment
