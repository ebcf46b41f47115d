/*
 * Shows damage texts at a key press and passes hits on to all health bars, which start at 200 of
 * 200.
 */
#include "tests/sample/ModuleDemo.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "game/core/effects/HealthBar.h"
#include "game/core/effects/TextDamage.h"
#include "game/core/runtime/CFactory.h"

DESCRIBE(ModuleDemo) {
    FIELDS(_bars, _air)
    OPERATIONS(hit)
}

void ModuleDemo::onFirstFrame() {
    for (auto& bar : _bars) bar->Init(200, 200);
}

void ModuleDemo::onFrame() {
    if (!Input::wentDown(Key::T)) return;
    Ref<SceneObject> text = PoolPrototypeGlobal::Get(CFactory::poolTextDamage());
    // Without a text from the pool, this key press shows nothing.
    if (!text) return;
    text->setParent(_air, false);
    // The flag is true for about 15 texts in 100.
    text->get<TextDamage>()->Show(gameRandom.range(1, 1000), vec3(gameRandom.inDisc(), 0),
                                  gameRandom.range(0.0f, 1.0f) >= 0.85f);
}

void ModuleDemo::hit(float damage) {
    for (auto& bar : _bars) bar->TakeDamage(damage, false);
}
