// Figures, their movements and their colliders.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/world/Renderer.h"

// Scales what is seen to a size in the world.
namespace ExtensionsRenderer {
void SetSize(Ref<Renderer> renderer, vec3 targetSize);
void SetSize(Ref<Renderer> renderer, float x, float y, float z);
void SetSizeXZ(Ref<Renderer> renderer, float x, float z);             // the height stays
void SetSizeWithParentPivot(Ref<Renderer> renderer, vec3 targetSize); // by scaling the parent
} // namespace ExtensionsRenderer

namespace ExtensionsAnimator {
float GetLength(Ref<Animator> animator, std::string_view clipName); // seconds; 0 when there is no such clip
void Play(Ref<Animator> animator, std::string_view clip, int layer = 0);
} // namespace ExtensionsAnimator

namespace ExtensionsBoxCollider {
void Clone(Ref<BoxCollider> target, Ref<BoxCollider> source);
}
