#include "game/hub/shared/ButtonAnswer.h"

#include "engine/services/Services.h"
#include "game/core/audio/AudioManager.h"
#include "game/hub/shared/FactoryAudio.h"

void ButtonAnswer::Bought(SceneObject& place) {
    AudioManager::Play(FactoryAudio::uiBought(), false);
    services().haptics.play(Haptic::LightImpact);
}

void ButtonAnswer::Refused(Ref<Button> button) {
    button->shakeHead();
    AudioManager::Play(FactoryAudio::uiRefused(), false);
}
