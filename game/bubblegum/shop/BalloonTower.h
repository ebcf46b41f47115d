// A tower of giant balloons, one for each storage that he has had: from far away one sees how far he has got. The
// newest carries all others. Below it swells the next one, with what he has saved for it.
#pragma once
#include "game/bubblegum/items/Chewables.h"

class ModelRenderer;

namespace Game::Pelodrin::Shop {

class BalloonTower : public Component {
    COMPONENT(BalloonTower, Component)
    void onFirstFrame() override;
    void onFrame() override;

    struct Floor {
        Ref<Chewing::BubbleStorageSO> storage;
        Ref<SceneObject> balloon, somebody; // who looks out of it
        Ref<ModelRenderer> gum, ears;
        float width = 0; // metres
    };
    void Grow(float share); // of the way to what he has now
    void GiveWay(float dt);
    void Pile() const;
    void LookAtHim();

    std::string storages;               // folder of content
    Ref<Template> balloon;              // a metre wide
    std::map<int, std::string> animals; // ears and more, by how many bubbles the storage holds
    std::vector<Color> colors;          // in turn
    std::vector<Floor> _floors;         // the smallest storage first
    size_t _owned = 0;
    float _size = 1; // part of the whole
    float _seen = 0; // seconds without a window before it
};

} // namespace Game::Pelodrin::Shop
