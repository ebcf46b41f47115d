/*
 * Explains once what cups are for, as soon as the player gains one. A start hook creates a single
 * object that outlasts scenes and listens to the cup count. Each gain starts a task that waits for
 * the celebration, clears the screen and puts a focus on the cup bar; when that is done,
 * OnTutorialCompleted ends the lesson.
 */
#include "engine/scene/Application.h"
#include "game/core/popups/PopupManager.h"
#include "game/core/views/ViewContainer.h"
#include "game/hub/lessons/Tutorial_Focus_Pointer.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/overlay/UI_Overlay.h"
#include "game/hub/wallet/CurrencyBar.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/tower/place/MRV_GameManager.h"
#include "game/tower/place/TutorialSteps.h"

using Game::DataTutorial;

static const Application::StartHook start(Application::Start::AfterFirstScene, &Tutorial_FirstCup::CreateInstance);

void Tutorial_FirstCup::CreateInstance() {
    if (World::find<Tutorial_FirstCup>()) return;
    Ref<SceneObject> itself = SceneObject::create("Tutorial_FirstCup");
    itself->keepAcrossScenes();
    itself->add<Tutorial_FirstCup>();
}

void Tutorial_FirstCup::Begin() {
    CValue<double>& cups = Game::DataCurrency::Get(MinigameType::Dremlock, CurrencyType::Cup);
    // Remembers the count before a change for the listener below: from 3 to 4 starts the lesson,
    // from 4 to 1 doesn't.
    cups.eventValueBeforeChange.add(this, [this](double value) { _cups = value; });
    cups.eventValueChanged.add(this, [this](double value) {
        if (value > _cups) ShowFirstCupTutorial().forget(); // he won some, and didn't pay with them
    });
}

Ref<CurrencyBar> Tutorial_FirstCup::FindCupCurrencyBar() const {
    if (!UI_Overlay::Canvas()) return {};
    for (const Ref<CurrencyBar>& bar : UI_Overlay::Canvas()->object().getAllBelow<CurrencyBar>(true))
        if (bar->Type() == CurrencyType::Cup) return bar;
    return {};
}

Task<> Tutorial_FirstCup::ShowFirstCupTutorial() {
    co_await nextFrame(); // in which it begins to be celebrated
    co_await Moment::over();
    // Asked after the waiting, because two quick gains start two tasks. No wait follows before the
    // mark is set, so the second task finds it and stops.
    if (DataTutorial::HasShownFirstCupTutorial().value() || !IsTutorialAllowed()) co_return;
    Ref<CurrencyBar> bar = FindCupCurrencyBar();
    if (!bar) co_return; // the next cup tries again
    const Ref<MRV_GameManager> game = World::running<MRV_GameManager>();
    if (game && game->ViewGUI()) ViewHelper::CloseAllViewsExcept(game->ViewGUI());
    PopupManager::CloseAll();
    DataTutorial::HasShownFirstCupTutorial().setValue(true);
    // Has to be undone when the focus ends, which OnTutorialCompleted does.
    UI_Overlay::KeepCurrency(true);
    Tutorial_Focus_Pointer::Focus({
        .focusType = FocusType::ScreenTarget,
        .uiTarget = bar->BarRectTransform(),
        .message = "Collect cups to unlock new worlds.",
        .picture = {game ? "templates/tower/lessons/cups_open" : "templates/hub/lessons/cups_open"},
        .extendSize = {60, 30},
        .showMessage = true,
        .dismissOnClickFocusBox = true,
        .dismissOnClickOutside = true,
        .isTip = true,
        .onCompleted = [self = Ref<Self>(this)] { self->OnTutorialCompleted(); },
    });
}

void Tutorial_FirstCup::OnTutorialCompleted() {
    DataTutorial::Next();
    UI_Overlay::KeepCurrency(false);
}
