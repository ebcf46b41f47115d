/*
 * Collects typed characters into a UTF-8 string while its object is the selected one, and shows
 * that string in a label. Each frame takes typing first, then Backspace, then tells listeners, and
 * writes the label last. At the end of a frame the device is told whether a text input is
 * selected.
 */
#include "engine/ui/elements/TextInput.h"

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/pointer/Pointers.h"

DESCRIBE(TextInput) {
    FIELDS(_onSubmit, _onChange, _text, _placeholder, _longest, _label)
    OPERATIONS(text, focused)
}

// Phones open their keyboard for it.
static const Frame::Part asking(Phase::FrameEnd, [] {
    const Ref<SceneObject> chosen = Pointers::selected();
    Device::askForText(chosen && chosen->get<TextInput>());
});

bool TextInput::focused() const { return Pointers::selected() == Ref<SceneObject>(&object()); }

void TextInput::setText(std::string text) {
    const bool changed = text != _text;
    _text = std::move(text);
    show();
    if (changed) _onChange();
}

// The text is compared once, after typing and Backspace, so several keys in a frame make one
// _onChange. It comes before _onSubmit, whose listeners thus follow those of the change.
void TextInput::onFrame() {
    if (focused()) {
        const std::string before = _text;
        std::string_view typed = Input::typed();
        while (!typed.empty()) {
            char32_t code = takeCodePoint(typed);
            // Bytes of the form 10xxxxxx continue a letter and aren't counted: "é" has two bytes
            // but counts as one towards _longest.
            auto letters = std::ranges::count_if(_text, [](char c) { return (c & 0xC0) != 0x80; });
            if (code >= ' ' && letters < _longest) appendCodePoint(_text, code);
        }
        if (Input::wentDown(Key::Backspace) && !_text.empty()) {
            size_t end = _text.size() - 1;
            while (end > 0 && (_text[end] & 0xC0) == 0x80) end--; // the whole letter
            _text.resize(end);
        }
        if (_text != before) _onChange();
        if (Input::wentDown(Key::Enter)) _onSubmit();
    }
    // On for the first half of each second, also while the game is paused.
    caret = focused() && std::fmod(gameClock.unscaledTime, 1.0) < 0.5;
    show();
}

// The joiners and the caret go into the label alone; _text keeps what was typed.
void TextInput::show() {
    if (!_label) return;
    if (_text.empty() && !focused()) return _label->setText(_placeholder);
    std::string shown;
    for (char c : _text) {
        shown += c;
        if (c == '<') shown += "\u200D"; // an unseen joiner: nobody types colour tags
    }
    _label->setText(shown + (caret ? "|" : " "));
}
