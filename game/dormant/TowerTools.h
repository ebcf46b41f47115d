// What towers may have besides: ladders painted part by part, a player whose eye a CameraManager moves, people who make
// up their minds now and then, and signs that face the player.
#pragma once
#include "engine/render/world/Camera.h"
#include "engine/render/world/ModelRenderer.h"
#include "game/character/camera/CameraManager.h"
#include "game/character/player/PlayerGUI.h"

namespace Enviroment {

ENUM(MemoryStrategy, Dynamic, PersistentCache, AutoClearAfterApply) // how long a ladder remembers its parts

// Its parts get a new colour every few ones, so that climbers can read the height.
class Ladder : public Component {
    COMPONENT(Ladder, Component)
public:
    int TotalSegments() { return int(Segments().size()); }
    void SetLadderContainer(Ref<SceneObject> container) { ladderContainer = container, ClearCache(); }
    void SetLadderRenderers(const std::vector<Ref<ModelRenderer>>& renderers); // in place of those that stand there
    void AddColor(Color color) { segmentColors.push_back(color); }
    void RemoveColorAt(int index);
    void SetSegmentsPerColor(int count);
    void ClearCache() { cachedRenderers.reset(); }
    void ResetColors(); // as the model has them

private:
    void onFirstFrame() override { ApplyColors(); }
    std::vector<Ref<ModelRenderer>> Segments();
    void ApplyColors();

    std::vector<Color> segmentColors{{1, 1, 1, 1}, {1, 0, 0, 1}, {0, 0, 1, 1}, {0, 1, 0, 1}};
    int segmentsPerColor = 10;
    Ref<SceneObject> ladderContainer; // from the lowest one up
    MemoryStrategy memoryStrategy = MemoryStrategy::AutoClearAfterApply;
    std::optional<std::vector<Ref<ModelRenderer>>> cachedRenderers;
};

} // namespace Enviroment

class MRV_PlayerControl;

// What belongs to the player of a scene.
class MRV_Player : public Component {
    COMPONENT(MRV_Player, Component)
public:
    Ref<::CameraManager> CameraManager() const { return _cameraManager; }
    Ref<PlayerGUI> GUI() const { return _gui; }
    Ref<MRV_PlayerControl> Control() const { return _control; }

private:
    Ref<::CameraManager> _cameraManager;
    Ref<PlayerGUI> _gui;
    Ref<MRV_PlayerControl> _control;
};

// Turns his view with a finger, as far as it went in each frame.
class MRV_PlayerControl : public Component {
    COMPONENT(MRV_PlayerControl, Component)
    void onFirstFrame() override;
    void onAfterFrame() override;

    Ref<MRV_Player> _player;
    float _lookSensitive = 6;
    bool _useMobileControl = true; // otherwise arrow keys
    vec2 _inputLook{0};            // inches
};

// Faces the player's eye, or another one.
class BillboardText : public Component {
    COMPONENT(BillboardText, Component)
public:
    void SetTargetCamera(Ref<Camera> camera) { targetCamera = camera; }

private:
    void onAfterFrame() override;

    bool useMainCamera = true;
    Ref<Camera> targetCamera;
    bool lockAxisY = true; // stays upright
};

namespace RiridAzaDuvu::Character::NPC {

// Lets people on the ground go for a walk, or up the ladder, sooner than they would by themselves.
class NPCBehaviorController : public Component {
    COMPONENT(NPCBehaviorController, Component)
public:
    void SetBehaviorUpdateInterval(float seconds) { behaviorUpdateInterval = std::max(0.1f, seconds); }
    void SetDecisionCooldown(float seconds) { decisionCooldown = std::max(0.5f, seconds); }

private:
    void onFrame() override;
    bool Decide();

    float behaviorUpdateInterval = 0.2f, decisionCooldown = 1; // seconds
    double lastBehaviorUpdate = 0, lastDecisionTime = 0;
};

} // namespace RiridAzaDuvu::Character::NPC
