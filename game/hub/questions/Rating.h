// Asks players who have been at it for a while whether they like the game.
#pragma once
#include "game/hub/shared/PopupPart.h"

class Button;

namespace UI {
class View;
}

namespace RatingHelper {
// Some minutes after the start, until it is answered in this run; never again after a review.
bool CanShow();
void Show(); // if it can then: as soon as nothing else goes on
} // namespace RatingHelper

class Rating : public PopupPart {
    COMPONENT(Rating, PopupPart)
    void onFirstFrame() override;
    void RateGood();
    void RateBad();
    void Close();
    bool CanAnswer() const { return _view || CanClose(); }

    Ref<Button> _btnRateGood, _btnRateBad, _btnClose;
    Ref<UI::View> _view; // when it is a view instead of a popup
};
