#pragma once

#include "popups/shop/JemStoreItemOfferStep.h"

// An offer in steps, each of which can be bought once the previous one was. A kitten sits on the current step.
class JemStoreItemOffer : public Component {
public:
    using Sale = Shared<SaleItem>;

    void Show(const Sale& sale, const Callback<const Sale&>& buy);
    Task<> Advance(); // animates the purchase of a step, and moves on to the next

    void OnUpdate() override;

private:
    void Arrange();
    float PlaceOf(int32_t step) const; // distance from the top to the middle of the step
    void SitOn(int32_t step);
    float ScrollTo(int32_t step) const; // returns the scroll position that shows this step
    int32_t Bought() const;

    Ref<JemStoreItemOfferStep> OfferStepBase;
    Ref<RectTransform> Content, Kitten;
    List<Ref<JemStoreItemOfferStep>> m_Steps = List<Ref<JemStoreItemOfferStep>>::Empty();
    Sale m_Sale;
    float m_Height = 0; // height of a step
    DESCRIBED(JemStoreItemOffer);
};
