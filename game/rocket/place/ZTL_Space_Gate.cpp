#include "game/rocket/place/ZTL_Space_Gate.h"

#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game/core/popups/Popup.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/rocket/flight/ZTL_CharacterKC.h"
#include "game/rocket/flight/ZTL_Space_Manager.h"
#include "game/rocket/spaces/Data_ZTL.h"

using Game::Data_ZTL;

DESCRIBE(ZTL_Space_Gate) {}
DESCRIBE(ZTL_Space_Gate_OpenPopup) {
    NEEDED(_txtHeight, _txtSpaceName, _popup)
    FIELDS(_heightPattern)
}
DESCRIBE(ZTL_Space_Selection) { NEEDED(_content, _item) }
DESCRIBE(ZTL_Space_Selection_Item) { NEEDED(_thumbnail, _txtName, _txtHeight, _goHeight, _btnGo, _goCommingSoon) }

void ZTL_Space_Gate::OnTriggerEnterFunc(ZTL_Character& character) {
    const Ref<ZTL_SpaceConfig> next = Factory_ZTL_Space::Next();
    if (!character.IsPlayer() || !next || Data_ZTL::BestHight().value() < next->MinLogicHeight()) return;
    character.Controller()->Stop();
    ZTL_Space_Manager::WarpToSpace(next);
}

void ZTL_Space_Gate_OpenPopup::onCreate() {
    const Ref<ZTL_SpaceConfig> next = Factory_ZTL_Space::Next();
    if (!next) return object().setActive(false);
    _txtSpaceName->setText(next->SpaceName());
    _txtHeight->setText(format(_heightPattern, next->Infos().front().LogicHeightStr()));
}
void ZTL_Space_Gate_OpenPopup::OnTriggerEnterFunc(ZTL_Character& character) {
    if (character.IsPlayer() && Data_ZTL::AutoMode().value() == ZTL_Character_Auto_Mode::None) OnPlayerEnter();
}
void ZTL_Space_Gate_OpenPopup::OnTriggerExitFunc(ZTL_Character& character) {
    if (character.IsPlayer()) OnPlayerExit();
}

void ZTL_Space_Selection::onFirstFrame() {
    for (const Ref<ZTL_SpaceConfig>& space : Factory_ZTL_Space::Spaces())
        World::instantiate(_item, _content)->get<ZTL_Space_Selection_Item>()->Init(space);
}
void ZTL_Space_Selection::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_UI_Popup_WorldSelection_Close);
}

void ZTL_Space_Selection_Item::onCreate() { _btnGo->_onClick.add(this, &ZTL_Space_Selection_Item::ButtonGo_OnClick); }

void ZTL_Space_Selection_Item::Init(Ref<ZTL_SpaceConfig> config) {
    _config = config;
    if (config->IsUnlockable()) config->Data().Unlock();
    const bool isHere = Data_ZTL::Space().value() == config->ID();
    _thumbnail->setSprite(config->Thumbnail);
    _txtName->setText(config->SpaceName());
    _txtHeight->setText(config->Infos().front().LogicHeightStr() + " High");
    _goHeight->setActive(config->ID() > 1);
    _btnGo->object().setActive(!isHere && !config->IsCommingSoon());
    _btnGo->setInteractable(config->IsUnlocked());
    _goCommingSoon->setActive(config->IsCommingSoon());
}

void ZTL_Space_Selection_Item::ButtonGo_OnClick() {
    _btnGo->setInteractable(false);
    ZTL_Space_Manager::WarpToSpace(_config, [popup = Ref<PopupPart>(object().getAbove<PopupPart>())] {
        if (popup) popup->CloseForGood();
    });
}
