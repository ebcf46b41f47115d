#include "game/dig/place/GroveTrunks.h"

#include "engine/render/world/Lawn.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

DESCRIBE(GroveTrunks) {
    NEEDED(_trunk)
    d.order(1); // the lawn has planted them by then
}
DESCRIBE(GroveTree) {}

void GroveTrunks::onFirstFrame() {
    const Ref<Lawn> lawn = get<Lawn>();
    const std::vector<vec3> places = lawn->trees();
    for (size_t i = 0; i < places.size(); i++) {
        Ref<SceneObject> trunk = World::instantiate(_trunk, &object());
        trunk->setPosition(places[i]);
        trunk->add<GroveTree>()->StandFor(lawn, i);
    }
}

void GroveTree::setOpacity(float opacity) {
    _opacity = opacity;
    if (_lawn) _lawn->fadeTree(_tree, opacity);
}
