// What the game runs on: the window of a desktop, or the page of a phone's browser.
#pragma once
#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Maths.h"

namespace Device {
void prepareMemory();  // first of all
void giveMemoryBack(); // what nobody uses any more; takes some milliseconds
bool isPhone();        // played with fingers
// Whether smooth edges and soft shadows cost it too much time. Pages know it from the start, desktops by the name of
// their graphics chip; without one it's a guess.
bool isWeak(std::string_view chip);
// Parts of the screen, in pixels from the left, top, right and bottom, that rounded corners or a camera take away.
vec4 safeInsets();
void openAddress(const std::string& url);
void vibrate(int milliseconds);
// Opens or closes the keyboard of devices that have it on the screen.
void askForText(bool wanted);
void rest(double seconds); // until the next frame
// Runs frame after frame as long as they return true, and then the end. On some devices this call returns at once and
// the frames come later, so both own what they need.
void run(std::function<bool()> frame, std::function<void()> end);
} // namespace Device
