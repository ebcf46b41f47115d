// What the game finds ready-made on devices that fetch it while one plays.
#pragma once
#include <string>

namespace Device {
// Whether files lie on a disk; elsewhere they take the game's own memory.
bool hasDisk();
// Asks for the ready-made models of a scene. False while they are on their way; who needs them now isn't kept waiting
// long.
bool bringModels(const std::string& scene, bool isNeeded);
} // namespace Device
