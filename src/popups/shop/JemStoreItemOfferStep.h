#pragma once

#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "shop/sales/SaleItem.h"

namespace engine {
class CanvasGroup;
class Label;
} // namespace engine
class SaleThing;

// A shelf with one step of an offer: bought, on sale or locked.
class JemStoreItemOfferStep : public Component {
public:
    enum class Stage { Bought, Open, Locked };

    void Show(const SaleItem& sale, int32_t step, Stage stage, const Callback<>& buy);
    Task<> Stamp();  // plays when the step was bought
    Task<> Unlock(); // plays when the previous step was bought

private:
    void SetStage(Stage stage);
    void OnClick_Buy() { m_Buy(); }

    Ref<Label> IndexText, Price, PriceLater;
    List<Ref<SaleThing>> Things;
    Ref<CanvasGroup> Goods, Lock, Done;
    List<Ref<SceneObject>> OpenParts, ClosedParts; // shown if the step is on sale, or else
    Ref<Transform> LockIcon, Mask;
    Ref<SceneObject> Next; // leads to the next step
    Callback<> m_Buy;
    DESCRIBED(JemStoreItemOfferStep);
};
