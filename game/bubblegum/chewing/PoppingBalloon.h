// What becomes of a balloon that is sold: it tears itself off his mouth, swells over his head, holds its breath and
// bursts. The more coins it brings, the larger it gets, and the more of them come down. Something else is in it each
// time, and now and then one gets away from him first. Little sales on end fill one that bursts in the same way. Great
// ones were full of little ones, which burst after it.
#pragma once
#include "engine/scene/SceneEvent.h"
#include "game/bubblegum/character/CharacterManager.h"

class AudioConfig;
class ModelRenderer;
class ParticleEffect;

namespace Game::Pelodrin::Selling {

class PoppingBalloon : public Component {
    COMPONENT(PoppingBalloon, Component)
public:
    void Pop(int64_t bubbles);

private:
    void onFirstFrame() override;
    void onAfterFrame() override;
    void Collect(int64_t bubbles);
    void Dress(const std::string& guest); // whose ears it has
    void Grow();
    void TearOff(int64_t bubbles, const SceneObject& from);
    void Swell();
    bool Escapes() const { return escapesEvery > 0 && (_bursts + 1) % escapesEvery == 0; }
    Ref<SceneObject> Rider() const;
    void LetGo();
    void Whirl();
    void Burst();
    void PopLittleOnes();
    void Cheer();

    Ref<PhysicsCharacterController::CharacterManager> hero;
    Ref<SceneObject> figure;             // of him
    Ref<SceneObject> carried;            // holds the balloon at his mouth
    Ref<ModelRenderer> carriedEars;      // of whoever looked out of it
    Ref<SceneObject> balloon;            // that bursts
    Ref<ModelRenderer> gum, ears;        // of it, for one a metre wide
    Ref<ParticleEffect> shreds, coins;   // that fly out of it
    std::vector<std::string> fillings;   // impacts, in turn
    std::vector<std::string> guests;     // models, in turn: in balloons that little sales have filled
    std::vector<Ref<AudioConfig>> tones; // of little ones, in turn: as many as there may be
    size_t escapesEvery = 5;             // one of so many; 0: none
    SceneEventWith<int64_t> onBurst;     // with so many bubbles
    SceneEvent onOver;                   // its coins have come down

    int64_t _bubbles = 0;                                                 // none: nothing is about to burst
    double _tornOffAt = 0, _swollenAt = 0, _burstAt = 0, _rainsUntil = 0; // game time
    vec3 _from{0};                                                        // from his middle
    float _width = 0, _carriedWidth = 0;                                  // metres
    int64_t _collected = 0;                                               // by little sales, for the next one
    int _sales = 0;                                                       // ... so many
    double _soldAt = 0;                                                   // ... the last one: game time
    float _growing = 0;                                                   // metres a second
    size_t _littleOnes = 0, _poppedOnes = 0;                              // of the last one
    size_t _bursts = 0;                                                   // so far
    double _cheersUntil = 0;                                              // game time, if he stands still
    bool _isFeast = false, _isCheering = false;
};

} // namespace Game::Pelodrin::Selling
