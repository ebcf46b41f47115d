#include "game/dig/player/body/TurnsToEye.h"

#include "engine/base/Clock.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/EarthCut.h"
#include "game/dig/player/DiggerCharacterMotor.h"
#include "game/dig/player/dig/DigController.h"
#include "game/hub/moments/Moment.h"

namespace DiggerMode::Character {

DESCRIBE(TurnsToEye) {
    NEEDED(_figure)
    FIELDS(_speed)
}

void TurnsToEye::onCreate() {
    pickaxe = get<Movement::DigController>();
    motor = get<Movement::DiggerCharacterMotor>();
}

void TurnsToEye::onFrame() {
    Ref<Camera> camera = Camera::main();
    if (!camera) return;
    const Ref<EarthCut> earth = EarthCut::present();
    constexpr float patience = 1.5f; // seconds
    rests = motor->IsMoving() ? 0 : rests + gameClock.deltaTime;
    const bool isLookedAt = pickaxe->IsDigging() || Moment::isOn() || (earth && earth->isOpen());
    const bool isAloft = motor->IsFlying() && !isLookedAt;
    isTurned = !isAloft && rests > 0 && (isTurned || isLookedAt || rests > patience);
    const vec3 toEye = camera->object().position() - object().position();
    const vec3 ahead(toEye.x, 0, toEye.z);
    _figure->setBool("LooksUp", isTurned && toEye.y > glm::length(ahead));
    const bool showsJets = isAloft && rests > 0;
    if (!(isTurned || showsJets) || glm::length(ahead) < 0.1f) return;
    constexpr float aside = 145; // degrees: so one sees both jets, and where he looks
    const float part = 1 - std::exp(-gameClock.deltaTime * _speed);
    const quat wish = lookRotation(normalized(ahead)) * angleAxis(showsJets ? aside : 0, axisUp);
    object().setRotation(glm::slerp(object().rotation(), wish, part));
}

} // namespace DiggerMode::Character
