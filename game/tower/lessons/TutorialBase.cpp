/*
 * Lets a lesson live only if it is still to be learned: onCreate destroys a passed one, or else
 * listens to the index and then calls Begin.
 */
#include "game/tower/lessons/TutorialBase.h"

#include "engine/scene/World.h"

using Game::DataTutorial;

DESCRIBE(TutorialBase) { OPERATIONS(NextPhase) }

void TutorialBase::onCreate() {
    if (IsPassed()) return World::destroy(&object());
    DataTutorial::Index().eventValueChanged.add(this, [this](int) {
        if (IsCurrent()) HandleNextTutorial();
    });
    Begin();
}
bool TutorialBase::IsPassed() const { return int(Type()) < DataTutorial::Index().value() || !IsTutorialAllowed(); }
void TutorialBase::NextPhase() { DataTutorial::NextPhase(Type()); }
