// Figures and flat pictures, their movements, their colliders and bodies.
// Given, and not called by the game yet
#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/world/Billboard.h"
#include "engine/tween/Tween.h"

// Scales what is seen to a size in the world.
namespace ExtensionsRenderer {
void SetSize(Ref<Renderer> renderer, vec3 targetSize);
void SetSize(Ref<Renderer> renderer, float x, float y, float z);
void SetSizeXZ(Ref<Renderer> renderer, float x, float z);             // the height stays
void SetSizeWithParentPivot(Ref<Renderer> renderer, vec3 targetSize); // by scaling the parent
} // namespace ExtensionsRenderer

namespace ExtensionsSpriteRenderer {
void SetAlpha(Ref<Billboard> picture, float alpha);
void TweenSizeDelta(Ref<Billboard> picture, vec2 targetSize); // at once
Tween TweenSizeDelta(Ref<Billboard> picture, vec2 targetSize, float duration, Ease ease);
} // namespace ExtensionsSpriteRenderer

namespace ExtensionsAnimator {
float GetLength(Ref<Animator> animator, std::string_view clipName); // seconds; 0 when there is no such clip
void Play(Ref<Animator> animator, std::string_view clip, int layer = 0);
} // namespace ExtensionsAnimator

namespace ExtensionsBoxCollider {
void Clone(Ref<BoxCollider> target, Ref<BoxCollider> source);
}

// For bodies that move in the plane of x and y.
namespace ExtensionsRigidbody2D {
enum class ForceMode { Force, Impulse }; // for one physics step, or all at once
// Draws the body towards a point: with all the force from there, with none from the radius on.
void AddExplosionForce(Ref<RigidBody> body, float explosionForce, vec2 explosionPosition, float explosionRadius,
                       float upwardsModifier = 0, ForceMode mode = ForceMode::Force);
} // namespace ExtensionsRigidbody2D
