#include <chrono>
#include <filesystem>

#include "engine/render/gpu/Screen.h"
#include "engine/scene/Application.h"
#include "engine/scene/Content.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/storage/Files.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Palette.h"
#include "engine/ui/Theme.h"
#include "engine/ui/layout/ScrollView.h"
#include "engine/ui/paint/Painter.h"
#include "game/dig/pets/PetCraftingSystem.h"
#include "game/dig/pets/PetData.h"
#include "game/hub/minigames/DataMinigame.h"
#include "tests/bench/Bench.h"

using namespace DiggerMode::Pet;

namespace {
double took(const std::function<void()>& call) { // ms
    const auto begin = std::chrono::steady_clock::now();
    call();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begin).count();
}
// For what can't be repeated at once: the best of several times from the beginning.
double best(double (*measure)()) {
    double least = INFINITY;
    for (int i = 0; i < 8; i++) least = std::min(least, measure());
    return least;
}

// A player with as many pets as there is room for, before the bag.
struct Player {
    Player() {
        Content::setRoot(applicationFolder() + "/content");
        Asset::only<Palette>();
        painter.emplace(Theme::stickers(), Application::cacheFolder()); // as at each start but the first
        if (!Screen::isOpen()) Screen::open({.size = {1920, 1080}, .hidden = true});
        chooseDataFolder("", folder);
        Game::DataMinigame::Type().setValue(MinigameType::Cavrosk);
        const auto& kinds = PetFactory::instance().Configs();
        for (int i = 0; i < PetCollection::MAX_PET_SLOTS; i++)
            PetData::GetAllPets().emplace_back(kinds[size_t(i) % 30]->ID);
        PetData::EquipBestPets();
        page = World::instantiate(
            Template::fromText("page", "Canvas: {}, /Game: { extends: dig/view, CanvasGroup.alpha: 1 }"));
        frames(10);
    }
    ~Player() {
        Lifecycle::endAll(Lifecycle::sceneRoots());
        CDataBlockHelper::eventDelete();
        std::filesystem::remove_all(folder);
    }
    void openBag() { World::instantiate(Template::load("templates/dig/pet_bag"), page); }
    void frame() {
        Frame::run(1 / 60.0);
        painter->begin(ivec2(1920, 1080)); // never ended: what the GPU does with it counts elsewhere
        for (const Canvas* canvas : Interface::canvases()) canvas->draw(*painter);
    }
    void frames(int count) {
        while (count--) frame();
    }

    const std::string folder = playerFiles + "/pets";
    std::optional<Painter> painter;
    Ref<SceneObject> page;
};
} // namespace

// What a player has is compared with his files, one block a frame.
FIGURE("pets: a frame's look at the save blocks", 50, "us") {
    Player player;
    constexpr int looks = 1000;
    return 1000 / looks * took([] {
               for (int i = 0; i < looks; i++) CDataBlockHelper::watch();
           });
}
// Letters and icons that weren't seen before are prepared in this frame.
FIGURE("pets: the bag with 100 opens for the first time", 8, "ms") {
    return best([] {
        Player player;
        return took([&] {
            player.openBag();
            player.frame();
        });
    });
}
FIGURE("pets: the bag with 100 opens", 8, "ms") {
    return best([] {
        Player player;
        player.openBag();
        player.frames(60);
        World::destroy(player.page->child(1));
        player.frames(10);
        return took([&] {
            player.openBag();
            player.frame();
        });
    });
}
FIGURE("pets: a frame while the bag is scrolled", 2, "ms") {
    Player player;
    player.openBag();
    player.frames(60);
    float place = 0;
    return milliseconds([&] {
        World::find<ScrollView>()->setPosition(place = place < 1 ? place + 0.01f : 0);
        player.frame();
    });
}
FIGURE("pets: the frame of a craft in the bag", 8, "ms") {
    return best([] {
        Player player;
        player.openBag();
        player.frames(60);
        PetCraftingSystem::Craft(PetData::GetAllPets().front().UUID); // saves all that is new since the start
        player.frames(10);
        const std::string uuid = PetData::GetAllPets().back().UUID;
        return took([&] {
            PetCraftingSystem::Craft(uuid);
            player.frame();
        });
    });
}
