/*
 * Shows one timed reward and follows its state. Init takes the reward, UpdateDisplay sets what
 * stays the same, such as picture and amount, and ends in UpdateGUI, which sets what changes with
 * the state and may be called as often as needed. The card keeps no state of its own: the parts
 * for a ready reward, shown or not, tell it how it stood before. Init has to come first, as the
 * other methods read the reward.
 */
#include "game/market/rewards/RewardCard.h"

#include "engine/scene/Template.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Interface.h"
#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/elements/Slider.h"
#include "engine/ui/elements/Text.h"
#include "engine/ui/kit/Motion.h"
#include "game/core/impact/Squash.h"
#include "game/core/popups/Popup.h"
#include "game/market/goods/RewardLeap.h"

DESCRIBE(RewardCard) {
    NEEDED(_txtTitle, _txtTitleReady, _txtDesc, _thumbnail, _frame, _goHand, _goSparkles, _leap, _beckoning, _goRarity,
           _txtRarity)
    FIELDS(_colorDefault, _colorToday, _frameDefault, _frameCountdown, _frameToday, _goReady, _goClaimed, _scaleReady,
           _barWaited)
    OPERATIONS(InitGUI, UpdateGUI, PlayClaimableLoopAnim, StopClaimableAnim, UpdateDisplay, ForceUpdateDisplay)
    d.also("_txtDay", "_txtTitle");
    // Pictures fit by themselves, and titles count down.
    d.ignored("textCountdown", "goClaimable", "rarity", "isSmall", "maxSize", "maxNativeSize");
}

void RewardCard::Init(const Ref<TimedReward>& reward) {
    _config = reward;
    UpdateDisplay();
}
void RewardCard::UpdateDisplay() {
    _thumbnail->setSprite(_config->Thumbnail());
    _txtDesc->setText(_config->Desc());
    constexpr float aboveItsName = 0.82f; // which is longer than a number, and would cover its feet
    _thumbnail->object().setLocalScale(vec3(_config->Pet ? aboveItsName : 1));
    _goRarity->setActive(bool(_config->Pet));
    if (_config->Pet) _txtRarity->setText(nameOf(_config->Pet->RarityType));
    UpdateGUI();
}
void RewardCard::UpdateGUI() {
    const RewardState state = _config->State();
    // The parts in _goReady still show the last state here, so this has to be read before the loop
    // below switches them. Without such parts wasReady is false, and a claim isn't celebrated.
    const bool isReady = state == RewardState::Ready,
               wasReady = std::ranges::any_of(_goReady, &SceneObject::activeSelf);
    _txtTitle->setText(_config->Title());
    _txtTitleReady->setText(_config->Title());
    _txtTitle->setColor(_colorDefault);
    _txtTitleReady->setColor(_colorToday);
    _txtTitle->object().setActive(!isReady);
    _frame->setCandy(Frame(state).name);
    if (_barWaited) {
        _barWaited->object().setActive(state == RewardState::Waiting);
        _barWaited->setValue(_config->PartWaited());
    }
    for (const Ref<SceneObject>& part : _goReady) part->setActive(isReady);
    // Each ready card gets a hand; a popup that wants only one takes the others off afterwards.
    Point(isReady);
    for (const Ref<SceneObject>& part : _goClaimed) part->setActive(state == RewardState::Claimed);
    isReady ? PlayClaimableLoopAnim() : StopClaimableAnim();
    object().setLocalScale(vec3(isReady ? _scaleReady : 1));
    // Only the step from ready to claimed goes on. The next update finds the ready parts off and
    // stops here, so the sparkles don't start again.
    if (!wasReady || state != RewardState::Claimed) return;
    Beckon();
    _goSparkles->setActive(true);
    delayedCall(0.9f, [this] { _goSparkles->setActive(false); }, true).endWith(this);
}
// A claimed card has the default frame whatever else is set. A ready one has _frameToday, or the
// default where that name is empty.
CandyName RewardCard::Frame(RewardState state) const {
    const CandyName& own = state == RewardState::Ready ? _frameToday : _frameCountdown;
    return state == RewardState::Claimed || own.name.empty() ? _frameDefault : own;
}
vec3 RewardCard::Middle() const { return _thumbnail->object().position(); }
void RewardCard::Leap(bool hasNumber) {
    // A twentieth of the screen's height above the picture: 50 on a screen that is 1000 high.
    const vec3 to = Middle() + axisUp * (Interface::screenSize().y * 0.05f);
    // "20K" becomes "+20K". Cups have no text, and the check spares them a lone plus sign.
    const std::string text = hasNumber && !_config->Desc().empty() ? "+" + _config->Desc() : "";
    const Ref<Popup> popup = object().getAbove<Popup>(); // over all its cards
    World::instantiate(_leap, &popup->object())
        ->get<RewardLeap>()
        ->Show(_config->Thumbnail(), text, Middle(), to, _config->ShownSize());
}
void RewardCard::PlayClaimableLoopAnim() { _beckoning->setEnabled(true); }
void RewardCard::StopClaimableAnim() { _beckoning->setEnabled(false); }
void RewardCard::Beckon() { Squash::hit(object(), 0.2f, 3, 0.25f); }
