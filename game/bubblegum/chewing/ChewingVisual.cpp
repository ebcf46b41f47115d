#include "game/bubblegum/chewing/ChewingVisual.h"

#include "engine/animation/Animator.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/impact/Impact.h"
#include "game/core/impact/Squash.h"
#include "game/core/ui/UINotificationText.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(ChewingVisual) {
    NEEDED(figure, balloonParent)
    OPERATIONS(ShowChew, ShowLanding, ShowFull)
}

static void SayFull() { UINotificationText::Push("Full! Pop your bubbles at the gum machine or in a ring"); }

void ChewingVisual::ShowChew() {
    if (Ref<Animator> face = figure->get<Animator>()) face->setTrigger("Chews");
    Impact::play("chew", object().position(), {.figure = figure});
    Wobble(-0.24f, 3.5f);
    // At once: a finger that stays on the button isn't told again. Who has filled it a few times knows.
    if (PlayerData::PlayerDataManager::Instance()->IsStorageFull() && ++_timesFull <= 3) SayFull();
}

void ChewingVisual::ShowLanding() { Wobble(0.34f, 3); }

void ChewingVisual::ShowFull() {
    Impact::play("full", object().position());
    Wobble(0.12f, 8);
    SayFull();
}

// The balloon, not what holds it: that grows meanwhile.
void ChewingVisual::Wobble(float share, float pace) const {
    if (balloonParent->childCount()) Squash::hit(*balloonParent->child(0), share, pace, 0.3f);
}

} // namespace Game::Pelodrin::Chewing
