#include "game/dig/place/WorldGround.h"

#include "game/dig/buried/UndergroundItemSpawner.h"
#include "game/dig/place/DigMode_GroundBottom_Trigger.h"
#include "game/dig/player/dig/DepthBasedTextureController.h"
#include "game/dig/player/dig/DepthTracker.h"

DESCRIBE(WorldGround) {
    NEEDED(_world, _field, _bottom, _player, _floor)
    FIELDS(_treasures)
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
    auto moveTo = [](SceneObject& object, float height) {
        vec3 place = object.localPosition();
        place.y = height;
        object.setLocalPosition(place);
    };
    moveTo(_bottom->object(), 1.5f - depth);
    _bottom->SetGround(*_world, {0, -depth / 2, 0}, glm::length(vec3(ground.size.x, depth, ground.size.y)) / 2 + 5);
    moveTo(*_floor, -depth - 3);
    if (_treasures) {
        moveTo(_treasures->object(), -depth / 2);
        _treasures->SetHeight(depth - 6);
    }
    _player->get<DiggerMode::Character::Movement::DepthTracker>()->SetDepthInterval(_world->DepthInterval);
    if (auto painter = _player->get<DiggerMode::Character::UI::DepthBasedTextureController>())
        painter->SetDepthPerTexture(depth / float(ground.layers.size()));
}
