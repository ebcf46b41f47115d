/*
 * Works out how far signs in the world are shown, from 0 to 1, so that they keep off the screen's
 * icons and the hero. The constructor gathers the boxes of the icons and of the hero for one view;
 * `partFor` then projects a sign and lets the strictest of several fades decide. Gaps on the
 * screen are divided by `unit`, so the limits follow the interface's scale. Without a hero it
 * stays 0, and `partFor` shows signs whole.
 */
#include "engine/ui/SignRoom.h"

#include "engine/render/world/ModelRenderer.h"
#include "engine/ui/Interface.h"
#include "engine/ui/elements/Text.h"

Bounds boundsOf(const Canvas::Plane& sign) {
    if (!sign.object || sign.reach.min.x > sign.reach.max.x) return {};
    return Bounds{vec3(sign.reach.min, 0), vec3(sign.reach.max, 0)}.transformed(sign.object->matrix());
}

float leftOf(const Canvas& sign) {
    const Ref<ModelRenderer> thing = sign.object().getAbove<ModelRenderer>();
    return thing ? thing->left() : 1;
}

float besides(const Box& sign, const Box& nearer) {
    // A sign of 100 by 50 with 13 by 50 covered has lost 0.13 of its area, which gives 0.5.
    constexpr float whole = 0.06f, gone = 0.2f; // parts that are covered
    const vec2 both = glm::max(glm::min(sign.max, nearer.max) - glm::max(sign.min, nearer.min), vec2(0));
    const vec2 size = sign.size();
    return 1 - glm::smoothstep(whole, gone, both.x * both.y / std::max(size.x * size.y, 1.f));
}

bool hangTogether(const Bounds& a, const Bounds& b) {
    // Half the longer diagonal counts: a board of 4 by 3 takes in what has its centre less than
    // 2.5 away.
    return glm::distance(a.center(), b.center()) < std::max(glm::length(a.size()), glm::length(b.size())) / 2;
}

// Both in pixels; 0 when they touch.
static float between(const Box& a, const Box& b) {
    // An axis on which the boxes overlap has negative gaps and counts as 0; gaps of 3 and 4 give
    // 5.
    return glm::length(glm::max(glm::max(a.min - b.max, b.min - a.max), vec2(0)));
}

SignRoom::SignRoom(const View& view, const std::vector<Canvas*>& canvases) : view(view) {
    if (view.hero.half == vec3(0)) return;
    const vec2 screen = Interface::screenSize();
    const float toView = view.pixels.x / screen.x;
    unit = Canvas::scaleFor(screen) * toView;
    constexpr float largest = 500; // units; what is larger is a ground for others, or the whole screen
    for (const Canvas* canvas : canvases) {
        if (canvas->inWorld() || canvas->passes()) continue;
        for (const Canvas::Item& item : canvas->items()) {
            if (!item.graphic || &item.graphic->type() == &Text::classInfo()) continue; // texts are wider than seen
            if (item.spot.alpha * item.graphic->alpha() < 0.1f) continue;
            const Box shown = boundsOf(item.spot.pose, item.spot.box), icon{shown.min * toView, shown.max * toView};
            const vec2 size = icon.size() / unit;
            if (std::max(size.x, size.y) < largest) icons.push_back(icon);
        }
    }
    const vec3 wide(0.3f, 0, 0.3f);
    // Two opposite corners at each end are enough, as the bounds lie along the axes.
    Bounds body;
    for (float end : {-1.f, 1.f})
        for (float side : {-1.f, 1.f}) body.add(view.hero.middle + view.hero.half * end + wide * side);
    hero = shownAt(body);
}

Box SignRoom::shownAt(const Bounds& thing) const {
    Box box{vec2(INFINITY), vec2(-INFINITY)};
    for (int corner = 0; corner < 8; corner++) {
        const vec3 at = view.toScreen({corner & 1 ? thing.max.x : thing.min.x, corner & 2 ? thing.max.y : thing.min.y,
                                       corner & 4 ? thing.max.z : thing.min.z});
        // Corners before the near plane have no usable place on the screen. If that is all of
        // them, the box stays inside out, and `partFor` gives 0 for its negative height.
        if (at.z < view.near) continue;
        box.min = glm::min(box.min, vec2(at));
        box.max = glm::max(box.max, vec2(at));
    }
    return box;
}

// Whoever is led reads what stands there, or beside him on the way: 0 to 1. All else waits until he has got there.
static float concerns(const Hero& hero, const Bounds& sign) {
    constexpr float near = 4, away = 5.5f; // metres
    const float far = std::min(glm::distance(sign.center(), hero.middle), glm::distance(sign.center(), hero.lastGoal));
    // With `led` at 1, a sign 4.75 away from the nearer of the two gets 0.5; with `led` at 0
    // distance doesn't matter.
    return 1 - hero.led * glm::smoothstep(near, away, far);
}

std::vector<Box> SignRoom::signsNear(vec3 place, float metres) const {
    // Gathered at the first call and kept as long as this room lives; later calls only measure
    // distances and project.
    if (!signs) {
        signs.emplace();
        for (const Canvas* canvas : Interface::canvases())
            for (const Canvas::Plane& plane : canvas->planes())
                if (const Bounds sign = boundsOf(plane); canvas->inWorld() && !sign.empty())
                    if (leftOf(*canvas) * concerns(view.hero, sign) >= 0.5f) signs->push_back(sign);
    }
    std::vector<Box> near;
    for (const Bounds& sign : *signs)
        if (glm::distance(sign.center(), place) < metres) near.push_back(shownAt(sign));
    return near;
}

// How free something is that lies so many units away.
static float clear(float distance) {
    constexpr float gone = 4, whole = 16;
    return clamp01((distance - gone) / (whole - gone));
}

float SignRoom::freeOfIcons(const Box& shown) const {
    float part = 1;
    // Without a hero there are no icons, so nothing is divided by a `unit` of 0.
    for (const Box& icon : icons) part = std::min(part, clear(between(shown, icon) / unit));
    return part;
}

float SignRoom::freeOfHero(const Box& shown) const { return unit > 0 ? besides(shown, hero) : 1; }

float SignRoom::partFor(const Bounds& sign, const Canvas& canvas, bool isHis) const {
    if (unit <= 0) return 1;
    constexpr float lowest = 14; // units
    constexpr float stage = 4;   // metres round who has the picture for himself
    if (view.hero.isAlone && !isHis && glm::distance(sign.center(), view.hero.middle) < stage) return 0;
    const Box box = shownAt(sign);
    // Height alone counts here: 0 up to 14 units, 0.5 at 15.75, 1 from 17.5.
    float part = clamp01(box.size().y / unit / lowest * 4 - 4);
    if (!canvas.passes()) part = std::min(part, freeOfIcons(box));
    if (!canvas.passes() && !isHis) part = std::min(part, concerns(view.hero, sign));
    const bool isNearer = glm::distance(sign.center(), view.position) < glm::distance(view.hero.middle, view.position);
    // A sign nearer to the viewer than the hero fades to a tenth, not to nothing, as it comes
    // close to him on the screen.
    if (isNearer && !canvas.onTop()) part = std::min(part, lerp(0.1f, 1, clear(between(box, hero) / unit)));
    return part;
}
