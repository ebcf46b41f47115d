// A new world is the greatest thing that cups buy: out of its card it comes to the middle of the window, and is
// cheered.
#pragma once

void celebrateWorld(SceneObject& card); // whose lock bursts
