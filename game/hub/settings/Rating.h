// Asks players who have been at it for a while whether they like the game.
#pragma once
#include "engine/ui/Button.h"
#include "game/core/popups/Popup.h"
#include "game/core/views/View.h"

namespace RatingHelper {
// Some minutes after the start, once in each run, and never again after a review.
bool CanShow();
void Show(); // if it can
} // namespace RatingHelper

class Rating : public Component {
    COMPONENT(Rating, Component)
    void onFirstFrame() override;
    void RateGood();
    void RateBad();
    void Close();

    Ref<Button> _btnRateGood, _btnRateBad, _btnClose;
    Ref<UI::View> _view; // it is one of these two
    Ref<Popup> _popup;
};
