#include "game/rocket/flight/PickUpRow.h"

#include <bit>

#include "engine/animation/Animator.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/settings/VibrationManager.h"
#include "game/rocket/flight/ZTL_Character.h"
#include "game/rocket/flight/ZTL_Text_World.h"
#include "game/rocket/spaces/Factory_ZTL_Character.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

static bool collectsByHimself(ZTL_Character& player) {
    return player.AutoMode().value() == ZTL_Character_Auto_Mode::Rocket;
}

void PickUpRow::Add(ZTL_Character& player, double rockets) {
    // By himself he never pauses: the number would come near all that he has.
    const bool isOver = gameClock.time - _countedFrom > Factory_ZTL_Config::RocketStackDuration();
    if (_rockets == 0 || (isOver && collectsByHimself(player))) {
        _rockets = 0;
        _countedFrom = gameClock.time;
    }
    _rockets += rockets;
    _times++;
    _end.kill();
    _end = delayedCall(Factory_ZTL_Config::RocketStackDuration(), [this] { Reset(); });
    _end.endWith(&player);
    ShowNumber(player);
    Celebrate(player);
    constexpr float pause = 0.15f; // seconds; many sounds at once would only be noise
    if (gameClock.time - _heardAt < pause) return;
    _heardAt = gameClock.time;
    AudioManager::Play(Factory_ZTL_Character::SfxCollectRocket(), false);
    Impact::play("take_rocket", player.Center() - player.object().forward() * 0.55f,
                 {.figure = &player.object().getBelow<Animator>()->object()});
    VibrationManager::Selection();
}

void PickUpRow::ShowNumber(const ZTL_Character& player) {
    if (!_number) _number = ZTL_Canvas_World::CreateTextWorld();
    if (!_number) return;
    constexpr float away = 0.5f, overPets = 1.1f; // metres
    const float angle = effectRandom.range(0.f, 2 * pi);
    // Not above his cap: there are the prices that he runs to.
    const vec3 off = player.object().right() * std::cos(angle) - player.object().up() * std::abs(std::sin(angle));
    _number->Show("+" + UtilsNumber::FormatPoint_CompactRounded(_rockets, 2), Factory_ZTL_Config::ThumbnailRocket());
    _number->object().setPosition(player.Center() + axisUp * overPets + off * away);
}

// 10 without a pause, then 20, 40 and so on: who collects well isn't cheered all the time, nor who needn't do a thing.
void PickUpRow::Celebrate(ZTL_Character& player) const {
    if (collectsByHimself(player)) return;
    if (_times % many || !std::has_single_bit(_times / many)) return;
    const float size = std::min(1 + float(_times) / 80, 2.f);
    Impact::play("rocket_row", player.Center(), {.size = size});
    StaticBus<Event_ZTL_Rocket_Row>::Post({player.object().position(), size});
}
