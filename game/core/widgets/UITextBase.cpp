/*
 * Finds the text or canvas group of an object and keeps it. What content has already given is not
 * looked up.
 */
#include "game/core/widgets/UITextBase.h"

#include "engine/ui/Groups.h"

DESCRIBE(UITextBase) {}
DESCRIBE(UITextBaseComponent) {}
DESCRIBE(UI_TextBase_Floating) { FIELDS(_text, _canvasGroup) }

Ref<Text> UITextBaseComponent::text() {
    // Asks again at each call until a text is found, so it also works before onCreate().
    if (!_text) _text = get<Text>();
    return _text;
}

void UI_TextBase_Floating::onCreate() {
    if (!_text) _text = object().getBelow<Text>(true);
}
Ref<CanvasGroup> UI_TextBase_Floating::canvasGroup() {
    if (!_canvasGroup) _canvasGroup = object().getAbove<CanvasGroup>();
    return _canvasGroup;
}
