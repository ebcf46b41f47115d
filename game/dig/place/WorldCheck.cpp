// Follows each world through all of its content, so that `--check` names what a new one still lacks.
#include "engine/base/Format.h"
#include "engine/scene/Content.h"
#include "engine/scene/Template.h"
#include "game/dig/buried/UndergroundItemSpawnConfig.h"
#include "game/dig/eggs/DigPetStands.h"
#include "game/dig/place/WorldGround.h"

using namespace DiggerMode::Pet;

static void checkWorld(const std::string& address) {
    Ref<DigMode_World_Config> world = refCast<DigMode_World_Config>(Asset::load(address));
    // Worlds that are only announced may be incomplete.
    if (!world || world->IsCommingSoon()) return;
    // A complaint doesn't end the check, so one run can name several gaps of the same world.
    auto lacks = [&](std::string what) { Content::complain({Content::read(address)->place, std::move(what)}); };

    // Compares the asset itself, not just the ID: if two worlds share an ID, the lookup gives one
    // of them and the other fails. Worlds for bombs are spared both the list of dig worlds and the
    // search for buried things.
    const bool isForBombs = BombMode::Factory_BombMode_World::Get(world->ID) == world;
    if (!isForBombs && Factory_DigMode_World::Get(world->ID) != world)
        lacks(format("no list of worlds names it, or an earlier one has the ID {}, too", world->ID));

    const std::string scene = "scenes/" + world->SceneName();
    // Reads the scene's prototype, without putting an instance of it into a world.
    const SceneObject& place = Template::load(scene)->prototype();
    Ref<WorldGround> ground = place.getBelow<WorldGround>(true);
    if (!ground || ground->World() != world)
        lacks(format("{} has another ground: '/Layers.WorldGround.world: {}' is missing", scene, address));

    for (const Ref<DigMode_Stand_Pet_Shop>& stand : place.getAllBelow<DigMode_Stand_Pet_Shop>(true))
        stand->Config()->CheckPets(PetFactory::instance(), world->ID, int(stand->Config()->EggType));
    // Files of another type in that folder cast to null and are passed over.
    auto liesHere = [&](const Ref<Asset>& asset) {
        auto buried = refCast<UndergroundItemSpawnConfig>(asset);
        return buried && buried->mapID == world->ID;
    };
    if (!isForBombs && std::ranges::none_of(Asset::loadAll("config/dig/buried"), liesHere))
        lacks(format("nothing is buried there: no file in config/dig/buried has 'mapID: {}'", world->ID));
}
// Its constructor runs at program start, so nothing has to call this file.
static const Content::Checker checker("config/dig/worlds", &checkWorld);
