#include "game/bubblegum/islands/IslandDataManager.h"
#include "game/hub/minigames/Minigame.h"
#include "game/hub/scenes/SceneLoaderPlus.h"

namespace {

// One curtain hides both scenes: the first one goes on to the islands in its first frame.
Task<> travel() {
    co_await SceneLoaderPlus::LoadAndWait("gum");
    co_await nextFrame();
    co_await nextFrame();
    co_await SceneLoaderPlus::FadeIn();
}

struct Chewing : Minigame {
    using Minigame::Minigame;
    void GoOn() const override { travel().forget(); }
    int Reached() const override { return Game::Pelodrin::Island::IslandDataManager::Reached(); }
};
const Chewing chewing("Gum", MinigameType::Dremlock);

} // namespace
