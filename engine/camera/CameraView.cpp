/*
 * Lists the views that are switched on and picks the best; with none, the reference is empty.
 */
#include "engine/camera/CameraView.h"

DESCRIBE(CameraView) { FIELDS(_priority, _fieldOfView) }

static std::vector<CameraView*> shown; // in the order of switching on

void CameraView::onEnable() { shown.push_back(this); }
void CameraView::onDisable() { std::erase(shown, this); }

Ref<CameraView> CameraView::best() {
    CameraView* best = nullptr;
    // Through >= the later of equals wins.
    for (CameraView* view : shown)
        if (!best || view->_priority >= best->_priority) best = view;
    return best;
}
