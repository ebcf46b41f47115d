#include "game/hub/booths/Booth.h"

#include "engine/animation/Animator.h"
#include "engine/render/world/Lamp.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"

DESCRIBE(Booth) {
    NEEDED(_stage, _curtain, _lamp)
    OPERATIONS(Burst)
}

void Booth::Act() { Tell("Act"); }

void Booth::Press() {
    Squash::hit(object(), 0.07f, 3.5f, 0.14f);
    Tell("Cheer");
}

void Booth::SetOpen(bool isOpen) {
    _stage->setActive(isOpen);
    _curtain->setActive(!isOpen);
}

void Booth::SetLamp(float light) { _lamp->setLight(light); }

vec3 Booth::Stage() const { return object().toWorld({0, 1.95f, 0}); }

void Booth::Tell(std::string_view trigger) {
    for (const Ref<Animator>& animator : _stage->getAllBelow<Animator>()) animator->setTrigger(trigger);
}

void Booth::Burst(const std::string& impactAndPlace) {
    const size_t gap = impactAndPlace.find(' ');
    const Ref<SceneObject> place = gap == std::string::npos ? _stage : _stage->find(impactAndPlace.substr(gap + 1));
    if (place) Impact::play(impactAndPlace.substr(0, gap), place->position());
}
