/*
 * Adds up the rockets a character collects and shows the sum beside him. The character's
 * OnRocketAdded leads to Add, which updates the sum, then restarts the fade and asks for the ring.
 * The number answers each pickup, while sound, impact and vibration keep a shortest interval of
 * their own.
 */
#include "game/rocket/body/ZTL_Text_World.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/ui/UiTweens.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/impact/Impact.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/settings/VibrationManager.h"
#include "game/rocket/spaces/Factory_ZTL_Config.h"

DESCRIBE(ZTL_Text_World) {
    NEEDED(_txtMessage, _canvasGroup)
    FIELDS(_sfxCollectRocket)
}

void ZTL_Text_World::onCreate() {
    _canvasGroup->setAlpha(0);
    Impact::expect("take_rocket");
    _character = object().getAbove<ZTL_Character>();
    _character->OnRocketAdded.add(this, &ZTL_Text_World::Add);
}

void ZTL_Text_World::Add(double rockets) {
    // The exchange stores the present time and hands back the former one, so each pickup prolongs
    // the stack. The first pause is huge, as _lastRocket starts in the far past.
    const double pause = gameClock.time - std::exchange(_lastRocket, gameClock.time);
    if (pause >= Factory_ZTL_Config::RocketStackDuration()) _rocketStack = 0;
    _rocketStack += rockets;
    _txtMessage->setText("+" + UtilsNumber::FormatPoint_CompactRounded(_rocketStack, 2));
    Show();
    Ring();
}

void ZTL_Text_World::Show() {
    constexpr float away = 0.5f, fade = 0.3f, stays = 1.5f; // metres; seconds
    const float angle = effectRandom.range(0.f, 2 * pi);
    const vec3 off = object().right() * std::cos(angle) + object().up() * std::sin(angle);
    object().setPosition(_character->Center() + off * away);
    _txtMessage->setColor(Color::hex(0xFFEB04));
    // A fade still running from the last pickup would pull at the same alpha and colour.
    _seq.kill();
    _seq = sequence();
    _seq.append(fadeTo(_canvasGroup, 1, fade).ease(Ease::OutSine)).join(colorTo(_txtMessage, Color(), fade));
    _seq.insert(stays, fadeTo(_canvasGroup, 0, fade).ease(Ease::InSine));
    _seq.endWith(this);
}

// Many at once would only be noise.
void ZTL_Text_World::Ring() {
    constexpr float shortest = 0.15f; // seconds
    // Skipped rings are dropped, not saved up, and don't move the timer. With a pickup every 0.1 s
    // it rings at 0, 0.2 and 0.4 s.
    if (gameClock.time - _lastTimePlayRocketCollect < shortest) return;
    _lastTimePlayRocketCollect = gameClock.time;
    AudioManager::Play(_sfxCollectRocket, false);
    Impact::play("take_rocket", _character->Center());
    VibrationManager::Selection();
}
