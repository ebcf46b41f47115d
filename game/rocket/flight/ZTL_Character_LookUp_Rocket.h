// Knows the rockets around somebody who collects by himself.
#pragma once
#include "engine/physics/RangeDetector.h"
#include "game/rocket/flight/ZTL_Character.h"

class ZTL_Rocket;

class ZTL_Character_LookUp_Rocket : public ZTL_CharacterComponent {
    COMPONENT(ZTL_Character_LookUp_Rocket, ZTL_CharacterComponent)
public:
    // Of those in reach the one that he has seen for the longest; or none.
    Ref<ZTL_Rocket> FindFirst(bool isVIP) const;
    void SetEnabled(bool isEnabled) { _rangeDetector->setEnabled(isEnabled); }
    void Release(); // forgets them, and looks anew
    Event<Ref<ZTL_Rocket>> EventNewRocket;

private:
    void onFirstFrame() override;
    void UpdateRange();

    Ref<RangeDetector> _rangeDetector;
    float _baseRange = 0; // metres
};
