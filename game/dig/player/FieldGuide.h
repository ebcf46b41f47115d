// Shows the way to the field to whoever strikes where nothing opens, such as at the market, or stands about there. In
// his own hole it shows him on to where he has been deeper.
#pragma once
#include "engine/scene/Component.h"

class TerrainRuntime;

namespace DiggerMode::Character {
namespace Movement {
class DigController;
class IDigController;
class DiggerCharacterMotor;
} // namespace Movement

class FieldGuide : public Component {
    COMPONENT(FieldGuide, Component)
public:
    bool LeadsIdlers() const;               // as he stands elsewhere, and would try his tool there
    bool HasLed() const { return _hasLed; } // and he hasn't used it since
    std::optional<vec3> Onward() const { return _onward; }

private:
    bool IsInField() const;
    void onFirstFrame() override;
    void onFrame() override;
    void onDestroy() override;
    void LeadIdler();
    void NoteWayDown();
    std::optional<vec3> GoesOn() const;
    void FollowGoal();
    void Lead(bool givesWay);
    vec3 InField(vec3 place) const; // the nearest one in which he can dig
    bool HopsIn();

    std::string _words = "Dig in the field!";
    Ref<Movement::IDigController> _tool;
    Ref<Movement::DigController> _pickaxe; // none: bombs fly into the field from anywhere
    Ref<Movement::DiggerCharacterMotor> _motor;
    Ref<TerrainRuntime> _ground;
    Ref<SceneObject> _goal;        // where the arrows lead
    std::optional<vec3> _entrance; // where he opened the lawn last, or went down since
    std::vector<vec3> _wayDown;    // in that hole
    std::optional<vec3> _onward;   // down there, with a pickaxe: from the edge on which he stands
    bool _hasLed = false;
    bool _isVain = false;
    std::optional<vec3> _told; // where he struck in vain, since his last hole
    vec3 _stand{0};            // where he was in the last frame
    float _idle = 0;           // seconds that he has stood there while nothing called him
};

} // namespace DiggerMode::Character
