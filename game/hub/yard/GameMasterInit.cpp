/*
 * Sets up what lasts for the whole run: the frame pace of phones, the player's settings and the
 * debug panel. A static hook has RuntimeInit called after the first scene, so nothing has to call
 * it by hand. The settings are applied once and then followed by listeners, and the panel's
 * visibility opens the debug popup.
 */
#include "game/hub/yard/GameMasterInit.h"

#include "engine/base/Device.h"
#include "engine/input/Input.h"
#include "engine/render/gpu/Screen.h"
#include "engine/scene/Application.h"
#include "engine/services/Services.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/components/AppCallback.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/settings/DataSettings.h"
#include "game/hub/shared/FactoryPrototype.h"

using Game::DataSettings;

namespace GameMasterInit {

static const Application::StartHook start(Application::Start::AfterFirstScene, RuntimeInit);

// A phone with 120 Hz gets a pace of 60, one with 50 Hz keeps 50. Rounding makes 60 of 59.94,
// where cutting off would give 59.
void RuntimeInit() {
    // More than the display shows, or than the eye needs, only costs battery.
    if (Device::isPhone()) Screen::setPace(0, std::min(60, int(std::lround(Screen::refreshRate()))));
    InitSettings();
    InitDebugPanel();
}

void InitSettings() {
    // The event tells of changes only, so the present value has to be applied by hand first.
    auto follow = [](auto& setting, auto apply) {
        apply(setting.value());
        setting.eventValueChanged.add(apply);
    };
    follow(DataSettings::musicVolume(), [](float volume) { AudioManager::volumeMusic.setValue(volume); });
    follow(DataSettings::soundVolume(), [](float volume) { AudioManager::volumeSound.setValue(volume); });
    follow(DataSettings::vibration(), [](bool on) { services().haptics.enabled = on; });
}

static void openDebugPopup(bool panelVisible) {
    // Remembered between calls, so that no second popup opens while the first is still there. It
    // comes when the panel turns invisible, not when it appears.
    static Ref<Popup> popup;
    if (!panelVisible && !popup && FactoryPrototype::DebugPopup())
        popup = PopupManager::Create(FactoryPrototype::DebugPopup());
}

void InitDebugPanel() {
    DebugPanel& panel = services().debugPanel;
#ifndef RELEASE
    panel.allowed = true;
#endif
    panel.start();
    panel.visibilityChanged.add(openDebugPopup);
    // Without an AppCallback the key does nothing, but the panel has been started all the same.
    if (Ref<AppCallback> app = AppCallback::Instance())
        app->EventUpdate.add([&panel] {
            if (Input::wentDown(Key::F1)) panel.pressKey();
        });
}

} // namespace GameMasterInit
