// The game's colours, as its content tells them.
#pragma once
#include "engine/scene/Asset.h"

struct CandyName;

// The colours of something that can be pressed.
struct Candy {
    RECORD(Candy)
    Color light, base, lip;
    Color outline; // of the texts on it; clear for none
    Color text{1, 1, 1};
};

// Loaded before any scene: content names the colours as `ink` or `leaf.base`.
class Palette : public Asset {
    ASSET(Palette, Asset)
public:
    static const Candy* candy(const std::string& name); // none for an unknown name

private:
    friend struct Kind<CandyName>;
    void OnInitialize() override;
    std::map<std::string, Color> _colors;
    std::map<std::string, Candy> _candies;
};
