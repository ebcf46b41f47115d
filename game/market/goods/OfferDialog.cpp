/*
 * Fills a confirm popup for an offer and carries the answer on. Construct sets up texts, icon and
 * callbacks, then ShowPrice compares balance with price, once at the start and, for an offer with
 * a currency, again when the balance changes. What follows an answer runs either at once or when
 * the popup has finished closing.
 */
#include "game/market/goods/OfferDialog.h"

#include "engine/ui/elements/Image.h"
#include "engine/ui/elements/Text.h"
#include "game/core/numbers/UtilsNumber.h"
#include "game/core/popups/Popup.h"
#include "game/hub/lessons/HandHint.h"
#include "game/hub/wallet/DataCurrency.h"
#include "game/hub/wallet/FactoryCurrency.h"
#include "game/market/goods/SavedUp.h"

DESCRIBE(OfferDialog) {
    NEEDED(_txtName, _goPrice, _txtPrice, _priceIcon, _saved, _handYes)
    FIELDS(_goGems, _descNormal, _txtDecsCurrencyBack)
    d.also("_decsCurrency", "_goPrice");
    d.also("_txtDescCurrencyFront", "_txtPrice");
    d.also("_currencyThumbnail", "_priceIcon");
    d.also("_txtDescriptionNormal", "_txtDescription");
    for (const char* name : {"_petIcon", "_pickaxeIcon", "_bombIcon", "_thumnail"}) d.also(name, "_thumbnail");
    d.ignored("root", "imageFrame"); // only pets have a frame
}

void OfferDialog::Construct(const OfferInfo& info, const Showpiece& thing) {
    // With a currency the dialog stays open even if StaysOpen is false, so the callback has to
    // close it.
    auto confirm = [this, next = info.OnConfirm, staysOpen = info.StaysOpen || info.UseCurrency] {
        staysOpen ? next() : Close(next);
    };
    auto refuse = [this, next = info.OnRefuse] {
        if (next) Popup()->onCloseEnd.addOnce(Popup().get(), next);
    };
    UIPopupConfirm::Construct(info.Title, info.Description, confirm, refuse, info.IsAds);
    Present(thing);
    _goPrice->setActive(info.UseCurrency);
    if (_goGems) _goGems->setActive(info.UseCurrency && info.CurrencyType == CurrencyType::Gem);
    if (_descNormal) _descNormal->setActive(!info.UseCurrency);
    if (_txtDecsCurrencyBack) _txtDecsCurrencyBack->setText(info.Description);
    _priceIcon->setSprite(FactoryCurrency::GetInfo(info.CurrencyType).ThumbnailSmall);
    ShowPrice(info);
    if (!info.UseCurrency) return;
    // Keeps its own copy of info, as the caller's may be gone by the next change.
    Game::DataCurrency::Get(info.CurrencyType).eventValueChanged.add(this, [this, info] {
        if (!IsClosing()) ShowPrice(info); // else he has just paid it
    });
}

void OfferDialog::ShowPrice(const OfferInfo& info) {
    const double price = UtilsNumber::ParseCompactNumber(info.CurrencyValue());
    // At a price of 50 in a currency, a balance of 30 shows the dear style and the savings and
    // hides the hand; 50 is already enough.
    const bool canPay = Game::DataCurrency::Get(info.CurrencyType).value() >= price;
    _txtPrice->setText(info.CurrencyValue());
    _txtPrice->setStyle(canPay ? "price" : "price_too_dear");
    if (info.UseCurrency) SetWithinReach(canPay);
    _saved->Show(info.CurrencyType, price);
    _saved->object().setActive(info.UseCurrency && !canPay);
    _handYes->ShowWhile(canPay && !info.IsAds && info.IsAdvised);
}
void OfferDialog::Present(const Showpiece& thing) {
    SetThumbnail(thing.Thumbnail);
    _txtName->setText(thing.Name);
}
void OfferDialog::Close(std::function<void()> next) {
    // Registered before closing starts, so the end of closing can't be missed.
    if (next) Popup()->onCloseEnd.addOnce(Popup().get(), std::move(next));
    CloseForGood();
}
