/*
 * Helpers that resize renderers, fade and resize pictures, pass calls on to animators, copy box
 * colliders and push bodies. The SetSize family ends in scale, which reaches a wanted world size
 * by changing an object's local scale.
 */
#include "game/core/extensions/ExtensionsRenderer.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/tween/TweenSteps.h"

// Multiplies the present scale by wanted size over measured size: bounds of 2, a target of 6 and a
// scale of 1.5 give 4.5. The object scaled may be the renderer's parent. Each side of the bounds
// is a divisor, so none may be zero.
static void scale(SceneObject& object, Ref<Renderer> renderer, vec3 targetSize) {
    object.setLocalScale(targetSize / renderer->bounds().size() * object.localScale());
}
void ExtensionsRenderer::SetSize(Ref<Renderer> renderer, vec3 targetSize) {
    scale(renderer->object(), renderer, targetSize);
}
void ExtensionsRenderer::SetSize(Ref<Renderer> renderer, float x, float y, float z) { SetSize(renderer, {x, y, z}); }
void ExtensionsRenderer::SetSizeXZ(Ref<Renderer> renderer, float x, float z) {
    // Passing the present height as the wanted one makes the ratio for y 1, so that scale stays.
    SetSize(renderer, {x, renderer->bounds().size().y, z});
}
// Scaling the parent makes the renderer grow about the parent's origin instead of its own.
void ExtensionsRenderer::SetSizeWithParentPivot(Ref<Renderer> renderer, vec3 targetSize) {
    if (auto parent = renderer->object().parent())
        scale(*parent, renderer, targetSize);
    else
        logError("Object has no parent. This function requires a parent to scale.");
}

void ExtensionsSpriteRenderer::SetAlpha(Ref<Billboard> picture, float alpha) {
    picture->setColor(picture->color().withAlpha(alpha));
}
void ExtensionsSpriteRenderer::TweenSizeDelta(Ref<Billboard> picture, vec2 targetSize) { picture->setSize(targetSize); }
Tween ExtensionsSpriteRenderer::TweenSizeDelta(Ref<Billboard> picture, vec2 targetSize, float duration, Ease ease) {
    return tween(
        valueTo<vec2>(
            picture, [=] { return picture->size(); }, [=](vec2 size) { picture->setSize(size); }, targetSize, duration)
            .ease(ease));
}

float ExtensionsAnimator::GetLength(Ref<Animator> animator, std::string_view clipName) {
    return animator->clipLength(clipName);
}
void ExtensionsAnimator::Play(Ref<Animator> animator, std::string_view clip, int layer) { animator->play(clip, layer); }

// Copies centre, size and trigger flag, and nothing else; when either collider is missing, the
// target is left as it was.
void ExtensionsBoxCollider::Clone(Ref<BoxCollider> target, Ref<BoxCollider> source) {
    if (!target || !source) return logWarning("Source or target box collider is missing.");
    target->setCenter(source->center());
    target->setSize(source->size());
    target->setTrigger(source->isTrigger());
}

void ExtensionsRigidbody2D::AddExplosionForce(Ref<RigidBody> body, float explosionForce, vec2 explosionPosition,
                                              float explosionRadius, float upwardsModifier, ForceMode mode) {
    vec2 way = explosionPosition - vec2(body->object().position());
    // The force falls off evenly with distance: 10 with a radius of 4 is 7.5 at distance 1, and 0
    // from the radius outwards. The tiny minimum keeps a radius of 0 from dividing by zero.
    float force = explosionForce * (1 - clamp01(length(way) / std::max(explosionRadius, 1e-6f)));
    // ForceMode::Force acts over one physics step, so it is multiplied by the step's time; the
    // other modes count in full at once.
    float time = mode == ForceMode::Force ? gameClock.stepTime : 1;
    body->addVelocity(vec3(normalized(way + vec2(0, upwardsModifier)) * force * time / body->mass(), 0));
}
