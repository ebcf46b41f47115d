#include "game/dig/outfit/HeldModel.h"

DESCRIBE(HeldModel) { FIELDS(positionOffset, rotationOffset, scale) } // each tool has a word for attachPoint

void HeldModel::onCreate() {
    if (!attachPoint) attachPoint = &object();
    _model.onLoaded.add(this, &HeldModel::SetupModel);
}

void HeldModel::SetupModel(const Ref<SceneObject>& model) {
    if (!model || !attachPoint) return;
    model->setParent(attachPoint);
    model->setLocalPosition(positionOffset);
    model->setLocalRotation(fromEuler(rotationOffset.x, rotationOffset.y, rotationOffset.z));
    model->setLocalScale(scale);
}
