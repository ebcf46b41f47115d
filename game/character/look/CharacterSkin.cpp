/*
 * Gives access to the parts of a skin's model and changes its looks. The animator, the renderers
 * and their first materials are gathered once in onCreate, and shadows, materials and hue work on
 * that list; renderers added later are not in it. Places on the body are searched for on each call
 * instead.
 */
#include "game/character/look/CharacterSkin.h"

#include "engine/render/world/ModelRenderer.h"
#include "game/character/look/FactoryCharacter.h"

DESCRIBE(CharacterSkin_Body) { FIELDS(_type) }
DESCRIBE(CharacterSkin) {
    FIELDS(_back, _config)
    OPERATIONS(Init, SetHueShift, RestoreTransform, TurnOffShadow)
    d.ignored("renderers"); // all below it
}

void CharacterSkin::onCreate() {
    _animator = object().getBelow<::Animator>();
    _renderers = object().getAllBelow<ModelRenderer>();
    // In the same order as _renderers, because SetMaterial pairs the two by index.
    for (const Ref<ModelRenderer>& renderer : _renderers) _materials.push_back(renderer->sharedMaterial());
}

void CharacterSkin::Init(bool isPlayer) {
    if (!isPlayer) TurnOffShadow();
}
void CharacterSkin::TurnOffShadow() {
    for (const Ref<ModelRenderer>& renderer : _renderers) renderer->setCastsShadow(false);
}

Sprite CharacterSkin::GetAvatar() const { return _config ? _config->Avatar : Sprite(); }

void CharacterSkin::RestoreTransform() {
    object().setLocalScale(vec3(1));
    // Only the root and its first child are reset; other scales stay.
    if (!object().children().empty()) object().children().front()->setLocalScale(vec3(1));
}

std::vector<Ref<CharacterSkin_Body>> CharacterSkin::Bodies() const {
    return object().getAllBelow<CharacterSkin_Body>();
}

Ref<CharacterSkin_Body> CharacterSkin::GetBody(CharacterSkin_BodyType type) const {
    // If two places share a type, the first one found wins.
    for (const Ref<CharacterSkin_Body>& body : Bodies())
        if (body->Type() == type) return body;
    return {};
}

void CharacterSkin::SetMaterial(Ref<Material> material) {
    for (size_t i = 0; i < _renderers.size(); i++) {
        _renderers[i]->setSharedMaterial(material ? material : _materials[i]);
        if (material) _renderers[i]->material(); // a copy of its own, which takes a hue of its own
    }
}

void CharacterSkin::SetHueShift(float degrees) {
    // The shared material is only asked whether it knows the number. The hue goes to the
    // renderer's own copy, so other figures with that material keep theirs.
    for (const Ref<ModelRenderer>& renderer : _renderers)
        if (Ref<Material> material = renderer->sharedMaterial(); material && material->has("_HsvShift"))
            renderer->material()->setNumber("_HsvShift", degrees);
}
