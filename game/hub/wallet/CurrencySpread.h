// One fly-in: icons burst, wait a moment, and fly to their bar.
#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "game/hub/wallet/CurrencySpreadConfig.h"

class CanvasGroup;
class Text;

// Its object is the dark behind the icons. It ends by itself, also while the game is paused: offers wait for it.
class CurrencySpread : public Component {
    COMPONENT(CurrencySpread, Component)
public:
    // Places are pixels of the screen.
    void Construct(vec3 start, vec3 destination, double amount, bool isBlackScreen, CurrencySpreadMode mode);
    void Follow(Ref<SceneObject> goal); // should it move, all that is on its way there moves along
    Ref<CurrencySpreadConfig> config() const { return _config; }

private:
    void onFrame() override;
    void onDestroy() override;
    void Finish();
    void Aim(vec3 start, vec3 destination);
    std::vector<vec3> Places(vec3 start); // that icons burst to
    void AddIcon(float at, vec3 place);   // from this moment of the sequence on
    void Arrive(Ref<SceneObject> icon);
    void ShowAmount(double amount);
    std::vector<vec3> GenerateUniformScreenPoints(int count) const;
    vec3 Local(vec3 screenPoint) const; // on the plane of the icons

    std::vector<Ref<SceneObject>> _spawnPoints; // where icons burst, in FixedPoints mode
    Ref<SceneObject> _spawnPointRoot;
    Ref<Text> _textCount;
    Ref<CanvasGroup> _textGroup;
    Ref<CurrencySpreadConfig> _config;
    vec4 _randomSpawnRect{0.1f, 0.1f, 0.8f, 0.6f}; // left, bottom, width and height, as parts of the screen
    bool _fromStart = false; // that screen lies round where it was earned, and icons burst out there

    CurrencySpreadMode _mode = CurrencySpreadMode::FixedPoints;
    vec3 _source{0}, _desination{0}, _controlStart{0}, _controlEnd{0}; // local to the icons
    Ref<SceneObject> _goal;
    vec3 _goalPlace{0}; // on the screen
    Tween _sequence, _sequenceText;
    Ref<SceneObject> _flash; // one for all who arrive meanwhile: their stars would pile up
};
