// A balloon that fills becomes somebody: first he has eyes, then ears, and when it is full he is glad. Each time it is
// somebody else, larger storages bring new ones, and whoever fills a balloon for long meets several on the way: all
// around greet each of them.
#pragma once
#include "engine/scene/SceneEvent.h"

class ModelRenderer;

namespace Game::Pelodrin::Chewing {

class BalloonAnimal : public Component {
    COMPONENT(BalloonAnimal, Component)
public:
    void UpdateAnimal(int64_t totalBubbleCount);

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    void ChooseLast(int room);
    const std::string& Earlier(size_t steps) const; // than the last one of this balloon

    Ref<SceneObject> balloonParent;     // holds the balloon
    Ref<ModelRenderer> face, ears;      // for a balloon a metre wide
    std::map<int, std::string> animals; // models of ears, by the room from which on they come
    SceneEventWith<int64_t> onGreeted;  // a slow balloon has new ears, and so many bubbles
    int _room = 0;                      // of the last balloon
    size_t _known = 1;                  // `animals` that come in it
    size_t _last = 0;                   // who looks out of it when it is full, of `animals`
    size_t _stage = 0;                  // so much is seen of him
};

} // namespace Game::Pelodrin::Chewing
