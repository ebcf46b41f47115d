/*
 * Keeps a character's health and kills the character when none is left. Init sets both values and
 * hands them to the bar, if there is one; a revival calls it with the maximum.
 */
#include "game/character/life/CharacterHealth.h"

#include "game/core/effects/HealthBar.h"

DESCRIBE(CharacterHealth) {
    FIELDS(_healthBar, _health, _maxHealth)
    OPERATIONS(TakeDamage)
}

void CharacterHealth::onCreate() {
    Character()->EventRevive.add(this, [this] { Init(_maxHealth.value()); });
}

void CharacterHealth::Init(float maxHealth, float current) {
    _maxHealth.setValue(maxHealth);
    _health.setValue(current);
    SubscribeHealthBar(_healthBar);
}

void CharacterHealth::SubscribeHealthBar(Ref<HealthBarBase> healthBar) {
    _healthBar = healthBar;
    if (_healthBar) _healthBar->Init(_maxHealth.value(), _health.value());
}

bool CharacterHealth::TakeDamage(float damage) {
    if (_health.value() <= 0) return false;
    // Stops at zero: 30 damage to 20 health leaves 0, though the bar is told 30.
    const float left = std::max(_health.value() - damage, 0.0f);
    _health.setValue(left);
    if (_healthBar) _healthBar->TakeDamage(damage, false);
    if (left > 0) return false;
    Character()->Kill();
    return true;
}
