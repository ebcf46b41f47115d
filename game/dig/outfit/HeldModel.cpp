/*
 * Puts a loaded tool into the hand of a figure and hides the player's while a moment plays.
 */
#include "game/dig/outfit/HeldModel.h"

#include "engine/scene/World.h"
#include "game/hub/moments/Moment.h"

DESCRIBE(HeldModel) {
    FIELDS(positionOffset, rotationOffset, scale) // each tool has a word for attachPoint
    OPERATIONS(CleanupCurrentModel)
    d.ignored("skinContainer", "character"); // the ones beside it
}

void HeldModel::onCreate() {
    // Without a given point, the tool hangs on this object itself.
    if (!attachPoint) attachPoint = &object();
    _model.onLoaded.add(this, &HeldModel::SetupModel);
}

// Ends at once when no moment is on, leaving the tool visible. The model is looked up every frame,
// since it may be exchanged meanwhile.
Task<> HeldModel::FreeHands() {
    const Ref<SceneObject> player = World::findByTag("Player");
    const Ref<HeldModel> hand = player ? player->getBelow<HeldModel>() : nullptr;
    const auto show = [hand](bool isSeen) {
        if (hand && hand->CurrentModel()) hand->CurrentModel()->setActive(isSeen);
    };
    while (Moment::isOn()) {
        show(false); // also what he is handed only now
        co_await nextFrame();
    }
    show(true);
}

void HeldModel::SetupModel(const Ref<SceneObject>& model) {
    if (!model || !attachPoint) return;
    // The parent comes first, as the offsets below are measured from it.
    model->setParent(attachPoint);
    model->setLocalPosition(positionOffset);
    model->setLocalRotation(fromEuler(rotationOffset.x, rotationOffset.y, rotationOffset.z));
    model->setLocalScale(scale);
}
