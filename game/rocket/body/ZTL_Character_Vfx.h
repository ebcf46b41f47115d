// What is seen of a flyer's speed and power: ribbons of wind at his hands and feet, air that rushes past, the rainbow
// of super mode, and the ground that cracks where he lands.
#pragma once
#include "engine/render/world/Trail.h"
#include "engine/task/Task.h"
#include "game/rocket/flight/ZTL_Character.h"

class AudioConfig;
class Template;

class ZTL_Character_Vfx : public ZTL_CharacterComponent {
    COMPONENT(ZTL_Character_Vfx, ZTL_CharacterComponent)
public:
    void SetWindEnabled(bool isOn); // the ribbons
    void SetSuperMode(bool isOn);   // how it looks and sounds

private:
    void onCreate() override;
    void onFrame() override;
    void onDestroy() override;
    void ShowWind();
    void ShowFlocks();
    void ClearWind();
    void ShowHue();
    Task<> Celebrate();
    // Silent without a sound: those of jumps are ZTL_CharacterSfx's.
    void Hit(const std::string& impact, const Ref<AudioConfig>& sound = nullptr, float size = 1) const;

    Ref<SceneObject> _figure; // wears a skin
    std::vector<Ref<Trail>> _windTrails;
    Ref<Template> _windTrailPrototype;     // carries a Trail for each of them, in place of their own
    Ref<SceneObject> _upRush, _downRush;   // air, for who rises or falls fast
    Ref<SceneObject> _falldown, _aloft;    // as long as he falls; until he is back on the field
    std::vector<Ref<SceneObject>> _flocks; // fly by in clouds and long falls, each time the next of their kinds
    Ref<SceneObject> _vfxSuperMode;

    bool _isSuperMode = false, _isMet = false;
    size_t _flocksMet = 0;
    float _hue = 0;                  // degrees
    float _rising = 0, _falling = 0; // seconds
};
