/*
 * Shows the splash's progress each frame, as an eased bar and as one of the tips.
 */
#include "game/sdk/splash/LoadingBar.h"

DESCRIBE(LoadingBar) { FIELDS(_splash, _bar, _tip, _tips) }

void LoadingBar::onFrame() {
    if (!_splash) return;
    float progress = _splash->Progress();
    if (_bar) _bar->setValue(glm::smoothstep(0.0f, 1.0f, progress));
    // With four tips, 0.5 shows index 2; at 1 the index would be 4 and is held at 3.
    if (_tip && !_tips.empty())
        _tip->setText(_tips[std::min(size_t(progress * float(_tips.size())), _tips.size() - 1)]);
}
