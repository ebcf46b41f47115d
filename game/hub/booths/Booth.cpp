/*
 * Passes triggers to the animators below the stage, and swaps stage and curtain so that SetOpen
 * leaves just one of them active.
 */
#include "game/hub/booths/Booth.h"

#include "engine/animation/Animator.h"
#include "engine/render/world/Lamp.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"

DESCRIBE(Booth) {
    NEEDED(_stage, _curtain, _lamp)
    FIELDS(_prop)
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

// The height is in the booth's own space, so the point follows when the row moves or turns it.
vec3 Booth::Stage() const { return object().toWorld({0, 1.95f, 0}); }

void Booth::Tell(std::string_view trigger) {
    for (const Ref<Animator>& animator : _stage->getAllBelow<Animator>()) animator->setTrigger(trigger);
}

// Without a prop the impact plays at the stage.
void Booth::Burst(const std::string& impact) { Impact::play(impact, (_prop ? _prop : _stage)->position()); }
