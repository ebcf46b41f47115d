// All that the minigame's first scene holds: goes on to its main one.
#pragma once
#include "engine/scene/Component.h"

namespace Game::Pelodrin {

class Init : public Component {
    COMPONENT(Init, Component)
    void onFirstFrame() override;
    static Task<> LoadMainScene(std::string scene);

    std::string sceneReference;
};

} // namespace Game::Pelodrin
