#include "game/hub/wallet/FirstEarned.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/Groups.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(FirstEarned) { NEEDED(_type, _group) }

bool FirstEarned::HasSome() const { return Game::DataCurrency::Get(_type).value() > 0; }

void FirstEarned::onCreate() { _group->setAlpha(HasSome() ? 1 : 0); }
void FirstEarned::onEnable() {
    Game::DataCurrency::Get(_type).eventValueChanged.add(this, &FirstEarned::Look);
    Look();
}
void FirstEarned::onDisable() { Game::DataCurrency::Get(_type).eventValueChanged.remove(this, &FirstEarned::Look); }

void FirstEarned::Look() {
    if (_group->alpha() > 0 || !HasSome()) return;
    _group->setAlpha(1);
    // From its own size, as whatever flies to it takes aim now.
    tween(punchScale(&object(), vec3(0.25f), 0.4f, 4)).unscaled().endWith(this);
}
