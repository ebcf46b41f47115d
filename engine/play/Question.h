// Answers what a play asks about the running game, through the descriptions of its classes.
//
//   DepthTracker.CurrentDepth     a field or an operation of the first live component, the save block or the asset
//   DataCurrency.Coin > 100       compared: == != < <= > >=
//   active Shop/Buy, text "Price", count BotDigger, scene, time, errors, logged "text", posted Event_Minigame_Enter,
//   frame.draws, frame.triangles, frame.cpu,
//   hidden                        for how long, at most, more than half of the hero was, as far as `watch` has looked
#pragma once
#include "engine/describe/Value.h"
#include "engine/play/HeroWatch.h"
#include "engine/play/Script.h"

// Empty `problem`: the answer counts.
Value ask(const Words& words, std::string& problem);
bool holds(const Words& words, std::string& problem);

// What the play has seen so far.
struct PlayRecord {
    std::vector<std::string> lines; // everything logged
    int errors = 0;
    double frameMilliseconds = 0; // processor time of the last frame
    HeroWatch hero;
};
PlayRecord& playRecord();
