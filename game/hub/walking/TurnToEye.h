// Who rests shows the player a face, not a back and a hat.
#pragma once

class SceneObject;

// Softly, a bit in each frame; so many degrees past the eye.
void turnToEye(SceneObject& who, float past = 0);
