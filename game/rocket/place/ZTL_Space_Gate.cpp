/*
 * Takes the player to other spaces by a gate, by a window of choices or by number keys, and shows
 * him how far he is from the next one. Each way checks his best height, or whether the space is
 * unlocked, before ZTL_Space_Manager warps him. In the window every item is filled by Init, which
 * may also unlock its space, so CanGo has a meaning only afterwards.
 */
#include "game/rocket/place/ZTL_Space_Gate.h"

#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/services/Services.h"
#include "engine/ui/elements/Shape.h"
#include "engine/ui/kit/Motion.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/shared/ButtonAnswer.h"
#include "game/rocket/flight/ZTL_Player.h"
#include "game/rocket/flight/ZTL_Space_Manager.h"
#include "game/rocket/spaces/Data_ZTL.h"
#include "game/rocket/spaces/ZTL_Static.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_Space_Gate) {
    d.ignored("space"); // the one around it
}
DESCRIBE(ZTL_Space_Gate_OpenPopup) {
    NEEDED(_txtHeight, _txtSpaceName, _picture, _popup)
    FIELDS(_standPoint, _reached, _missing, _spacePattern, _heightPattern)
    d.ignored("space", "nextSpace"); // the one around it, and what follows
}
DESCRIBE(WayToNewSpace) {}
DESCRIBE(ZTL_DebugSpaceSwitcher) {}
DESCRIBE(ZTL_Space_Selection) {
    NEEDED(_content, _item, _handClose)
    OPERATIONS(Close)
}
DESCRIBE(ZTL_Space_Selection_Item) {
    NEEDED(_thumbnail, _txtName, _txtHeight, _goHeight, _goLocked, _lock, _flown, _btnGo, _goCommingSoon, _goHere)
}

void ZTL_Space_Gate::OnTriggerEnterFunc(ZTL_Character& character) {
    const Ref<ZTL_Space> target = ZTL_Static::GetSpaceNext();
    if (!character.IsPlayer() || !target || target == Space()) return;
    // His best height of all flights counts, and the floor itself is enough: for a floor at 1000,
    // 1000 lets him through and 999 does not.
    if (Data_ZTL::BestHight().value() < target->Config()->MinLogicHeight()) return;
    character.Stop();
    ZTL_Space_Manager::WarpToSpaceAsync(target, &character).forget();
}

void ZTL_Space_Gate_OpenPopup::onCreate() {
    // The stand point is optional; without one the sign itself takes its place.
    if (!_standPoint) _standPoint = &object();
    const Ref<ZTL_SpaceConfig> space = object().getAbove<ZTL_Space>()->Config();
    // Spaces are numbered without gaps, so the next one is ID + 1. After the last there is none,
    // and the sign hides before it subscribes to anything.
    const Ref<ZTL_SpaceConfig> next = Factory_ZTL_Space::Get(space->ID() + 1);
    if (!next) return object().setActive(false);
    _txtSpaceName->setText(format(_spacePattern, next->SpaceName()));
    _picture->setSprite(next->Thumbnail);
    // The number on the sign is the top of this space, the same one that ShowReached compares
    // with, so the text and the shown things agree.
    _txtHeight->setText(format(_heightPattern, space->TopLogicHeightStr()));
    // A flight may have raised his best height, so the sign is looked at again whenever he
    // respawns.
    StaticBus<Event_ZTL_Character_Respawn>::Subscribe(this, [this](auto& event) {
        if (event.IsPlayer()) ShowReached();
    });
    ShowReached();
}
void ZTL_Space_Gate_OpenPopup::ShowReached() {
    const double top = object().getAbove<ZTL_Space>()->Config()->TopLogicHeight();
    const bool isReached = Data_ZTL::BestHight().value() >= top;
    for (const Ref<SceneObject>& thing : _reached) thing->setActive(isReached);
    for (const Ref<SceneObject>& thing : _missing) thing->setActive(!isReached);
}

void ZTL_Space_Selection::onCreate() {
    MarketPopup::onCreate();
    ZTL_Static::SpaceSelection = this;
}
void ZTL_Space_Selection::onFirstFrame() {
    Ref<ZTL_Space_Selection_Item> higher;
    // Each match replaces the one before, so the hand points at the last space in the list that he
    // may enter above his own: from space 1, with 2 and 3 unlocked, at 3. If there is none, it
    // points at closing instead.
    for (const Ref<ZTL_SpaceConfig>& space : Factory_ZTL_Space::Spaces()) {
        const auto item = World::instantiate(_item, _content)->get<ZTL_Space_Selection_Item>()->Init(space);
        if (item->CanGo() && space->ID() > Data_ZTL::Space().value()) higher = item;
    }
    _handClose->ShowWhile(!higher);
    if (higher) higher->ButtonGo()->object().getBelow<HandHint>(true)->Show();
}
void ZTL_Space_Selection::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_UI_Popup_WorldSelection_Close);
}

void ZTL_Space_Selection_Item::onCreate() { _btnGo->_onClick.add(this, &ZTL_Space_Selection_Item::ButtonGo_OnClick); }

Ref<ZTL_Space_Selection_Item> ZTL_Space_Selection_Item::Init(Ref<ZTL_SpaceConfig> config) {
    _config = config;
    UpdateGUI();
    return this;
}
void ZTL_Space_Selection_Item::UpdateGUI() {
    // Has to come first, since the lock, the colour of the button and CanGo all depend on whether
    // the space is unlocked.
    if (_config->IsUnlockable()) _config->Unlock();
    const bool isHere = Data_ZTL::Space().value() == _config->ID();
    _thumbnail->setSprite(_config->Thumbnail);
    _txtName->setText(_config->SpaceName());
    _txtHeight->setText(_config->MinLogicHeightStr() + " High");
    _goHeight->setActive(_config->ID() > 1);
    _goLocked->setActive(!_config->IsUnlocked() && !_config->IsCommingSoon());
    // Null for the first space, which therefore shows no bar. A space that has just become
    // unlockable is unlocked by its own item, so lower items have to be filled before higher ones.
    const Ref<ZTL_SpaceConfig> below = Factory_ZTL_Space::Get(_config->ID() - 1);
    _flown->object().setActive(below && below->IsUnlocked()); // one goal at a time
    // The least divisor of 1 keeps a floor of 0 from dividing by zero. A best of 250 on the way to
    // 1000 fills a quarter.
    _flown->setValue(float(Data_ZTL::BestHight().value() / std::max(_config->MinLogicHeight(), 1.0)));
    _goHere->setActive(isHere);
    _btnGo->object().setActive(!isHere && !_config->IsCommingSoon());
    _btnGo->get<Shape>()->setCandy(_config->IsUnlocked() ? "leaf" : "stone"); // a press still tells why
    SetInteractable(!isHere);
    _goCommingSoon->setActive(_config->IsCommingSoon());
}
// Reads the button as UpdateGUI has left it: hidden for the space he is in and for those still to
// come.
bool ZTL_Space_Selection_Item::CanGo() const { return _btnGo->object().active() && _config->IsUnlocked(); }

void ZTL_Space_Selection_Item::ButtonGo_OnClick() {
    if (!_config->IsUnlocked()) {
        _lock->restart();
        return ButtonAnswer::Refused(_btnGo);
    }
    // No second press may start another warp while this one runs.
    SetInteractable(false);
    // Only ever rises: who goes back from 4 to 2 keeps 4. A rise also switches the tier of the
    // daily gifts, which listen to this value.
    Data_ZTL::BestSpace().setValue(std::max(Data_ZTL::BestSpace().value(), _config->ID()));
    // The window is looked up now but checked when the warp calls back, as it may have gone by
    // then.
    ZTL_Space_Manager::WarpToSpace(_config, [popup = Ref<PopupPart>(object().getAbove<PopupPart>())] {
        if (popup) popup->CloseForGood();
    });
}

void ZTL_DebugSpaceSwitcher::onFrame() {
    if (!services().debugPanel.allowed || !ZTL_Static::Player) return;
    for (int ID = 1; ID <= 4; ID++) {
        if (!Input::wentDown(Key(int(Key::Digit0) + ID))) continue;
        // The config is asked first, so GetSpace is called only for numbers that have a space.
        const Ref<ZTL_Space> space = Factory_ZTL_Space::Get(ID) ? ZTL_Static::GetSpace(ID) : nullptr;
        if (!space || Data_ZTL::BestHight().value() < space->Config()->MinLogicHeight()) return;
        ZTL_Static::Player->Character()->Stop();
        return ZTL_Space_Manager::WarpToSpaceAsync(space, ZTL_Static::Player->Character()).forget();
    }
}
