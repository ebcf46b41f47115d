// A balloon that fills becomes somebody: first he has eyes, then ears, and when it is full he is glad. Each time it is
// somebody else, and larger storages bring new ones.
#pragma once
#include "engine/scene/Component.h"

class ModelRenderer;

namespace Game::Pelodrin::Chewing {

class BalloonAnimal : public Component {
    COMPONENT(BalloonAnimal, Component)
public:
    void UpdateAnimal(int64_t totalBubbleCount);

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    const std::string& Next(int room);

    Ref<SceneObject> balloonParent;     // holds the balloon
    Ref<ModelRenderer> face, ears;      // for a balloon a metre wide
    std::map<int, std::string> animals; // models of ears, by the room from which on they come
    int _room = 0, _latest = 0;         // of the one that came last
    size_t _stage = 0;                  // so much is seen of him
};

} // namespace Game::Pelodrin::Chewing
