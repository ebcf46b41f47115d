// Whether a picture shows what its hero is led to.
#pragma once
struct View;

// Not behind a wall or the ground, and within a part of the picture's width to each side of its middle. By itself that
// is between the buttons. Who is led nowhere misses nothing.
bool showsGoal(const View& view, float aside = 0.36f);
