#include "game/core/extensions/ExtensionsRenderer.h"

#include "engine/base/Log.h"

static void scale(SceneObject& object, Ref<Renderer> renderer, vec3 targetSize) {
    object.setLocalScale(targetSize / renderer->bounds().size() * object.localScale());
}
void ExtensionsRenderer::SetSize(Ref<Renderer> renderer, vec3 targetSize) {
    scale(renderer->object(), renderer, targetSize);
}
void ExtensionsRenderer::SetSize(Ref<Renderer> renderer, float x, float y, float z) { SetSize(renderer, {x, y, z}); }
void ExtensionsRenderer::SetSizeXZ(Ref<Renderer> renderer, float x, float z) {
    SetSize(renderer, {x, renderer->bounds().size().y, z});
}
void ExtensionsRenderer::SetSizeWithParentPivot(Ref<Renderer> renderer, vec3 targetSize) {
    if (auto parent = renderer->object().parent())
        scale(*parent, renderer, targetSize);
    else
        logError("Object has no parent. This function requires a parent to scale.");
}

float ExtensionsAnimator::GetLength(Ref<Animator> animator, std::string_view clipName) {
    return animator->clipLength(clipName);
}
void ExtensionsAnimator::Play(Ref<Animator> animator, std::string_view clip, int layer) { animator->play(clip, layer); }

void ExtensionsBoxCollider::Clone(Ref<BoxCollider> target, Ref<BoxCollider> source) {
    if (!target || !source) return logWarning("Source or target box collider is missing.");
    target->setCenter(source->center());
    target->setSize(source->size());
    target->setTrigger(source->isTrigger());
}
