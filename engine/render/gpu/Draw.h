// Draws with what is bound, and how their colours and depths meet those of the picture.
#pragma once

void drawTriangles(int vertices, int first = 0);
// `first` counts indices, which are 16 bits wide.
void drawIndexed(int indices, int first = 0, int instances = 1);

// One blend mode serves all: colours come multiplied with their alpha, and alpha 0 adds light.
enum class Blend { Off, On };
void setBlend(Blend blend);
void setDepth(bool test, bool write);
enum class Faces { All, Front, Back };
void setFaces(Faces drawn);
// Draws over surfaces in the same place; with a negative value behind them.
void setLift(float steps);
