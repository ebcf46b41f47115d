#include "game/dig/place/WorldGround.h"

#include "engine/render/world/EarthCut.h"
#include "engine/render/world/SceneLook.h"
#include "engine/scene/World.h"
#include "game/dig/buried/UndergroundItemSpawner.h"
#include "game/dig/place/DigMode_GroundBottom_Trigger.h"
#include "game/dig/player/dig/DepthBasedTextureController.h"
#include "game/dig/player/dig/DepthTracker.h"

DESCRIBE(WorldGround) {
    NEEDED(_world, _field, _bottom, _player, _floor)
    FIELDS(_hall, _treasures)
    d.order(-1100); // before the ground itself
}

void WorldGround::onCreate() {
    const float depth = _world->Depth();
    TerrainGround& ground = _field->plan();
    ground.depth = depth;
    for (const DigMode_GroundLayer& layer : _world->GroundLayers()) {
        ground.layers.push_back({.ground = layer.ground, .thickness = layer.thickness});
        ground.bare.push_back(layer.ground);
    }
    if (Ref<EarthCut> cut = _field->get<EarthCut>()) {
        cut->setLook(_world->Earth(), depth);
        _bottom->OnGroundRenewed.add(this, [this, cut] { cut->repaint(_world->Earth()); });
    }
    _bottom->OnPaid.add(this, &Self::ShowLight);
    auto moveTo = [](SceneObject& object, float height) {
        vec3 place = object.position();
        place.y = height;
        object.setPosition(place);
    };
    constexpr float bottom = 3; // metres that whoever reaches the bottom is above the floor under it
    moveTo(_bottom->object(), bottom / 2 - depth);
    _bottom->SetGround(*_world, {0, -depth / 2, 0}, glm::length(vec3(ground.size.x, depth, ground.size.y)) / 2 + 5);
    moveTo(*_floor, -depth - 3);
    if (_hall) {
        constexpr float lastStroke = 0.45f; // metres of earth that keep him from it
        moveTo(*_hall, bottom + lastStroke - depth);
        LayHall(ground, bottom + lastStroke - depth);
    }
    if (_treasures) {
        const vec2 field = ground.open == vec2(0) ? ground.size : ground.open;
        const vec3 reach(field.x / 2 - 1, 0, field.y / 2 - 1);
        _treasures->SetRoom({-reach - axisUp * (depth - 9), reach - axisUp * 3.f}); // above the hall at the bottom
    }
    _player->get<DiggerMode::Character::Movement::DepthTracker>()->SetDepthInterval(_world->DepthInterval);
    if (auto painter = _player->get<DiggerMode::Character::UI::DepthBasedTextureController>())
        painter->SetDepthPerTexture(depth / float(ground.layers.size()));
}

void WorldGround::ShowLight() {
    const std::string light = _world->Light();
    const auto sky = World::find<SceneLook>();
    if (sky && !light.empty()) sky->change(light);
}

// Nine round vaults in a square. Each opens into its neighbours by a wide arch, and where four of them meet a pillar is
// left.
void WorldGround::LayHall(TerrainGround& ground, float floor) {
    constexpr float height = 5.4f, wide = 23, rim = 1; // metres; so much earth is left behind the outer ones
    const vec2 step = (ground.size - wide) / 2.f - rim;
    for (int x : {-1, 0, 1})
        for (int z : {-1, 0, 1})
            ground.slabs.push_back({.center = {step.x * float(x), floor, step.y * float(z)},
                                    .size = {wide, 2 * height, wide},
                                    .form = GroundForm::Ball,
                                    .hollow = true});
    const float below = ground.depth + floor;
    ground.slabs.push_back({.center = {0, floor - below / 2, 0}, // a level floor
                            .size = {ground.size.x, below, ground.size.y},
                            .ground = ground.layers.back().ground});
}
