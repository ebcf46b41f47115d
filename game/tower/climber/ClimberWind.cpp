#include "game/tower/climber/ClimberWind.h"

#include "engine/base/Clock.h"
#include "game/tower/climber/CharacterMotor.h"

namespace RiridAzaDuvu::Character {

DESCRIBE(ClimberWind) { FIELDS(_sound, _highest, _fastest, _heightVolume, _fadeTime) }

void ClimberWind::onFirstFrame() {
    motor = get<Movement::CharacterMotor>();
    lastHeight = object().position().y;
}

void ClimberWind::Stop() {
    if (playing) playing->Stop();
    playing = nullptr;
    volume = 0;
}

void ClimberWind::onFrame() {
    const float dt = gameClock.deltaTime;
    if (dt <= 0 || !_sound) return;
    const float height = object().position().y, speed = std::abs(height - std::exchange(lastHeight, height)) / dt;
    const float wish = lerp(clamp01(speed / _fastest), clamp01(height / _highest), _heightVolume);
    volume += (wish - volume) * clamp01(dt / _fadeTime);
    if (motor && motor->IsNearGround()) return Stop();
    if (volume < 0.01f && wish < 0.01f) return Stop();
    if (!playing) playing = AudioManager::Play(_sound, true);
    if (playing) playing->audioSource()->volume = volume * _sound->volumeScale() * AudioManager::volumeSound.value();
}

} // namespace RiridAzaDuvu::Character
