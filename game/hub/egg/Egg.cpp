/*
 * Plays the hatching of an egg as one tween sequence, which Hatch builds whole and which then runs
 * by itself. The egg falls and bounces, tilts _shakeCount times while cracks appear, swaps its
 * whole shell for the broken one in the last tilt, jumps to offsetJump before the camera and calls
 * back. PlaceAtScreenCenter has to come before each Hatch, which takes position, rotation and
 * scale from the object as it stands and leaves it moved and shrunk.
 */
#include "game/hub/egg/Egg.h"

#include "engine/render/world/Camera.h"
#include "engine/render/world/Renderer.h"
#include "engine/tween/TweenSteps.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/extensions/ExtensionsSceneObject.h"
#include "game/core/impact/Impact.h"
#include "game/hub/settings/VibrationManager.h"
#include "game/hub/shared/FactoryAudio.h"

DESCRIBE(Egg) {
    NEEDED(_goDefault, _goBroken)
    FIELDS(_cracks, _vfxPrototype, _shell, _shakeAngle, _shakeCount, _shakeDuration, _shakeDelay, _worldScale)
    OPERATIONS(Load)
}

vec3 Egg::PlaceAtDst(float dst) const {
    Ref<Camera> camera = Camera::main();
    if (!camera) return object().position();
    return camera->object().position() + camera->object().forward() * _worldScale * dst;
}

// Distance and size both grow with _worldScale, so the egg fills the same share of the picture: a
// screenZ of 5 at scale 2 puts it 10 ahead and twice as large. Only the rotation comes from cam;
// PlaceAtDst takes the position from Camera::main().
void Egg::PlaceAtScreenCenter(Ref<Camera> cam, float screenZ) {
    if (!cam) return;
    object().setPose(PlaceAtDst(screenZ), lookRotation(-cam->object().forward(), cam->object().up()));
    object().setLocalScale(vec3(_worldScale));
}

static TweenStep turnTo(Ref<SceneObject> object, quat to, float duration) {
    TweenStep step;
    step.duration = duration;
    step.target = object;
    step.begin = [object, to]() -> std::function<void(float)> {
        // The start is read when the step begins, not when it is built, so each turn goes on from
        // wherever the one before it ended.
        return [object, from = object->rotation(), to](float t) { object->setRotation(glm::slerp(from, to, t)); };
    };
    return std::move(step).ease(Ease::InOutSine);
}

void Egg::Hatch(float offsetJump, std::function<void()> OnComplete) {
    Ref<SceneObject> egg = &object();
    _sequenceHatch.kill();
    Tween::killAll(egg);
    _sequenceHatch = sequence();
    egg->setActive(true);
    _goDefault->setActive(true); // it may have hatched before
    _goBroken->setActive(false);
    ShowCracks(_cracks, 0);
    const vec3 startScale = egg->localScale(), place = egg->position();
    const quat upright = egg->rotation();

    egg->setPosition(place + axisUp * 3.f * _worldScale);
    Land(_sequenceHatch, _goDefault, moveTo(egg, place, 0.6f, Space::World));

    // Counts along with the length of the sequence, for callAt: 0.6 for the fall, then 2 * 0.2 +
    // 0.3 = 0.7 for each shake, so 4.1 after five. Whoever changes the steps in AddShake has to
    // change this sum too.
    float at = 0.6f;
    for (int i = 0; i < _shakeCount; i++) {
        AddShake(i, at, upright);
        at += 2 * _shakeDuration + _shakeDelay;
    }

    _sequenceHatch.append(turnTo(egg, upright, 0.15f));
    _sequenceHatch.call([this, egg] { // while it is large
        Impact::play("egg_burst", egg->position(), {.tint = _shell, .figure = egg});
    });
    // The target is worked out now, while the sequence is built; a camera that moves during the
    // shakes doesn't shift it.
    _sequenceHatch.append(moveTo(egg, PlaceAtDst(offsetJump), 0.4f, Space::World).ease(Ease::OutExpo));
    _sequenceHatch.join(scaleTo(egg, startScale * 0.3f, 0.4f).ease(Ease::Linear));
    _sequenceHatch.callAt(at + 0.15f, [] { AudioManager::Play(FactoryAudio::SfxPetWhoosh(), false); });
    _sequenceHatch.call([egg, OnComplete = std::move(OnComplete)] {
        if (OnComplete) OnComplete();
        // Checked only here, because OnComplete runs first and may have destroyed the egg.
        if (egg) egg->setActive(false);
    });
}

void Egg::Land(Tween& show, const Ref<SceneObject>& shell, TweenStep fall) {
    struct Touch {
        float at, strength;
    };
    // OutBounce meets its end value at these parts of its time: in a fall of 0.6 seconds after
    // about 0.22, 0.44 and 0.55.
    constexpr Touch touches[] = {{4 / 11.f, 1}, {8 / 11.f, 0.5f}, {10 / 11.f, 0.25f}}; // as the easing bounces
    // Both are read before the append, which lengthens the show and moves fall away.
    const float begins = show.length(), seconds = fall.duration;
    show.append(std::move(fall).ease(Ease::OutBounce));
    for (const auto [at, strength] : touches)
        show.callAt(begins + at * seconds, [shell, strength] {
            if (!shell) return;
            Impact::play("egg_lands", shell->position(),
                         {.figure = shell, .strength = strength, .size = strength, .loudness = strength});
        });
}

void Egg::AddShake(int number, float at, quat upright) {
    Ref<SceneObject> egg = &object();
    const float angle = number % 2 ? -_shakeAngle : _shakeAngle;
    // Hatch builds all shakes before the egg has turned, so they share one axis: even numbers tilt
    // by 45 degrees, odd ones by -45.
    const quat tilted = glm::angleAxis(glm::radians(angle), egg->forward()) * upright;
    _sequenceHatch.call([this, egg] {
        if (!_vfxPrototype) return;
        Ref<SceneObject> effect = ExtensionsSceneObject::Create(_vfxPrototype, egg->position(), egg->rotation());
        effect->setLocalScale(vec3(_worldScale));
    });
    _sequenceHatch.append(turnTo(egg, tilted, _shakeDuration));
    // With a tilt of 0.2 seconds this comes 0.05 before the full angle.
    _sequenceHatch.callAt(at + 0.15f, [this, number] {
        ShowCracks(_cracks, size_t(number) + 1);
        VibrationManager::Selection();
        // Grows from 0.6 at the first shake to 1.4 at the fifth.
        Rock(0.6f + 0.2f * float(number));
    });
    // Follows the tilt in the sequence, so the shells change places at the full angle and the
    // broken one swings back.
    if (number == _shakeCount - 1)
        _sequenceHatch.call([this, egg] {
            _goDefault->setActive(false);
            _goBroken->setActive(true);
            Impact::play("egg_crack", egg->position(), {.tint = _shell, .figure = egg});
        });
    _sequenceHatch.append(turnTo(egg, upright, _shakeDuration)).interval(_shakeDelay);
}

void Egg::Rock(float strength) {
    AudioManager::Play(FactoryAudio::SfxEggShak(), false);
    Impact::play("egg_rock", object().position(), {.tint = _shell, .figure = &object(), .strength = strength});
}

// Also switches off those from count on, so 0 clears an egg that is used again; a count beyond the
// children shows them all.
void Egg::ShowCracks(const Ref<SceneObject>& cracks, size_t count) {
    for (size_t i = 0; cracks && i < cracks->childCount(); i++) cracks->child(i)->setActive(i < count);
}
void Egg::ShowFace(SceneObject& pet, quat eye) {
    if (Ref<SceneObject> body = pet.find("Body")) body->setRotation(lookRotation(-(eye * axisForward), eye * axisUp));
}

void Egg::Load() { _bounds = Renderer::boundsBelow(*_goDefault); }
