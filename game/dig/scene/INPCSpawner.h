// Whoever places the bots of a bomb world.
#pragma once

namespace BombMode::Character::NPC {

class INPCSpawner {
public:
    virtual ~INPCSpawner() = default;
    virtual void ReturnAllNPCsToSurface() = 0; // before renewed ground closes over them for good
};

} // namespace BombMode::Character::NPC
