/*
 * Dresses characters and tells when the skin shop is due. LoadSkin starts a load, and PutOn
 * finishes it once the model is there: it moves the worn things over, rebinds the Animator and
 * then informs listeners. The player starts with his chosen skin; later changes come by an event
 * that names the character.
 */
#include "game/rocket/outfit/RocketSkins.h"

#include "engine/animation/Animator.h"
#include "game/hub/ads/AdsHelper.h"
#include "game/rocket/spaces/Data_ZTL.h"

DESCRIBE(ZTL_CharacterRenderer) {
    NEEDED(_worn)
    d.ignored("root"); // itself
}
DESCRIBE(ZTL_Character_Skin_Shop) {}
ALIASES(ZTL_Character_Skin_Shop_Item, ZTL_Character_Skin_Shop_Preview)
DESCRIBE(ZTL_Character_Skin_Shop_Showroom) {}
DESCRIBE(FirstSkin) { FIELDS(_heights) }

Ref<ZTL_CharacterRenderer> ZTL_Character::Renderer() const { return object().getBelow<ZTL_CharacterRenderer>(); }

void ZTL_CharacterRenderer::onFirstFrame() {
    // Before the first LoadSkin, so that PutOn cannot miss a model that is there at once.
    _skin.onLoaded.add(this, &ZTL_CharacterRenderer::PutOn);
    const Ref<ZTL_Character> character = object().getAbove<ZTL_Character>();
    if (!character) return; // who only shows a skin
    if (character->IsPlayer()) LoadSkin(Factory_ZTL_Character::GetSkinCurrent());
    StaticBus<Event_ZTL_Character_Skin_Update>::Subscribe(this, [this, character](auto& event) {
        if (ZTL_CharacterExtensions::Is(*character, event.Character)) LoadSkin(event.Config);
    });
}
void ZTL_CharacterRenderer::LoadSkin(const Ref<ZTL_CharacterConfig>& skin) {
    // A null skin changes nothing, and one already worn or on its way is not loaded again. _config
    // changes before the model arrives, so Avatar can be ahead of Skin.
    if (skin && skin != std::exchange(_config, skin)) _skin.show(skin->AssetReference, &object());
}
void ZTL_CharacterRenderer::PutOn(Ref<SceneObject> skin) {
    // Listeners come last: they find _worn already on the new model and the Animator bound to it.
    _worn->setParent(skin, false);
    get<Animator>()->rebind();
    OnSkinLoaded(skin);
    OnAvatarChanged();
}

void ZTL_Character_Skin_Shop::OnClosed() {
    AdsHelper::ShowInterstitialBreak(AdsPlacement::Zantrel_UI_Popup_ShopCharacter_Close);
}

bool FirstSkin::IsDue() const {
    const double best = Game::Data_ZTL::BestHight().value();
    // With 300 and 800, a best of 300 is due and 800 is not. The first skin in the list counts as
    // the one he came in.
    return best >= _heights.x && best < _heights.y &&
           Factory_ZTL_Character::GetSkinCurrent() == Asset::only<Factory_ZTL_Character>().Configs().front();
}
