// What the popup of an egg machine teaches: to hatch the first egg, how eggs can hatch by themselves, and what to do
// when the bag is full.
#pragma once
#include "engine/ui/elements/Button.h"
#include "game/hub/shared/PopupPart.h"

class HatchLessons : public PopupPart {
    COMPONENT(HatchLessons, PopupPart)
    void onCreate() override;
    void onFirstFrame() override;
    void OnHatched();
    void TeachSecondHatch();
    void BringEggsBack();

    Ref<Button> _btnHatch, _btnAuto, _btnClose, _toggleFast;
    bool _hasMore = false; // to tell, after the next egg
};
