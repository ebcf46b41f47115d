#include "game/dig/player/body/ShaftView.h"

#include "engine/render/world/EarthCut.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character {

DESCRIBE(DepthView) { FIELDS(from, moment) }
DESCRIBE(ShaftView) { NEEDED(_views) }

void ShaftView::onCreate() { get<Movement::IDepthTracker>()->OnDepthChanged.add(this, &Self::Feel); }

void ShaftView::Feel(float depth) {
    const Ref<EarthCut> earth = EarthCut::present();
    if (depth <= 0) _seen = 0;
    if (_seen == _views.size() || !earth || !earth->isWide() || Moment::isOn()) return;
    if (depth >= _views[_seen].from * earth->depth()) Moment::play(_views[_seen++].moment);
}

} // namespace DiggerMode::Character
