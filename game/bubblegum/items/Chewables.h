// What bubbles are made with, and what they are carried in.
#pragma once
#include "game/bubblegum/items/ItemSO.h"

namespace Game::Pelodrin::Chewing {

class ChewingGumSO : public Items::ItemSO {
    ASSET(ChewingGumSO, Items::ItemSO)
public:
    int BubblesPerChew() const { return bubblesPerChew; } // before pets add theirs
    Ref<Template> BalloonPrototype() const { return balloonPrototype; }
    Color Juice() const { return color; }     // of what flies about when it is chewed or bursts
    std::string Description() const override; // its strength first

private:
    int bubblesPerChew = 1;
    Color color = Color::hex(0xFF80C8);
    Ref<Template> balloonPrototype; // what grows at the player's mouth
};

class BubbleStorageSO : public Items::ItemSO {
    ASSET(BubbleStorageSO, Items::ItemSO)
public:
    static constexpr int unlimited = -1;
    int MaxBubbles() const { return maxBubbles; }
    std::string Description() const override;              // its size first
    Ref<Items::ItemSO> Reaches() const { return reaches; } // an island that takes no less than this, full; or none
    // The smallest that reaches one, from so many bubbles on; none when there is no island left.
    static Ref<BubbleStorageSO> ToNextIsland(const std::vector<Ref<BubbleStorageSO>>& sorted, int bubbles);

private:
    Ref<Items::ItemSO> reaches;
    int maxBubbles = 10;
};

} // namespace Game::Pelodrin::Chewing
