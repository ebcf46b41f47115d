// Finds elements the way a person does, and tells whether a finger would reach them.
#pragma once
#include "engine/ui/Interface.h"

namespace UiProbe {
enum class Reach { Fine, Missing, Hidden, Outside, Disabled, Covered, Deaf };

struct Answer {
    Reach reach = Reach::Missing;
    vec2 pixel{0};            // the middle of the element
    Ref<SceneObject> by;      // what covers it, or hides or disables it
    std::string text() const; // "/Shop/Buy is covered by /Popups/Offer/Dim"
    Ref<SceneObject> element;
};
// Whether a tap on the middle of the element gets to it or to what it is a part of.
Answer reach(Ref<SceneObject> element);

// The topmost element that shows this text now, colour tags left out.
Ref<SceneObject> findText(std::string_view shown);
} // namespace UiProbe
