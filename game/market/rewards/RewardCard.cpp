#include "game/market/rewards/RewardCard.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/impact/Squash.h"

DESCRIBE(RewardCard) {
    FIELDS(_txtTitle, _txtTitleReady, _txtDesc, _thumbnail, _goReady, _goClaimed, _beckoning, _scaleReady, _goRarity,
           _txtRarity)
}

void RewardCard::Show(const Reward& reward, std::string_view title, RewardState state) {
    const bool isReady = state == RewardState::Ready,
               wasReady = std::ranges::any_of(_goReady, &SceneObject::activeSelf);
    _thumbnail->setSprite(reward.Thumbnail());
    _txtDesc->setText(reward.Desc());
    _txtTitle->setText(title);
    _txtTitleReady->setText(title);
    for (const Ref<SceneObject>& part : _goReady) part->setActive(isReady);
    for (const Ref<SceneObject>& part : _goClaimed) part->setActive(state == RewardState::Claimed);
    _beckoning->setEnabled(isReady);
    object().setLocalScale(vec3(isReady ? _scaleReady : 1));
    if (wasReady && state == RewardState::Claimed) Squash::hit(object(), 0.2f, 3, 0.25f);
    _goRarity->setActive(bool(reward.Pet));
    if (reward.Pet) _txtRarity->setText(nameOf(reward.Pet->RarityType));
}
