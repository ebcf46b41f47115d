// The fly-in of a reward: it is already in the wallet when icons begin to fly from where it was earned to its bar, and
// the bar's number follows when they arrive.
//
//   Game::DataCurrency::earn(CurrencyType::Gem, 6);
//   flyToWallet(CurrencyType::Gem, 6, button);
#pragma once
#include "engine/base/StaticBus.h"
#include "game/hub/shared/CurrencyType.h"

class AudioConfig;
class Template;

ENUM(CurrencySpreadMode,
     FixedPoints, // icons burst around the start
     Random)      // icons spread over the screen

struct Currency_Spread_Info {
    CurrencyType Type = CurrencyType::Coin;
    double Amount = 0; // that the wallet has got
    CurrencySpreadMode SpreadMode = CurrencySpreadMode::FixedPoints;
    vec3 StartPosition{0};      // pixels of the screen, from the bottom left
    bool IsOverlay = false;     // whether the bars over everything take it, or those of the minigame's own view
    bool IsBlackScreen = false; // darkens what lies behind the icons
};

struct Event_Currency_SpreadStart {
    Currency_Spread_Info Info;
};
struct Event_Currency_SpreadEnd {
    CurrencyType Type = CurrencyType::Coin;
};

// From a place on the screen to the bars over everything.
inline void flyToWallet(CurrencyType type, double amount, vec3 from,
                        CurrencySpreadMode mode = CurrencySpreadMode::FixedPoints) {
    StaticBus<Event_Currency_SpreadStart>::Post({{type, amount, mode, from, true}});
}
void flyToWallet(CurrencyType type, double amount); // from the middle of the screen, spread all over it

// How one currency flies. Times are seconds, places units of the canvas.
class CurrencySpreadConfig : public Asset {
    ASSET(CurrencySpreadConfig, Asset)
public:
    CurrencyType Type() const { return _type; }
    Ref<Template> prototype() const { return _prototype; } // one icon
    Ref<Template> vfxEnd() const { return _vfxEnd; }       // appears where it arrives
    Ref<AudioConfig> sfxEnd() const { return _sfxEnd; }
    vec3 controlStart() const { return _controlStart; } // bend the way: from the icon's first place ...
    vec3 controlEnd() const { return _controlEnd; }     // ... and from the bar; the sign of x doesn't count
    float fadeInDuration() const { return _fadeInDuration; }
    float fadeOutDuration() const { return _fadeOutDuration; }
    float sequenceDelay() const { return _sequenceDelay; }       // the dark stays as long, at least
    float sequenceDuration() const { return _sequenceDuration; } // from the first icon's start to the last one's
    float backDuration() const { return _backDuration; }         // each icon dips before it flies: one way of that ...
    float backDistance() const { return _backDistance; }         // ... and how deep
    float scaleDuration() const { return _scaleDuration; }
    Ease scaleEase() const { return _scaleEase; }
    float flyDuration() const { return _flyDuration; }
    float flyDelay() const { return _flyDelay; }
    const Curve& flyCurve() const { return _flyCurve; }
    // When the bar begins to count.
    float reachEndDelay() const { return _sequenceDelay + _scaleDuration + _backDuration + _flyDelay + _flyDuration; }

private:
    CurrencyType _type = CurrencyType::Coin;
    Ref<Template> _prototype, _vfxEnd;
    Ref<AudioConfig> _sfxEnd;
    vec3 _controlStart{0}, _controlEnd{0};
    float _fadeInDuration = 0, _fadeOutDuration = 0, _sequenceDelay = 0, _sequenceDuration = 0;
    float _backDuration = 0, _backDistance = 0, _scaleDuration = 0;
    Ease _scaleEase = Ease::Linear;
    float _flyDuration = 0, _flyDelay = 0;
    Curve _flyCurve;
};
