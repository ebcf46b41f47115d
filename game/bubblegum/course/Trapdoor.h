// What is seen of an island's landing place hangs down like an open flap while its player is thrown up through it, or
// so near beside it that the eye behind him would be, and claps shut below him. For whoever won't get on top it stays
// shut. What he stands on knows nothing of it.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin::PhysicsCharacterController {
class CharacterManager;
}

namespace Game::Pelodrin::Platform {

class Trapdoor : public Component {
    COMPONENT(Trapdoor, Component)
    void onFirstFrame() override;
    void onFrame() override;
    bool LetsIn() const;
    vec3 Above() const;

    Ref<SceneObject> flap;
    Ref<PhysicsCharacterController::CharacterManager> _jumper;
    float _angle = 0, _turning = 0; // degrees, and a second
};

} // namespace Game::Pelodrin::Platform
