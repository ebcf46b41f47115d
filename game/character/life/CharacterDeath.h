// What is seen and heard when a character dies, and the way back: after a while it stands where it began.
#pragma once
#include "engine/physics/Pose.h"
#include "engine/tween/Tween.h"
#include "game/character/base/CharacterComponent.h"
#include "game/character/base/CharacterEvents.h"
#include "game/core/audio/AudioConfig.h"

class CharacterDeath : public CharacterComponent {
    COMPONENT(CharacterDeath, CharacterComponent)
    void onCreate() override;
    void OnDeath();
    void OnRevive();

    std::vector<Ref<AudioConfig>> _sfxDeaths; // one of them
    Ref<Template> _vfx;                       // in place of a figure that can't tumble

    Ref<SceneObject> _objSkin;    // hidden until it lives again
    Ref<SceneObject> _objRagdoll; // tumbles meanwhile
};

class CharacterRevive : public CharacterComponent {
    COMPONENT(CharacterRevive, CharacterComponent)
    void onCreate() override;
    void onDestroy() override { _tweenAwait.kill(); }
    void Await(Event_Character_ReviveSubscribe& event);
    void OnRevive(Event_Character_Revive& event);
    void ReviveAt(vec3 position, quat rotation);
    void PlaySound();

    std::vector<Ref<AudioConfig>> _sfxRevives; // one of them

    Tween _tweenAwait;
    Pose _start;
};
