// How much a character can take. Without any left it dies, and comes back with all of it.
#pragma once
#include "engine/base/CValue.h"
#include "game/character/base/CharacterComponent.h"
#include "game/core/effects/HealthBar.h"

class CharacterHealth : public CharacterComponent {
    COMPONENT(CharacterHealth, CharacterComponent)
public:
    CValue<float>& Health() { return _health; }
    CValue<float>& MaxHealth() { return _maxHealth; }

    void Init(float maxHealth) { Init(maxHealth, maxHealth); }
    void Init(float maxHealth, float current);
    void SubscribeHealthBar(Ref<HealthBarBase> healthBar);
    bool TakeDamage(float damage); // true when it dies of it

private:
    void onCreate() override;

    Ref<HealthBarBase> _healthBar; // may be missing
    CValue<float> _health{0}, _maxHealth{0};
};
