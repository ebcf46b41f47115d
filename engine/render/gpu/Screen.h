// The window with its OpenGL ES 3.0 context; without a display, the same in memory.
#pragma once
#include <string>

#include "engine/base/Maths.h"

class Framebuffer;
struct Picture;

namespace Screen {
struct Options {
    std::string title;
    ivec2 size{1280, 720};
    bool hidden = false; // draws in memory, shows no window
    bool verticalSync = true;
};
// False when neither a window nor a picture in memory can be had; the game then runs without drawing.
bool open(const Options& options);
void close();
bool isOpen();
// Another number after each open() and each loss of the graphics, 0 while closed: what was made on the GPU dies with
// it.
int session();
void loseGraphics(); // as phones do to games in the background; for tests
bool hidden();
bool slow();         // on a weak device
ivec2 size();        // in pixels
float refreshRate(); // of the display, a second; 60 when unknown
float dotsPerInch(); // 96 when unknown
void resize(ivec2 size);
void present();
// When a window shows the next picture: with every n-th of the display, or at its own pace when n is 0.
void setPace(int verticalSync, int perSecond);
// What the last frame shows; read before present().
Picture capture();
// Any picture without smooth edges, its clear parts included.
Picture capture(const Framebuffer& picture);
} // namespace Screen
