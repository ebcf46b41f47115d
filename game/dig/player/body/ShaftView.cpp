#include "game/dig/player/body/ShaftView.h"

#include "engine/render/world/EarthCut.h"
#include "game/dig/player/dig/DepthTracker.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character {

DESCRIBE(ShaftView) {}

void ShaftView::onCreate() { get<Movement::IDepthTracker>()->OnDepthChanged.add(this, &Self::Feel); }

void ShaftView::Feel(float depth) {
    const Ref<EarthCut> earth = EarthCut::present();
    if (depth <= 0) wasSeen = false;
    if (wasSeen || !earth || !earth->isWide() || depth < earth->depth() / 2 || Moment::isOn()) return;
    wasSeen = true;
    Moment::play("shaft");
}

} // namespace DiggerMode::Character
