// Pets that hop up on both sides of something new: of those that hatch the others of their kind, so that the fifth is
// met by four.
#pragma once
#include "engine/assets/AssetLoad.h"
#include "game/market/pets/PetGame.h"

struct PetFamily {
    Ref<SceneObject> stage; // holds them; the rest is as it sees it
    int layer = 0;
    vec3 feet{0};         // of the new one
    float facing = 0;     // degrees
    float size = 1;       // of the new one
    float beside = 0.83f; // metres at size 1, to the first on each side
    float turn = 20;      // degrees that all look inwards
    PetGame game = PetGame::Cheer;
    static constexpr int most = 4; // that fit beside it

    std::vector<AssetLoad> Call(const std::vector<AssetRef>& pets) const;
    std::vector<AssetLoad> Call(const AssetRef& kind, int count) const {
        return Call(std::vector<AssetRef>(size_t(std::max(count, 0)), kind));
    }
    void Greet(SceneObject& one, int number) const; // who is there already comes up
};
