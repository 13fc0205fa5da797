#pragma once

#include "popups/shop/JemStoreItemOfferStep.h"

// An offer in steps: each can be bought once the one above it was. A kitten sits on the present one.
class JemStoreItemOffer : public Component {
public:
    using Sale = Shared<SaleItem>;

    void Show(const Sale& sale, const Callback<const Sale&>& buy);
    Task<> Advance(); // a step was bought

    void OnUpdate() override;

private:
    void Arrange();
    float PlaceOf(int32_t step) const; // of its middle, from the top
    void SitOn(int32_t step);
    float ScrollTo(int32_t step) const; // how far up the list lies then
    int32_t Bought() const;

    Ref<JemStoreItemOfferStep> OfferStepBase;
    Ref<RectTransform> Content, Kitten;
    List<Ref<JemStoreItemOfferStep>> m_Steps = List<Ref<JemStoreItemOfferStep>>::Empty();
    Sale m_Sale;
    float m_Height = 0; // of a step
    DESCRIBED(JemStoreItemOffer);
};
