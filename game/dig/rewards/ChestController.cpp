/*
 * Draws what a chest yields, notes it as waiting and hands it over. OpenChest has to come first,
 * since it sets the reward that GiveReward gives; in between, a caller can play its animation. The
 * entry in ChestDataBase::Waiting() lets an interrupted opening go on with the same reward.
 */
#include "game/dig/rewards/ChestController.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/task/Task.h"
#include "game/core/app/AppChance.h"
#include "game/core/popups/Popup.h"
#include "game/core/popups/PopupManager.h"
#include "game/dig/rewards/ChestPopup.h"
#include "game/hub/moments/Moment.h"
#include "game/hub/shared/FactoryPrototype.h"

namespace DiggerMode::Chest {

ChestController::ChestController(const Ref<ChestDataSO>& chest) : currentChest(chest) {
    ChestDataBase::Ensure(ChestID());
    ChestDataBase::LimitCooldown(ChestID(), OpenDurationSeconds());
}
// A waiting reward counts as no time left, so CanOpen lets the player resume it even during the
// cooldown.
int64_t ChestController::Remaining() const {
    return currentChest->Waiting() ? 0 : ChestDataBase::GetRemaining(ChestID());
}

void ChestController::OpenChest(const std::function<void(const Ref<ChestReward>&, int)>& onRewardObtained,
                                bool isSkip) {
    // This has to come before the check below, which would otherwise turn a skip away.
    if (isSkip) ChestDataBase::SetCanOpenNow(ChestID());
    if (!CanOpen()) return;
    reward = currentChest->Waiting();
    const bool isNew = !reward;
    if (!reward || reward->IsOwned()) reward = GetRandomReward().first; // he got that tool elsewhere: another thing
    const auto place = [this](const std::vector<Ref<ChestReward>>& among) {
        return int(std::ranges::find(among, reward) - among.begin());
    };
    // Noted is the place in the full list, while the callback gets the one among the claimable
    // things. A reward still owned after the draw is the fallback of GetRandomReward, and nothing
    // is left waiting.
    if (reward->IsOwned())
        ChestDataBase::Waiting().erase(ChestID());
    else
        ChestDataBase::Waiting()[ChestID()] = place(currentChest->Rewards);
    if (onRewardObtained) onRewardObtained(reward, reward->IsOwned() ? 0 : place(currentChest->Claimable()));
    // A resumed reward does not start the cooldown again.
    if (isNew) CommitOpen();
}
std::pair<Ref<ChestReward>, int> ChestController::GetRandomReward() const {
    const std::vector<Ref<ChestReward>> claimable = currentChest->Claimable();
    if (claimable.empty()) return {currentChest->Rewards.front(), 0};
    std::vector<float> chances;
    // The same order as in claimable, so that the drawn index fits both lists.
    for (const Ref<ChestReward>& each : claimable) chances.push_back(each->UnlockChance);
    const int drawn = UtilsApp::RandomWithProbably(chances);
    return {claimable[size_t(drawn)], drawn};
}

// Once its lid is open.
static Task<> show(Ref<ChestReward> won) {
    do co_await nextFrame(); // that moment begins after it
    while (Moment::holdsEye());
    if (!won->IsCurrency()) co_return won->Reveal();
    Moment::end("chest"); // the window hides that the eye is back at once
    PopupManager::Create(FactoryPrototype::PopupRewardNoBG())->get<PopupShowReward>()->Show(won);
}
void ChestController::GiveReward() {
    if (!reward) return;
    logInfo(format("Player received: {0} x{1}", nameOf(reward->Type), reward->Value.Text()));
    // Currency is not received here but when it is claimed in PopupShowReward.
    if (!reward->IsCurrency() && !reward->Receive()) return;
    reward->Pet ? reward->Reveal() : show(reward).forget(); // pets wait for their turn by themselves
}

} // namespace DiggerMode::Chest
