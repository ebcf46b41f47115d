// Shows the way to the field to whoever digs where nothing opens, such as at the market.
#pragma once
#include "engine/scene/Component.h"

class TerrainRuntime;

namespace DiggerMode::Character {
namespace Movement {
class DigController;
class DiggerCharacterMotor;
} // namespace Movement

class FieldGuide : public Component {
    COMPONENT(FieldGuide, Component)
    void onFirstFrame() override;
    void onFrame() override;
    void onDestroy() override;

    std::string _words = "Dig in the field!";
    Ref<Movement::DigController> _pickaxe;
    Ref<Movement::DiggerCharacterMotor> _motor;
    Ref<TerrainRuntime> _ground;
    Ref<SceneObject> _goal; // where the arrows lead
    bool _isVain = false;
};

} // namespace DiggerMode::Character
