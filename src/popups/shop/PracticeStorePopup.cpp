/*
 * Plays the part of a payment sheet: it shows a product, and returns the player's choice to the
 * practice store. Each button ends in Choose, which stores the choice and closes the popup; buying
 * first goes through the stamp animation in Confirm. Refuse is the result when no button was used
 * or no popup came back.
 */
#include "popups/shop/PracticeStorePopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "design/DesignTables.h"
#include "design/shop/ShopItemDatas.h"
#include "engine/async/Wait.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/shop/MarketQuestion.h"
#include "popups/shop/SalePicture.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PracticeStorePopup, BASE(PopupBase), FIELD(What), FIELD(Cost), FIELD(Picture), FIELD(Stamp),
          OPERATION(OnClick_Buy), OPERATION(OnClick_PayLater), OPERATION(OnClick_CloseGame));

Task<PracticeStore::Choice> PracticeStorePopup::Show(Shared<PaymentStore::Product> product) {
    const auto fill = [product](const Ref<PracticeStorePopup>& popup) {
        popup->m_Choice = Choice::Refuse;
        popup->Stamp->GetSceneObject()->SetActive(false);
        // For a product that isn't in the tables, nothing below shows a picture.
        popup->Picture->GetSceneObject()->SetActive(false);
        popup->Cost->SetText(product->PriceText);
        // The bare id stands in as the name until the loop finds a shop item with this product id.
        // The loop doesn't stop at a match, so the last one decides.
        popup->What->SetText(product->Id);
        for (const auto& [id, sold] : GetTables().mShopItemDatas->datas)
            if (sold->productid == product->Id) {
                popup->What->SetText(sold->LocalizedName());
                const auto first = sold->GetFirstItem();
                // The item's own image has priority; the first content is drawn only if the image
                // is empty and there is a content.
                sold->image.IsEmpty() && first ? SalePicture::Show(popup->Picture, *first)
                                               : SalePicture::Show(popup->Picture, sold->image);
            }
    };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<PracticeStorePopup>(PopupManager::CloseType::Back, fill);
    co_return closed ? closed->m_Choice : Choice::Refuse;
}

Task<bool> PracticeStorePopup::AskToEnd() { return MarketQuestion::Ask("PracticePassPopup"); }

Task<> PracticeStorePopup::TellEnd(bool isDone) {
    if (!isDone) co_return co_await NetworkErrorPopup::Tell();
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("PURCHASE_MONTHLY"),
                              LocalizeManager::GetWording("PURCHASE_PRACTICE_PASS_ENDED"));
}

void PracticeStorePopup::OnClick_Buy() {
    // Clicks are ignored while the popup isn't playable.
    if (!IsPlayable()) return;
    Pause();
    StartTask(this, OrClose(Confirm()));
}

Task<> PracticeStorePopup::Confirm() {
    constexpr float Fall = 0.25f;
    const Ref<Transform> stamp = Stamp->GetTransform();
    Stamp->GetSceneObject()->SetActive(true);
    // The stamp starts at 1.6 times its size and shrinks to 1 in 0.25 s. The sound is played when
    // it lands, and the sheet stays for another 0.35 s, so the choice is made after about 0.6 s.
    stamp->SetLocalScale({1.6f, 1.6f, 1});
    TweenScale(stamp, 1, Fall).SetEase(Ease::InQuad);
    co_await Seconds(Fall);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_018);
    co_await Seconds(0.35f);
    Choose(Choice::Buy);
}

void PracticeStorePopup::Choose(Choice choice) {
    m_Choice = choice;
    Close();
}
