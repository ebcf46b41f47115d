/*
 * Presents one won thing in three stages: Show starts loading its model and fades the interface
 * out, Play runs the whole appearance as one tween sequence once the load is done, and End
 * releases the model and fades the interface back in. Show may interrupt a running presentation,
 * so it first kills the sequence and releases the old model. ForceStopAnimation leaves the same
 * path at any point and skips the fade.
 */
#include "game/market/goods/Presentation.h"

#include "engine/assets/AssetLoad.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Text.h"

DESCRIBE(Presentation) {
    NEEDED(_showUI, _vfx, _txtName, _displayPosition)
    FIELDS(_mainCanvas, _modelScale, _revealDelay, onShowAnimationStart, onShowAnimationComplete)
    OPERATIONS(ForceStopAnimation)
    for (const char* name : {"petNameText", "bombNameText"}) d.also(name, "_txtName");
    for (const char* name : {"petDisplayPosition", "bombDisplayPosition"}) d.also(name, "_displayPosition");
    d.also("bombVFX", "_vfx");
    d.also("hatchingUI", "_showUI");
    // One glow takes the colour of each rarity.
    d.ignored("showUIContainer", "hatchingUIContainer", "auraVFX", "petRarityText");
}

void Presentation::Show(const Showpiece& thing) {
    // A thing without a model changes nothing: one that is being shown stays, and the interface
    // isn't faded out.
    if (thing.Model.empty()) return;
    _sequence.kill();
    Assets::release(_model);
    FadeInterface(0);
    _txtName->setText(thing.Name);
    _model = Assets::instantiate(thing.Model, _displayPosition);
    // The load can end after this component is gone, so the callback looks at its reference before
    // it plays.
    _model.onDone([self = Ref<Presentation>(this)] {
        if (self) self->Play();
    });
}

void Presentation::Play() {
    Ref<SceneObject> model = _model.copy(), name = &_txtName->object();
    // Without a model there is nothing to animate, yet Show has already begun to hide the
    // interface; End brings it back.
    if (!model) return End();
    _showUI->setActive(true);
    model->setLayerBelow(_displayPosition->layer());
    model->setLocalPosition({0, -0.5f, 0});
    model->setLocalRotation(fromEuler(0, 90, 0)); // one sees its face first, not its back
    // The sequence only grows things towards their size, so they start from nothing, also when a
    // killed one left the name or the glow half grown.
    for (const Ref<SceneObject>& one : {model, name, _vfx}) one->setLocalScale(vec3(0));
    Placed(model);
    onShowAnimationStart();

    _sequence = sequence()
                    .append(scaleTo(model, _modelScale, 0.5f).ease(Ease::OutBack).delay(0.25f))
                    .join(rotateTo(model, {0, 180, 0}, 1).ease(Ease::OutBack))
                    .join(scaleTo(_vfx, 1, 0.5f).ease(Ease::OutBack))
                    .join(scaleTo(name, 1, 0.3f).ease(Ease::OutBack))
                    .append(Leave(model).delay(_revealDelay))
                    .join(scaleTo(name, 0, 0.3f).ease(Ease::InBack))
                    .join(scaleTo(_vfx, 0, 0.3f).ease(Ease::InBack))
                    .onComplete([this] { End(); })
                    .endWith(this);
}

TweenStep Presentation::Leave(const Ref<SceneObject>& model) const {
    return moveAxisTo(model, Axis::Y, -2, 0.5f, Space::World).ease(Ease::InBack);
}

// Emptying _model in the same step makes IsOn() false, and leaves no handle behind that could be
// released again.
void Presentation::Clear() {
    Assets::release(std::exchange(_model, {}));
    _showUI->setActive(false);
}
void Presentation::End() {
    Clear();
    FadeInterface(1);
}
void Presentation::ForceStopAnimation() {
    _sequence.kill();
    _fade.kill();
    Clear();
    SetInterface(1);
}

void Presentation::SetInterface(float alpha) {
    // Remembered so that the next fade starts from what is seen: one that is interrupted at 0.4
    // goes on from 0.4, without a jump.
    _alpha = alpha;
    for (const Ref<CanvasGroup>& group : _mainCanvas) {
        if (!group) continue;
        group->setAlpha(alpha);
        group->setBlocksTouches(alpha > 0); // nobody presses what can't be seen
    }
}
void Presentation::FadeInterface(float alpha) {
    _fade.kill();
    _fade = tween(numberTo(this, _alpha, alpha, 0.5f, [this](float now) { SetInterface(now); }));
    if (alpha > 0) _fade.onComplete([this] { onShowAnimationComplete(); });
}
