/*
 * Shows the balance of a currency and counts up to it when it has grown since it was last seen.
 * _seen holds that last balance for each pair of minigame and currency; onFrame renews it whenever
 * no count is running.
 */
#include "game/hub/selection/MinigameWallet.h"

#include "engine/tween/TweenSteps.h"
#include "engine/ui/Groups.h"
#include "engine/ui/elements/Text.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/shared/FactoryAudio.h"
#include "game/hub/wallet/DataCurrency.h"

DESCRIBE(MinigameWallet) { FIELDS(_minigame, _currency, _sign) }

double MinigameWallet::Balance() const { return Game::DataCurrency::Get(_minigame, _currency).value(); }

void MinigameWallet::Show(double balance) {
    if (std::exchange(shown, balance) == balance) return;
    get<Text>()->setText(UtilsNumber::FormatPoint_CompactRounded(balance, 2));
    if (_sign) _sign->setAlpha(balance > 0 ? 1 : 0);
}

void MinigameWallet::onFirstFrame() {
    constexpr float onHisRoof = 1.3f, seconds = 0.7f, larger = 0.4f;
    // try_emplace keeps a balance already stored and otherwise stores the present one, so a first
    // sight doesn't count up.
    const double now = Balance(), before = _seen.try_emplace({_minigame, _currency}, now).first->second;
    if (before >= now) return;
    Show(before);
    counting = sequence().interval(onHisRoof).endWith(this);
    counting.call([] { AudioManager::Play(FactoryAudio::SfxCupClaim(), false); });
    counting.append(numberTo(this, 0, 1, seconds, [=, this](float part) {
        // From 100 to 150, half of the way shows 125 with the sign at 1.4 times its size; at the
        // end it is back at 1.
        Show(std::round(glm::mix(before, now, double(part))));
        if (_sign) _sign->object().setLocalScale(vec3(1 + larger * std::sin(part * pi)));
    }));
}
void MinigameWallet::onFrame() {
    if (!counting.active()) Show(_seen[{_minigame, _currency}] = Balance());
}
