/*
 * Places a light behind somebody and fades it together with its shade.
 */
#include "game/hub/moments/MomentLight.h"

#include "engine/render/world/Billboard.h"
#include "engine/render/world/Camera.h"

DESCRIBE(MomentLight) { NEEDED(_lights, _shade) }

void MomentLight::Shine(vec3 middle, Color light, Color shade, float part) {
    constexpr float behind = 1.2f; // metres
    object().setActive(part > 0 && light.a > 0);
    const Ref<Camera> eye = Camera::main();
    if (!eye) return;
    // On the line from the eye through the middle, 1.2 metres beyond it, so it must follow each
    // move of the eye.
    object().setPosition(middle + axisUp * 0.2f + normalized(middle - eye->view().position) * behind);
    for (const Ref<Billboard>& one : _lights) one->setColor(light.withAlpha(light.a * part));
    _shade->setColor(shade.withAlpha(shade.a * part));
}
