// Starts the game, runs its frames and ends it.
#pragma once
#include <string>

#include "engine/base/Maths.h"

struct GameOptions {
    std::string dataFolder; // empty: where the system keeps such files
    std::string firstScene;
    enum { Window, Hidden, None } screen = Window; // hidden: pictures are drawn in memory
    ivec2 size{1280, 720};
};

// Two games would write over each other's saves: whoever begins ends the other one, and waits until it has kept what
// its last moment changed. Pages see to it before the game starts.
void playAlone();

void beginGame(const GameOptions& options);
void runGameFrame(double seconds);
void endGame();
// Fields that a block of the player's save holds from now on, as "worldIndex: 2". Returns what is wrong with them.
std::string giveSave(const std::string& block, const std::string& content);

// With a window, until the player ends it. False when there is no display for one.
bool playInWindow(const GameOptions& options);
