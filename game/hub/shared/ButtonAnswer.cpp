#include "game/hub/shared/ButtonAnswer.h"

#include "engine/ui/elements/Button.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/hub/shared/FactoryAudio.h"

void ButtonAnswer::Bought(SceneObject& place) { Impact::play("buy", place.position(), {.figure = &place}); }

void ButtonAnswer::Refused(Ref<Button> button) {
    button->shakeHead();
    AudioManager::Play(FactoryAudio::uiRefused(), false);
}
