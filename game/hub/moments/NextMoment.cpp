#include "game/hub/moments/NextMoment.h"

#include "game/core/popups/PopupManager.h"
#include "game/hub/moments/MomentFigure.h"
#include "game/hub/scenes/SceneLoaderPlus.h"

// Not over a window that he has opened since, and not behind a curtain, unless it begins with a view that the curtain
// opens on.
bool NextMoment::IsDue(MomentFigure& figure, float dt) {
    if (PopupManager::Top() && PopupManager::Top() != window) return false;
    if (!figure.find() && !options.place) return true;
    if (SceneLoaderPlus::IsUnderWay() && kit->eye.there > 0) return false;
    if (kit->stands <= 0 || !figure) return true;
    if (figure.isAway()) return false;
    constexpr float still = 0.5f, enough = 0.1f; // metres a second; seconds, or who turns in the air would stand
    constexpr float steep = 3;                   // metres a second: he flies or falls, and will land
    const vec3 way = figure.moved();
    stood = glm::length(way) < still * dt ? stood + dt : 0;
    if (std::abs(way.y) < steep * dt) ran += dt;
    return stood > enough || RunsOn();
}
