/*
 * Brings the syrup to the level that NextSteps::WayTo gives for the island. The first level after
 * enabling and any drop are set at once; a rise waits, then climbs evenly, with tones as it passes
 * notches. Both ways end in Fill, which scales the syrup and compares the old level with the new
 * one.
 */
#include "game/bubblegum/islands/SyrupGlass.h"

#include "engine/base/Clock.h"
#include "game/bubblegum/player/NextSteps.h"
#include "game/bubblegum/player/PlayerDataManager.h"
#include "game/core/audio/AudioConfig.h"
#include "game/core/impact/Impact.h"
#include "game/hub/moments/Moment.h"
#include "game/toolkit/ui/GumPopupManager.h"

namespace Game::Pelodrin::Island {

DESCRIBE(SyrupGlass) {
    NEEDED(island, syrup, tones)
    FIELDS(height)
}

void SyrupGlass::onFrame() {
    constexpr double calm = 2.2;  // seconds: first he sees what he has got
    constexpr float pace = 0.25f; // of the whole, each second
    if (!PlayerData::PlayerDataManager::Instance()->MaxBubbleStorage()) return; // his save isn't read yet
    const float wanted = NextSteps::WayTo(*island);
    if (_level < 0 || wanted < _level) return Fill(wanted);
    const bool isHidden = Moment::isOn() || Jorrin::JorrinFramework::UI::PopupManager::IsAnyOpen();
    // Pushed on while there is nothing to rise or something covers the glass, so the 2.2 seconds
    // count from the last such frame. From 0.2 to 0.7 the rise then takes 0.5 / 0.25 = 2 seconds.
    if (_level == wanted || isHidden) _risesFrom = gameClock.time + calm;
    if (gameClock.time >= _risesFrom) Fill(moveTowards(_level, wanted, pace * gameClock.deltaTime));
}

void SyrupGlass::Fill(float level) {
    const auto notch = [this](float of) { return size_t(of * float(tones.size())); };
    const float before = std::exchange(_level, level);
    const float surface = std::max(level * height, 0.01f);
    syrup->setLocalScale({1, surface, 1});
    // With 4 tones, going from 0.49 to 0.51 leads from notch 1 to notch 2 and plays tones[1].
    // Without tones every notch is 0, so the modulo by zero is never reached.
    if (before >= 0 && notch(level) > notch(before))
        Impact::play("hoop", syrup->position() + axisUp * surface, {.sound = tones[notch(before) % tones.size()]});
}

} // namespace Game::Pelodrin::Island
