/*
 * Listens to the depth and plays one moment when enough of the way down is done. The flag _hasSeen
 * keeps it from repeating until the depth is back at 0.
 */
#include "game/dig/player/body/ShaftView.h"

#include "engine/render/world/EarthCut.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character {

DESCRIBE(ShaftView) {}

void ShaftView::onCreate() { get<Movement::IDepthTracker>()->OnDepthChanged.add(this, &Self::Feel); }

void ShaftView::Feel(float depth) {
    constexpr float near = 0.82f; // part of the way down
    const Ref<EarthCut> earth = EarthCut::present();
    if (depth <= 0) _hasSeen = false;
    // With a cut 50 deep it is due from 41. If another moment is on, nothing is marked as seen,
    // and the next report tries again.
    if (_hasSeen || !earth || !earth->isWide() || Moment::isOn() || depth < near * earth->depth()) return;
    _hasSeen = true;
    Moment::play("shaft_goal");
}

} // namespace DiggerMode::Character
