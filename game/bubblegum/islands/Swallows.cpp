#include "game/bubblegum/islands/Swallows.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "engine/scene/World.h"
#include "game/bubblegum/character/ThirdPersonCameraController.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"

namespace Game::Pelodrin::Island {

DESCRIBE(Swallows) {
    NEEDED(sweet, bubble)
    FIELDS(depth)
}

constexpr float soles = 1, head = 2; // metres below and above his middle, with his balloon
constexpr float radius = 17;         // metres, of the belly

void Swallows::onFirstFrame() {
    for (const char* impact : {"through", "swallow"}) Impact::expect(impact);
    _jumper = World::findByTag<PhysicsCharacterController::CharacterManager>("Player");
}

// He is on his way up, and gets on top. Whoever jumps off the ground stays his own.
bool Swallows::HasHim() const {
    const vec3 place = object().toLocal(_jumper->object().position());
    if (_since == 0 && place.y > 0) return false;
    const float aside = glm::length(vec2(place.x, place.z)) / radius;
    if (aside > 1 || place.y > soles || place.y + head < -depth * std::sqrt(1 - aside * aside)) return false;
    return _jumper->IsJumping() && _jumper->HighestPoint() > object().position().y + soles;
}

void Swallows::onFrame() {
    if (!_jumper) return;
    constexpr double seen = 0.06; // seconds that the belly is looked at
    if (!HasHim()) {
        if (std::exchange(_since, 0) > 0) LetOut();
    } else if (_since == 0) {
        Swallow();
    } else if (gameClock.time - _since > seen) {
        BlowUp();
    }
}

void Swallows::Swallow() {
    _since = gameClock.time;
    _jumper->Model().get<ModelRenderer>()->setEnabled(false);
    Impact::play("swallow", _jumper->object().position());
    Squash::hit(*sweet, 0.12f, 4, 0.3f);
}

// The higher he is, the larger.
void Swallows::BlowUp() {
    if (auto eye = Camera::main()->get<PhysicsCharacterController::ThirdPersonCameraController>())
        eye->WaitAt(WayOut(soles).y);
    const float missing = WayOut(0).y - _jumper->object().position().y;
    bubble->setActive(true);
    bubble->setPosition(WayOut(0));
    bubble->setLocalScale(vec3(clamp01(1 - missing / depth)));
}

void Swallows::LetOut() {
    bubble->setActive(false);
    _jumper->Model().get<ModelRenderer>()->setEnabled(true);
    Impact::play("through", WayOut(soles), {.tint = Color::hex(0xFF80C8), .size = 1.8f}); // pink, as the bubble
}

vec3 Swallows::WayOut(float above) const {
    const vec3 place = _jumper->object().position();
    return {place.x, object().position().y + above, place.z};
}

} // namespace Game::Pelodrin::Island
