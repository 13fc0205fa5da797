/*
 * Shows an offer of several steps that are bought one after another, with a kitten sitting on the
 * current one. Show() builds the steps from the player's buy count, and OnUpdate() arranges them
 * whenever their height changes. After a purchase, Advance() plays the change from one step to the
 * next on the existing objects. Positions all come from PlaceOf(), so the steps, the kitten and
 * the scrolling stay in line.
 */
#include "popups/shop/JemStoreItemOffer.h"

#include "engine/async/Wait.h"
#include "engine/objects/Instantiate.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/ScrollView.h"
#include "puzzle/hud/StageFrame.h"

COMPONENT(JemStoreItemOffer, FIELD(OfferStepBase), FIELD(Content), FIELD(Kitten));

using Stage = JemStoreItemOfferStep::Stage;

// Returns the number of bought steps. The record continues beyond the last step when the offer has ended.
int32_t JemStoreItemOffer::Bought() const { return std::min(m_Sale->mPlayerSaleInfo->buycount, m_Steps.Count()); }

// Returns the distance from the top to the middle of a step. With a height of 200, step 0 is at
// 100 and step 1 at 300.
float JemStoreItemOffer::PlaceOf(int32_t step) const { return (static_cast<float>(step) + 0.5f) * m_Height; }

void JemStoreItemOffer::Show(const Sale& sale, const Callback<const Sale&>& buy) {
    for (const Ref<JemStoreItemOfferStep>& step : m_Steps) Destroy(step->GetSceneObject());
    m_Steps.Clear();
    m_Sale = sale;
    const int32_t bought = sale->mPlayerSaleInfo->buycount;
    // Ends early at the first step without a product, so m_Steps.Count() can be smaller than
    // CountSteps().
    for (int32_t i = 0; i < sale->CountSteps() && sale->GetSpecialOfferShopData(i); ++i) {
        const Ref<JemStoreItemOfferStep>& step = m_Steps.Add(Instantiate(OfferStepBase, Content));
        step->GetSceneObject()->SetName(Format("Step{0}", i + 1));
        step->GetTransform()->SetSiblingIndex(0); // its labels overlap the next step
        // With two bought steps, 0 and 1 are Bought, 2 is Open and the rest are Locked.
        const Stage stage = i < bought ? Stage::Bought : i == bought ? Stage::Open : Stage::Locked;
        step->Show(*sale, i, stage, {this, [=, this] { buy(m_Sale); }});
    }
    // Last among the siblings, so the kitten is drawn above the steps.
    Kitten->SetSiblingIndex(Content->ChildCount());
    // No step has this height, so OnUpdate() sees a change and arranges the new steps at once.
    m_Height = 0;
    OnUpdate();
}

// Makes the steps higher in tall windows.
void JemStoreItemOffer::OnUpdate() {
    constexpr float Tall = 360;
    const Ref<StageFrame> frame = GetSceneObject()->GetComponent<StageFrame>(Search::Above);
    const float height = frame && frame->IsTall() ? Tall : OfferStepBase->GetSceneObject()->GetRect()->SizeDelta().y;
    // Stores the new height and compares the old one, so the layout and the scroll position are
    // reset only after a change.
    if (std::exchange(m_Height, height) != height) Arrange();
}

void JemStoreItemOffer::Arrange() {
    const Ref<StageFrame> frame = GetSceneObject()->GetComponent<StageFrame>(Search::Above);
    for (int32_t i = 0; i < m_Steps.Count(); ++i) {
        m_Steps[i]->GetSceneObject()->GetRect()->SetAnchoredPosition({0, -PlaceOf(i)});
        if (frame) frame->Adopt(m_Steps[i]->GetSceneObject());
    }
    // The difference is the number of steps times the height: five steps of 200 give 1000.
    Content->SetSize({Content->Size().x, PlaceOf(m_Steps.Count()) - PlaceOf(0)});
    SitOn(Bought());
    Content->SetAnchoredPosition({0, ScrollTo(Bought())});
}

void JemStoreItemOffer::SitOn(int32_t step) {
    Kitten->GetSceneObject()->SetActive(step < m_Steps.Count());
    // Steps are placed by their middle, so a higher step has its lower edge further down. At 360
    // instead of 200, the kitten moves down by 80.
    const float lower = (m_Height - OfferStepBase->GetSceneObject()->GetRect()->SizeDelta().y) / 2;
    Kitten->SetAnchoredPosition({Kitten->AnchoredPosition().x, -PlaceOf(step) - lower});
}

// Returns a position at which the current step is below the one that was bought last.
float JemStoreItemOffer::ScrollTo(int32_t step) const {
    const float room = GetComponent<ScrollView>()->Viewport()->Size().y;
    // With a height of 200, step 3 scrolls to 400, and steps 0 and 1 stay at the top. The inner
    // max keeps the upper bound from falling below 0 when everything fits.
    return std::clamp(PlaceOf(step) - PlaceOf(1), 0.0f, std::max(Content->Size().y - room, 0.0f));
}

// Must run after the purchase has been counted, since Bought() is then both the number of bought
// steps and the index of the one to unlock.
Task<> JemStoreItemOffer::Advance() {
    const int32_t open = Bought();
    if (open < 1) co_return;
    co_await m_Steps[open - 1]->Stamp();
    // After the last step there is none to unlock, and SitOn() hides the kitten.
    if (open == m_Steps.Count()) co_return SitOn(open);
    constexpr float JumpHeight = 60, JumpSeconds = 0.5f, ScrollSeconds = 0.5f;
    Vector3 seat = Kitten->LocalPosition();
    seat.y -= PlaceOf(open) - PlaceOf(open - 1);
    // Not awaited, so the kitten jumps while the next step unlocks.
    TweenLocalJump(Kitten, seat, JumpHeight, 1, JumpSeconds);
    co_await m_Steps[open]->Unlock();
    // Scrolls only forward. If the player has already scrolled further down, the view stays there.
    if (const float place = ScrollTo(open); place > Content->AnchoredPosition().y)
        co_await TweenAnchoredY(Content, place, ScrollSeconds);
}
