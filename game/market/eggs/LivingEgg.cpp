/*
 * Puts a model of an egg on the stage of a live picture and rocks it in an endless loop while the
 * component is enabled. Rock() moves what onCreate() has made, so that must have run before.
 */
#include "game/market/eggs/LivingEgg.h"

#include "engine/render/world/ModelRenderer.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/elements/LivePicture.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/hub/shared/FactoryAudio.h"

DESCRIBE(LivingEgg) {
    NEEDED(_picture)
    FIELDS(_model)
}

void LivingEgg::onCreate() {
    const Ref<SceneObject> egg = SceneObject::create("Egg", _picture->stage());
    egg->setLayer(_picture->stage()->layer());
    _egg = egg->add<ModelRenderer>();
    _egg->setBlob(0);
    Show(_model);
}
void LivingEgg::Show(const std::string& model) { _egg->setModel(model); }

// It rolls on its round foot.
void LivingEgg::Rock() {
    constexpr float seconds = 1.1f, pause = 0.9f, swings = 3, most = 17, foot = 0.3f; // degrees; metres
    const Ref<SceneObject> egg = &_egg->object();
    // Without this a tap would leave two endless loops turning the same egg.
    _rocking.kill();
    _rocking = sequence()
                   .append(numberTo(egg, 0, 1, seconds,
                                    [egg](float part) {
                                        // The sine makes three full swings while the first factor
                                        // lets them die away: at part 1/12 the tilt is 17 * 11/12,
                                        // about 15.6 degrees, and at 1 it is 0.
                                        const float tilt = most * (1 - part) * std::sin(part * swings * 2 * pi);
                                        egg->setLocalRotation(fromEuler(0, 180, tilt));
                                        // Rolling without slipping moves it by radius times angle:
                                        // 15.6 degrees are 0.27 radians, so about 8 cm.
                                        egg->setLocalPosition({foot * glm::radians(tilt), 0, 0});
                                    })
                               .ease(Ease::Linear))
                   .interval(pause)
                   .loops(-1)
                   .unscaled();
}

void LivingEgg::onPointerClick(const PointerEvent&) {
    AudioManager::Play(FactoryAudio::SfxEggShak(), false);
    Impact::play("egg_rock", _egg->object().position(), {.figure = &_egg->object(), .strength = 2});
    Rock();
}
