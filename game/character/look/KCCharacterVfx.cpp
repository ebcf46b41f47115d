/*
 * Remembers the scale of each skin as it loads and uses it when a landing effect, picked at
 * random, is placed at the character.
 */
#include "game/character/look/KCCharacterVfx.h"

#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/character/look/CharacterRenderer.h"
#include "game/character/look/CharacterSkin.h"

DESCRIBE(KCCharacterVfx) {
    FIELDS(_vfxLandings, _enabledForNpc)
    OPERATIONS(PlayLanding)
}

void KCCharacterVfx::onCreate() {
    Character()->Renderer()->OnSkinLoaded.add(
        this, [this](Ref<CharacterSkin> skin) { _scale = skin->object().localScale().x; });
}

void KCCharacterVfx::PlayLanding() {
    if (_vfxLandings.empty() || (!Character()->IsPlayer() && !_enabledForNpc)) return;
    Ref<SceneObject> effect = World::instantiate(effectRandom.pick(_vfxLandings));
    effect->setLocalScale(vec3(_scale));
    // The template's own position serves as an offset from the character: at scale 2, an offset of
    // 0.1 upwards becomes 0.2 in his space.
    effect->setPosition(Character()->object().toWorld(effect->localPosition() * _scale));
}
