// In pictures: the next larger storage, how much of its price he has, and the island that more room leads to.
#pragma once
#include "game/bubblegum/items/Chewables.h"

class Image;
class SavedUp;
class Text;

namespace Game::Pelodrin::Shop {

class RoomAhead : public Component {
    COMPONENT(RoomAhead, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void Refresh();
    void ShowIsland(const Chewing::BubbleStorageSO& goal, bool isReached); // or a faint one

    Ref<SceneObject> card; // for who has saved some of the price
    Ref<Image> storage, island;
    Ref<Text> price;
    Ref<SavedUp> saved;
    float _seen = 1;              // part of its size
    double _chewedAt = -INFINITY; // game time
};

} // namespace Game::Pelodrin::Shop
