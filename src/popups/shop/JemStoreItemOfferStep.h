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

// A shelf with one step of an offer: what has been bought left a stamp there, and what comes later is locked.
class JemStoreItemOfferStep : public Component {
public:
    enum class Stage { Bought, Open, Locked };

    void Show(const SaleItem& sale, int32_t step, Stage stage, const Callback<>& buy);
    Task<> Stamp();  // it was bought
    Task<> Unlock(); // the one before was

private:
    void SetStage(Stage stage);
    void OnClick_Buy() { m_Buy(); }

    Ref<Label> IndexText, Price, PriceLater;
    List<Ref<SaleThing>> Things;
    Ref<CanvasGroup> Goods, Lock, Done;
    List<Ref<SceneObject>> OpenParts, ClosedParts; // of the step that can be bought, and of all others
    Ref<Transform> LockIcon, Mask;
    Ref<SceneObject> Next; // the way to the step that follows
    Callback<> m_Buy;
    DESCRIBED(JemStoreItemOfferStep);
};
