/*
 * Runs the second camera, which films the hatching stage from where the main one stands. While an
 * egg cracks it narrows its view and tints the backdrop in the colours of the rarity, and it
 * widens again once the pet is out.
 */
#include "game/market/eggs/HatchCamera.h"

#include "engine/tween/TweenSteps.h"
#include "game/hub/egg/FactoryRarity.h"

DESCRIBE(HatchCamera) { NEEDED(_root, _camera) }

constexpr float eggView = 32, petView = 46; // degrees from bottom to top

void HatchCamera::Show(bool isOn) {
    // The camera belongs to its scene, so a call may come when there is none.
    if (!hasInstance()) return;
    if (Ref<Camera> eye = isOn ? Camera::main() : nullptr)
        GetCamera()->object().setPose(eye->object().position(), eye->object().rotation());
    GetCamera()->object().setActive(isOn);
    Instance()->_root->setActive(isOn);
}

void HatchCamera::CloseIn(const RarityConfig& rarity) {
    constexpr float cracking = 4, dark = 0.35f; // seconds; of the backdrop's edge
    const Ref<Camera> camera = GetCamera();
    std::optional<Look>& light = Instance()->_light;
    // Kept from the first egg only. Later ones would otherwise start from the tint that the egg
    // before them has left.
    if (!light) light = camera->look();
    Look told = *light;
    told.skyMiddle = told.skyHorizon = rarity.Top;
    told.skyTop = mix(light->skyTop, rarity.Bottom, 1 - dark);
    Instance()->_closingIn = tween(numberTo(camera, 0, 1, cracking, [camera, told, light = *light](float share) {
                                       camera->setFieldOfView(glm::mix(petView, eggView, share));
                                       // The tint starts when the eased share reaches 0.6 and is
                                       // full at 0.95. With OutQuad over 4 seconds that is from
                                       // about 1.5 to 3.1 seconds, so the rarity shows only late.
                                       camera->setLook(mix(light, told, glm::smoothstep(0.6f, 0.95f, share)));
                                   }).ease(Ease::OutQuad));
}
void HatchCamera::StepBack() {
    if (!hasInstance()) return;
    // The tint stays as it is; the next CloseIn starts from the kept look again.
    Instance()->_closingIn.kill();
    GetCamera()->setFieldOfView(petView);
}
