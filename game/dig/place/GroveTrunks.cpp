#include "game/dig/place/GroveTrunks.h"

#include "engine/render/world/Lawn.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

DESCRIBE(GroveTrunks) {
    NEEDED(_trunk)
    d.order(1); // the lawn has planted them by then
}

void GroveTrunks::onFirstFrame() {
    for (vec3 place : get<Lawn>()->trees()) World::instantiate(_trunk, &object())->setPosition(place);
}
