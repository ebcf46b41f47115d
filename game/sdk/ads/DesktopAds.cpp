/*
 * Mirrors the ad service on the screen. When the service has started, a template is created that
 * stays across scenes; after each frame it takes over what the service shows and allows, and its
 * two buttons report the player's choice back.
 */
#include "game/sdk/ads/DesktopAds.h"

#include "engine/input/Input.h"
#include "engine/scene/Application.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/services/Services.h"

DESCRIBE(DesktopAds) {
    NEEDED(_page, _close, _done, _banner, _rectangle)
    OPERATIONS(Close, Finish)
}

static const Application::StartHook hook(Application::Start::AfterFirstScene, [] {
    services().ads.initialized.add([] { World::instantiate(Template::load("templates/sdk/desktop_ads")); });
});

void DesktopAds::Close() { services().ads.close(); }
void DesktopAds::Finish() { services().ads.finish(); }

void DesktopAds::onCreate() { object().keepAcrossScenes(); }

void DesktopAds::onAfterFrame() {
    const Ads& ads = services().ads;
    // Must come before the page is switched on below: only the frame in which it appears releases
    // the touches.
    if (ads.panel() && !_page->activeSelf()) Input::releaseAll(); // fingers stop playing under it
    _page->setActive(ads.panel());
    _close->setActive(ads.canClose());
    // The button for a watched video belongs to rewarded ads alone.
    _done->setActive(ads.canFinish() && ads.panel() == &ads.rewarded);
    _banner->setActive(ads.banner.visible());
    _rectangle->setActive(ads.rectangle.visible());
}
