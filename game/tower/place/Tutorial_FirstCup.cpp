// The first cup of all, wherever it is won: some words say what cups are good for.
#include "engine/scene/Application.h"
#include "game/core/popups/PopupManager.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/overlay/UI_Overlay.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/tower/lessons/DataTutorial.h"

using Game::DataTutorial;

static Ref<CurrencyBar> findCupCurrencyBar() {
    if (!UI_Overlay::Canvas()) return {};
    for (const Ref<CurrencyBar>& bar : UI_Overlay::Canvas()->object().getAllBelow<CurrencyBar>(true))
        if (bar->Type() == CurrencyType::Cup) return bar;
    return {};
}

static void showFirstCupTutorial() {
    if (DataTutorial::HasShownFirstCupTutorial().value()) return;
    if (!DataTutorial::IsConditionAllowed(Tutorial_Type::FirstCup)) return;
    Ref<CurrencyBar> bar = findCupCurrencyBar();
    if (!bar) return; // the next cup tries again
    PopupManager::CloseAll();
    DataTutorial::HasShownFirstCupTutorial().setValue(true);
    UI_Overlay::ForceSetCurrencyVisible(true);
    Tutorial_Focus_Message::Focus(
        bar->BarRectTransform(), "Collect cups to unlock new worlds.",
        [] {
            DataTutorial::Next();
            UI_Overlay::ForceSetCurrencyVisible(false);
        },
        60, 30);
}

static const Application::StartHook start(Application::Start::AfterFirstScene, [] {
    static double before = 0;
    CValue<double>& cups = Game::DataCurrency::Get(MinigameType::Dremlock, CurrencyType::Cup);
    cups.eventValueBeforeChange.add([](double value) { before = value; });
    cups.eventValueChanged.add([](double value) {
        if (value > before) showFirstCupTutorial(); // he won some, and didn't pay with them
    });
});
