/*
 * Makes sure on the first frame that a player can dig: finds him or copies a prototype, adds the
 * pickaxe components he lacks, and tells his model controller where the pickaxe sits. The
 * components are added before the controller is looked up, so one that was just added gets its
 * attach point and offsets too.
 */
#include "game/dig/outfit/PickaxeGameSetup.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/dig/outfit/PickaxeModelController.h"
#include "game/dig/outfit/PickaxeStatsController.h"

namespace DiggerMode::Pickaxe {

DESCRIBE(PickaxeGameSetup) {
    FIELDS(playerPrototype, autoFindPlayer, pickaxeAttachPoint, attachOffset, rotationOffset, addComponentsIfMissing)
    d.ignored("defaultPickaxePrototype"); // the hand has its own
}

Ref<SceneObject> TransformExtensions::FindDeepChild(const Ref<SceneObject>& parent, std::string_view name) {
    // Direct children are compared before any branch is entered, so a near match beats a deeper
    // one. Below that the search goes branch by branch. The parent's own name is not compared, and
    // the parent must not be null.
    for (size_t i = 0; i < parent->childCount(); i++)
        if (parent->child(i)->name() == name) return parent->child(i);
    for (size_t i = 0; i < parent->childCount(); i++)
        if (Ref<SceneObject> found = FindDeepChild(parent->child(i), name)) return found;
    return nullptr;
}

Ref<SceneObject> PickaxeGameSetup::FindRightHandBone(const Ref<SceneObject>& root) {
    // Each name is tried on the whole tree before the next, so a deep "RightHand" wins over a
    // nearer "Hand_R".
    for (std::string_view name : {"RightHand", "right_hand", "Hand_R", "Hand.R", "hand_r"})
        if (Ref<SceneObject> hand = TransformExtensions::FindDeepChild(root, name)) return hand;
    return nullptr;
}

Ref<SceneObject> PickaxeGameSetup::FindPlayer() const {
    // Without the search the assigned object is the player himself and is not copied; it may be
    // null, which the caller reports.
    if (!autoFindPlayer) return playerPrototype;
    const Ref<SceneObject> player = World::findByTag("Player");
    if (player || !playerPrototype) return player;
    logWarning("[PickaxeGameSetup] Player not found: a copy of the prototype takes its place");
    return World::copy(playerPrototype);
}

void PickaxeGameSetup::onFirstFrame() {
    const Ref<SceneObject> player = FindPlayer();
    if (!player) return logError("[PickaxeGameSetup] No player found or assigned!");
    if (addComponentsIfMissing) {
        if (!player->get<PickaxeStatsController>()) player->add<PickaxeStatsController>();
        if (!player->getBelow<PickaxeModelController>()) player->add<PickaxeModelController>();
    }
    const Ref<PickaxeModelController> model = player->getBelow<PickaxeModelController>();
    const Ref<SceneObject> hand = pickaxeAttachPoint ? pickaxeAttachPoint : FindRightHandBone(player);
    // Without a known hand bone or a controller the pickaxe stays wherever the controller puts it
    // by itself.
    if (!model || !hand) return;
    // Each of these setters sets up the current model again, so their order doesn't matter.
    model->SetAttachPoint(hand);
    model->SetPositionOffset(attachOffset);
    model->SetRotationOffset(rotationOffset);
}

} // namespace DiggerMode::Pickaxe
