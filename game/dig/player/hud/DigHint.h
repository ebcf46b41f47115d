// The hand at the pickaxe or bomb. It waits where arrows lead him to the field instead, and
// not for long when they have brought him there.
#pragma once
#include "game/hub/lessons/HandHint.h"

namespace DiggerMode::Character {
class FieldGuide;

namespace UI {

class DigHint : public HandHint {
    COMPONENT(DigHint, HandHint)
    void onFirstFrame() override;
    bool IsTime() const override;
    float Patience() const override;

    Ref<FieldGuide> _guide;
};

} // namespace UI
} // namespace DiggerMode::Character
