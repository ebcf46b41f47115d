// What the game starts once, as soon as its first scene is there.
#pragma once

namespace GameMasterInit {
void RuntimeInit();
// Sound, music and vibration are as the player has set them, and follow each change.
void InitSettings();
// Developers press F1 for the popup with money and switches.
void InitDebugPanel();
} // namespace GameMasterInit
