#include "tests/sample/ModuleDemo.h"

#include "engine/base/Random.h"
#include "engine/input/Input.h"
#include "game/core/dormant/WorldCanvas.h"
#include "game/core/effects/TextDamage.h"
#include "game/core/runtime/CFactory.h"

DESCRIBE(ModuleDemo) {
    FIELDS(_bars, _countdowns, _collect, _collectFrom)
    OPERATIONS(hit, collect, collected)
}

void ModuleDemo::onFirstFrame() {
    for (auto& bar : _bars) bar->Init(200, 200);
    for (auto& countdown : _countdowns) countdown->Construct(3725);
}

void ModuleDemo::onFrame() {
    if (!Input::wentDown(Key::T)) return;
    Ref<SceneObject> text = PoolPrototypeGlobal::Get(CFactory::poolTextDamage());
    if (!text) return;
    WorldCanvasUtility::Push(text);
    text->get<TextDamage>()->Show(gameRandom.range(1, 1000), vec3(gameRandom.inDisc(), 0),
                                  gameRandom.range(0.0f, 1.0f) >= 0.85f);
}

void ModuleDemo::hit(float damage) {
    for (auto& bar : _bars) bar->TakeDamage(damage, false);
}
void ModuleDemo::collect(int amount) {
    CCollectHelper::Spawn(_collect, amount, _collectFrom->position(), [self = Ref<ModuleDemo>(this), amount] {
        if (self) self->total += amount;
    });
}
