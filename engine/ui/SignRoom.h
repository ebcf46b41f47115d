// Signs of the world leave the icons of the screen and the hero free, and are gone where nobody could read them.
#pragma once
#include "engine/render/world/View.h"
#include "engine/ui/Canvas.h"

// The space that a sign takes up; empty when nothing lies on it.
Bounds boundsOf(const Canvas::Plane& sign);
float leftOf(const Canvas& sign); // 0 to 1: it goes with the thing that it hangs on
// 0 to 1: how much of a sign is shown behind a nearer one, both in pixels. Of two that overlap one is read.
float besides(const Box& sign, const Box& nearer);
bool hangTogether(const Bounds& a, const Bounds& b); // a badge and its board: they don't hide each other

class SignRoom {
public:
    SignRoom(const View& view, const std::vector<Canvas*>& canvases);
    // How much of a sign is shown: 0 to 1. What nothing hides may stand before the hero; who has the picture for
    // himself shares it with nobody but signs of his own.
    float partFor(const Bounds& sign, const Canvas& canvas, bool isHis) const;
    float freeOfIcons(const Box& shown) const;                  // 0 below them, 1 a little away
    float freeOfHero(const Box& shown) const;                   // 0 behind him
    Box shownAt(const Bounds& thing) const;                     // in pixels, from the bottom left
    std::vector<Box> signsNear(vec3 place, float metres) const; // prices and names in the world; the same

private:
    const View& view;
    float unit = 0;         // pixels; 0 when there is no hero, and so no play
    std::vector<Box> icons; // in pixels, from the bottom left
    Box hero;
    mutable std::optional<std::vector<Bounds>> signs; // of the world, as soon as somebody asks for them
};
