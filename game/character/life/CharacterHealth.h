// How much a character can take. Without any left it dies, and comes back with all of it.
#pragma once
#include "engine/base/CValue.h"
#include "game/character/base/CharacterComponent.h"

class HealthBarBase;

class CharacterHealth : public CharacterComponent {
    COMPONENT(CharacterHealth, CharacterComponent)
public:
    void Init(float maxHealth) { Init(maxHealth, maxHealth); }
    void Init(float maxHealth, float current);
    void SubscribeHealthBar(Ref<HealthBarBase> healthBar);

    // Given, and not called by the game yet
    CValue<float>& Health() { return _health; }
    CValue<float>& MaxHealth() { return _maxHealth; }
    bool TakeDamage(float damage); // true when it dies of it

private:
    void onCreate() override;

    Ref<HealthBarBase> _healthBar; // may be missing
    CValue<float> _health{0}, _maxHealth{0};
};
