/*
 * Keeps a sign at the foot of the booth it was hung on and passes its touches to that booth. Its
 * place and size are worked out anew after each frame from the main camera; without a booth it
 * stays as it is.
 */
#include "game/hub/selection/BoothSign.h"

#include "engine/render/world/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Rect.h"
#include "engine/ui/elements/Button.h"
#include "engine/ui/kit/Motion.h"
#include "game/hub/booths/Booth.h"

DESCRIBE(BoothSign) { NEEDED(_booth, _play, _hand, _corner) }

void BoothSign::Hang(const Ref<Booth>& on, bool isSeat) {
    booth = on;
    _corner->setActive(!isSeat);
    // The booth learns this once, here, so the sign's button has to be set before Hang is called.
    if (booth) booth->SetOpen(IsOpen());
}
bool BoothSign::IsOpen() const { return get<Button>()->interactable(); }

void BoothSign::Invite(bool isNewcomer) {
    _play->setLocalScale(vec3(1.08f));
    _play->get<Motion>()->setEnabled(true);
    _hand->setActive(isNewcomer);
}

void BoothSign::onPointerDown(const PointerEvent&) {
    if (booth && IsOpen()) booth->Press();
}

void BoothSign::onAfterFrame() {
    constexpr float unitsPerMetre = 129; // of a booth that the sign fits
    const Ref<Camera> camera = Camera::main();
    if (!booth || !camera) return;
    const vec3 foot = booth->object().toWorld({0, 0, 0.95f});
    // A second point to the camera's right gives the size: if the two lie 258 canvas units apart,
    // the scale is 2.
    const vec3 seen = camera->toScreen(foot), beside = camera->toScreen(foot + camera->object().right());
    if (seen.z <= 0) return;
    const Ref<Rect> around = object().parent()->get<Rect>();
    get<Rect>()->setAnchoredPosition(around->toLocal(vec2(seen)));
    const float metre = glm::distance(vec2(seen), vec2(beside)) / Canvas::scaleFor(Interface::screenSize());
    object().setLocalScale(vec3(metre / unitsPerMetre));
}
