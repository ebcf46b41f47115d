// Phones write whole words at once into a field of the page, which tells what has changed.
#include <emscripten.h>

#include "engine/input/Input.h"

static void press(Key key) {
    Input::feedKey(key, true);
    Input::feedKey(key, false);
}

extern "C" EMSCRIPTEN_KEEPALIVE void typeText(int erased, const char* text) {
    while (erased-- > 0) press(Key::Backspace);
    Input::feedText(text);
}
extern "C" EMSCRIPTEN_KEEPALIVE void submitText() { press(Key::Enter); }
