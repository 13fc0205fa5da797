/*
 * Shows one step of a sale on its shelf and animates the moves between three stages. Show fills in
 * the texts and goods and ends in SetStage, which switches the parts on and off and resets what
 * the tweens change. Stamp sets its final stage before it animates, Unlock once its tween is done.
 */
#include "popups/shop/JemStoreItemOfferStep.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "popups/shop/SaleThing.h"

COMPONENT(JemStoreItemOfferStep, FIELD(IndexText), FIELD(Price), FIELD(PriceLater), FIELD(Things), FIELD(Goods),
          FIELD(Lock), FIELD(Done), FIELD(OpenParts), FIELD(ClosedParts), FIELD(LockIcon), FIELD(Mask), FIELD(Next),
          OPERATION(OnClick_Buy));

void JemStoreItemOfferStep::Show(const SaleItem& sale, int32_t step, Stage stage, const Callback<>& buy) {
    m_Buy = buy;
    const auto product = sale.GetSpecialOfferShopData(step);
    // Slots beyond the product's items get null, and the product's picture goes to the first slot
    // alone: with 4 slots and 2 items, slots 2 and 3 get null.
    for (int i = 0; i < Things.Count(); ++i)
        Things[i]->Show(i < product->items.Count() ? product->items[i] : nullptr, i == 0 ? product->image : Text(""));
    IndexText->SetText(Format("{0}", step + 1));
    const Text price = SaleItem::PriceOf(*product, sale.GetSpecialOfferPItem(step));
    Price->SetText(price);
    PriceLater->SetText(price);
    // Steps count from 0: of 3 steps, step 2 is labelled 3 and hides Next, because 3 < 3 fails.
    Next->SetActive(step + 1 < sale.CountSteps());
    SetStage(stage);
}

void JemStoreItemOfferStep::SetStage(Stage stage) {
    constexpr float Waiting = 0.6f; // the goods of a locked step stay recognizable
    const bool isOpen = stage == Stage::Open, isLocked = stage == Stage::Locked;
    for (const Ref<SceneObject>& part : OpenParts) part->SetActive(isOpen);
    for (const Ref<SceneObject>& part : ClosedParts) part->SetActive(!isOpen);
    Goods->GetSceneObject()->SetActive(stage != Stage::Bought);
    Goods->SetAlpha(isLocked ? Waiting : 1);
    Lock->GetSceneObject()->SetActive(isLocked);
    // Unlock leaves the lock at alpha 0 and its icon at scale 2, so both are reset for a shelf
    // that is shown locked again.
    Lock->SetAlpha(1);
    LockIcon->SetLocalScale(Vector3::One);
    Done->GetSceneObject()->SetActive(stage == Stage::Bought);
    Done->SetAlpha(1);
}

Task<> JemStoreItemOfferStep::Stamp() {
    constexpr float Seconds = 0.25f, From = 1.6f;
    SetStage(Stage::Bought);
    // SetStage has just made the mark opaque, so it has to be hidden again before it can fade in.
    Done->SetAlpha(0);
    TweenAlpha(Done, 1, Seconds);
    Mask->SetLocalScale(Vector3::One * From);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_017);
    co_await TweenScale(Mask, 1, Seconds).SetEase(Ease::InQuad);
    TweenPunchPosition(GetTransform(), {0, -8, 0}, 0.2f, 5, 0);
}

Task<> JemStoreItemOfferStep::Unlock() {
    constexpr float Seconds = 0.7f;
    TweenScale(LockIcon, 2, Seconds);
    TweenAlpha(Goods, 1, Seconds);
    // The three tweens take equally long, so waiting for one is enough. The stage changes
    // afterwards, or the lock would vanish before it has faded.
    co_await TweenAlpha(Lock, 0, Seconds);
    SetStage(Stage::Open);
}
