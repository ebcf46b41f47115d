// The rockets that the player has just collected, as one number beside him that grows while more of them come. They are
// heard and felt, too.
#pragma once
#include "engine/tween/Tween.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioConfig.h"
#include "game/rocket/flight/ZTL_Character.h"

class ZTL_Text_World : public Component {
    COMPONENT(ZTL_Text_World, Component)
    void onCreate() override;
    void Add(double rockets);
    void Show();
    void Ring();

    Ref<Text> _txtMessage;
    Ref<CanvasGroup> _canvasGroup;
    Ref<AudioConfig> _sfxCollectRocket;

    Ref<ZTL_Character> _character;
    double _rocketStack = 0;
    double _lastRocket = -1e30, _lastTimePlayRocketCollect = -1e30; // of the game's clock
    Tween _seq;
};
