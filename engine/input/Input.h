// Keys, mouse, touches and game controllers as they are in this frame. Positions are screen pixels, the origin at the
// bottom left. Keys and the wheel rest while the game is held, for a video that covers it.
#pragma once
#include "engine/describe/Describe.h"

// clang-format off
ENUM(Key, None, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
     Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
     Escape, Enter, Tab, Space, Backspace, Delete, Up, Down, Left, Right, Shift, Control, Alt,
     F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12, MouseLeft, MouseRight, MouseMiddle, Count)
// clang-format on

struct Touch {
    int id = 0;    // the same from touching to letting go; the pressed mouse is 0
    vec2 start{0}; // where it was put down
    vec2 position{0};
    vec2 moved{0}; // since the last frame
    bool began = false;
    bool ended = false;     // lifted in this frame; gone in the next
    bool cancelled = false; // ended by the system, not by the player
};

namespace Input {
bool held(Key key);
bool wentDown(Key key);
bool wentUp(Key key);
std::string_view typed(); // letters of this frame, in UTF-8

const std::vector<Touch>& touches();
vec2 mousePosition(); // also when nothing is pressed
bool hasMouse();
float wheel();

// Exactly -1, 0 or 1 by keys: "Horizontal" and "Vertical" are WASD, "HorizontalArrow" and "VerticalArrow" the arrows.
// While no such key is held, a controller's left stick moves the first two, anywhere between.
// A tenth for each pixel that the mouse has moved since the last frame: "Mouse X", "Mouse Y"; and for each notch of its
// wheel: "Mouse ScrollWheel". Unknown names give 0.
float axis(std::string_view name);
vec2 steering(); // "Horizontal" and "Vertical"
bool isBusy();   // somebody touches or steers
// "Jump" is the space bar, "Fire1" Control, "Fire3" Shift; on a controller the lower, right and left button.
bool buttonDown(std::string_view name); // went down
bool buttonHeld(std::string_view name);
bool buttonUp(std::string_view name); // went up
bool hasController();

// ---- for whoever plays: the window, or a script ----
void feedKey(Key key, bool down);
void feedText(std::string_view text);
void feedTouch(int id, vec2 position, bool down);
// Only of a finger that is down: one whose touch was cancelled has to be lifted first.
void feedMove(int id, vec2 position);
void feedHover(vec2 position);
void feedWheel(float steps);
void feedController(bool connected);
void feedStick(vec2 direction); // of the controller; each part -1 to 1
void releaseAll();              // pause and loss of focus let go of everything
// From now on the window's own events move nothing but the window itself.
void setScripted(bool scripted);
} // namespace Input
