// Dresses a player for digging when a scene starts, for scenes whose player comes without pickaxe or hand.
#pragma once
#include "engine/scene/Component.h"
#include "game/core/extensions/ExtensionsArray.h"

namespace DiggerMode::Pickaxe {

class PickaxeGameSetup : public Component {
    COMPONENT(PickaxeGameSetup, Component)
public:
    static Ref<SceneObject> FindRightHandBone(const Ref<SceneObject>& root); // by the names that rigs give it

private:
    void onFirstFrame() override;
    Ref<SceneObject> FindPlayer() const;

    Ref<SceneObject> playerPrototype;        // the player, when he isn't looked for; or copied, when he isn't found
    bool autoFindPlayer = true;              // by his tag, "Player"
    Ref<SceneObject> pickaxeAttachPoint;     // his right hand when not given
    vec3 attachOffset{0}, rotationOffset{0}; // metres and degrees there
    bool addComponentsIfMissing = true;
};

namespace ListExtensions {
// The nearest one that there is; an empty list has only a default value.
template<class T> T GetClamp(const std::vector<T>& list, int index) {
    return list.empty() ? T() : ExtensionsArray::GetClamp(list, index);
}
} // namespace ListExtensions

namespace TransformExtensions {
// Children first, then theirs; none when nobody below is called so.
Ref<SceneObject> FindDeepChild(const Ref<SceneObject>& parent, std::string_view name);
} // namespace TransformExtensions

} // namespace DiggerMode::Pickaxe
