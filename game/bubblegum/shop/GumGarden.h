// On both sides of a way grows a flower for each gum that the player has, and it rings when he runs through. The next
// one is a bud: the more he has saved for it, the larger.
#pragma once
#include "game/bubblegum/items/Chewables.h"

class AudioConfig;

namespace Game::Pelodrin::Shop {

class GumGarden : public Component {
    COMPONENT(GumGarden, Component)
    void onFirstFrame() override;
    void onFrame() override;

    struct Flower {
        Ref<Chewing::ChewingGumSO> gum;
        Ref<SceneObject> object;
        float size = 0;
        bool isTouched = false;
    };
    void Grow(Flower& flower, float size) const;
    void Ring(size_t number, vec3 hero);

    std::string gums;                    // folder of content
    Ref<Template> flower;                // its /Head takes on a gum's colour
    std::vector<Ref<AudioConfig>> tones; // in turn
    float aside = 3.1f, every = 1.7f;    // metres from the middle of the way, and from one to the next
    std::vector<Flower> _flowers;        // the weakest gum first
    Ref<SceneObject> _hero;
};

} // namespace Game::Pelodrin::Shop
