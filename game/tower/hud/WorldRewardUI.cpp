/*
 * Shows a popup over the player when he collects a reward, with the sum and the time of his fall.
 * SetReferencesToPlayer() subscribes to three of his components, all of which he must have: two
 * events start the measuring, the third shows the popup. Each popup grows, fades and is destroyed
 * by its own tween, and the tutorial arrow is out of sight while it is enabled.
 */
#include "game/tower/hud/WorldRewardUI.h"

#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/tween/TweenSteps.h"
#include "engine/ui/Groups.h"
#include "engine/ui/UiTweens.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/hub/lessons/Tutorial_Arrow_Manager.h"
#include "game/tower/climber/CharacterMotor.h"
#include "game/tower/climber/CoinRewardCalculator.h"
#include "game/tower/climber/PlayerMovement.h"

using namespace RiridAzaDuvu::Character::Movement;

DESCRIBE(WorldRewardUI) {
    NEEDED(rewardPopupPrototype)
    FIELDS(popupOffset, displayDuration, fadeOutDuration, scaleUpDuration, scaleEase)
    OPERATIONS(ShowRewardPopup)
}
DESCRIBE(ClimbRewardPopupWorldSpace) {
    NEEDED(rewardText, timeText)
    FIELDS(timeFormat)
}

void WorldRewardUI::SetReferencesToPlayer(SceneObject& climber) {
    // The earlier player is let go first, or his jumps would restart the time of the new one.
    if (player) {
        player->get<PlayerMovement>()->OnClimbJump.remove(this, &Self::Fall);
        player->get<CharacterMotor>()->OnLeftGround.remove(this, &Self::Fall);
        player->get<CoinRewardCalculator>()->OnRewardCollected.remove(this, &Self::ShowRewardPopup);
    }
    player = &climber;
    player->get<PlayerMovement>()->OnClimbJump.add(this, &Self::Fall);
    player->get<CharacterMotor>()->OnLeftGround.add(this, &Self::Fall); // over the rim of a roof
    player->get<CoinRewardCalculator>()->OnRewardCollected.add(this, &Self::ShowRewardPopup);
}
void WorldRewardUI::Fall() { jumpStartTime = gameClock.time; }

void WorldRewardUI::ShowRewardPopup(double reward) const {
    // A climb that paid nothing gets no popup.
    if (reward <= 0) return;
    Ref<SceneObject> popup = World::instantiate(rewardPopupPrototype);
    popup->setPosition(player->position() + popupOffset);
    popup->get<ClimbRewardPopupWorldSpace>()->SetRewardInfo(reward, float(gameClock.time - jumpStartTime));
    // Starts at size 0, from which the tween below lets it grow.
    popup->setLocalScale(vec3(0));
    Tween life = sequence();
    life.append(scaleTo(popup, 1, scaleUpDuration).ease(scaleEase));
    // The fade is optional, for popups with a CanvasGroup. By default it starts at 3 - 0.5 = 2.5
    // seconds and ends at 3, just when the popup is destroyed, so fadeOutDuration should not
    // exceed displayDuration.
    if (Ref<CanvasGroup> look = popup->getBelow<CanvasGroup>(true))
        life.insert(displayDuration - fadeOutDuration, fadeTo(look, 0, fadeOutDuration));
    life.callAt(displayDuration, [popup] { World::destroy(popup); }).endWith(popup);
}

void ClimbRewardPopupWorldSpace::SetRewardInfo(double reward, float fallTime) {
    rewardText->setText("+" + UtilsNumber::Format(reward));
    timeText->setText(format(timeFormat, fallTime));
}

// Has to stay paired with onDisable(), or the arrow would remain hidden after the popup is gone.
void ClimbRewardPopupWorldSpace::onEnable() { Tutorial_Arrow_Manager::SetSeen(false); }
void ClimbRewardPopupWorldSpace::onDisable() { Tutorial_Arrow_Manager::SetSeen(true); }
