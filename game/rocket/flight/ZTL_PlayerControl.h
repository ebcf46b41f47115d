// Hands on what stick, keys and the jump button say to the player's character, unless he goes by himself.
#pragma once
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/flight/ZTL_Player.h"

class ZTL_PlayerControl : public Component {
    COMPONENT(ZTL_PlayerControl, Component)
public:
    void Jump() { _input.JumpDown = true; }
    bool IsPinchAllowed(vec2 p0, vec2 p1) const; // two fingers at these places of the screen

    // Given, and not called by the game yet
    void SetAutoControl(bool isAuto) { Player().Character()->SetAutoControl(isAuto); }
    void SetAutoControlMoveInput(vec3 way) { Player().Character()->SetAutoControlInput(way); }

private:
    ZTL_Player& Player() const { return *get<ZTL_Player>(); }
    void onFirstFrame() override;
    void onFrame() override;

    bool IsAboutToFly(vec3 way) const; // walks up to the runway: no arrow tells him to turn round

    float _lookSensitive = 6; // times the speed of the look area

    ZTL_CharacterKCInputPlayer _input;
};
