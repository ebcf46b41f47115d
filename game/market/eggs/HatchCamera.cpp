#include "game/market/eggs/HatchCamera.h"

DESCRIBE(HatchCamera) { NEEDED(_root, _camera) }

void HatchCamera::Show(bool isOn) {
    if (!hasInstance()) return;
    if (Ref<Camera> eye = isOn ? Camera::main() : nullptr)
        GetCamera()->object().setPose(eye->object().position(), eye->object().rotation());
    GetCamera()->object().setActive(isOn);
    Instance()->_root->setActive(isOn);
}
