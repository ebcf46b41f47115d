// Whether a picture shows what its hero is led to.
#pragma once
struct View;

constexpr float betweenButtons = 0.33f; // part of the picture's width, to each side of its middle

// Not behind a wall or the ground, and so near to the picture's middle. Who is led nowhere misses nothing.
bool showsGoal(const View& view, float aside = betweenButtons);
