// What the game runs on: the window of a desktop, or the page of a phone's browser.
#pragma once
#include <functional>
#include <string>

#include "engine/base/Maths.h"

namespace Device {
void prepareMemory(); // first of all
bool isPhone();       // played with fingers
// The name of what draws; some devices know it better than OpenGL says.
std::string graphicsChip(const std::string& said);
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
