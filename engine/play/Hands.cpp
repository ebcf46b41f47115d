/*
 * Plays fingers and keys from a list of holds, each with its own frame counter. touch, push and
 * press add a hold, steer and lift change it by its number, and feed sends one frame of every hold
 * to Input, then drops those that are over.
 */
#include "engine/play/Hands.h"

#include <algorithm>

int Hands::touch(vec2 from, vec2 by, int frames) { return add({0, Key::None, 0, from, by, frames, frames + 1}); }
int Hands::push(vec2 from, vec2 by, int frames) { return add({0, Key::None, 0, from, by, 1, frames + 1}); }
int Hands::press(Key key, int frames) { return add({0, key, -1, vec2(0), vec2(0), 1, frames}); }

int Hands::add(Hold hold) {
    hold.number = ++count;
    // Takes the lowest finger that no other hold uses; keys keep their -1.
    if (hold.finger >= 0)
        while (std::ranges::count(all, hold.finger, &Hold::finger)) hold.finger++;
    all.push_back(hold);
    return hold.number;
}

Hands::Hold* Hands::find(int number) {
    const auto hold = std::ranges::find(all, number, &Hold::number);
    return hold == all.end() ? nullptr : &*hold;
}
void Hands::steer(int number, vec2 by) {
    if (Hold* hold = find(number)) hold->by = by;
}
void Hands::lift(int number) {
    // At least 1, so that a hold lifted before its first feed still goes down in one frame and up
    // in the next.
    if (Hold* hold = find(number)) hold->length = std::max(hold->frame, 1);
}
bool Hands::holds(int number) const { return std::ranges::count(all, number, &Hold::number) > 0; }

void Hands::feed() {
    for (Hold& hold : all) {
        bool begins = hold.frame == 0, ends = hold.frame == hold.length;
        // With touch(from, by, 2) the finger goes down at `from`, is halfway a frame later,
        // arrives in the third and is lifted there in the fourth.
        vec2 position = hold.from + hold.by * std::min(1.0f, float(hold.frame) / float(hold.way));
        hold.frame++;
        if (hold.key != Key::None) {
            if (begins || ends) Input::feedKey(hold.key, begins);
        } else if (begins || ends)
            Input::feedTouch(hold.finger, position, begins);
        else
            Input::feedMove(hold.finger, position);
    }
    std::erase_if(all, [](const Hold& hold) { return hold.frame > hold.length; });
}
