#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
} // namespace engine
class CommonPopup;

// Links to all current sales of jewels, below the dialog that says that the player has too few to continue. The panel
// is destroyed at the first tap. When the player comes back from the sale, either isShort or isEnough is called.
class PuzzleContinueToSale : public Component {
public:
    using Answer = Callback<Ref<CommonPopup>>;

    void Init(const Ref<CommonPopup>& dialog, int32_t price, const Answer& isShort, const Answer& isEnough);

private:
    struct Outcome { // survives the panel
        Ref<CommonPopup> Dialog;
        int32_t Price = 0;
        Answer Short, Enough;
        void Decide() const;
    };

    void OnClick_Sale();
    void OnClick_Offer();
    void OnClick_JemBox();
    void OnClick_Law();
    void Leave(Task<> flow);
    static Task<> ShowOffers(Outcome outcome, int32_t tab);
    static Task<> ShowJemBox(Outcome outcome);

    Ref<SceneObject> Sale, Offer, JemBox, Law;
    Ref<Label> Held; // the jewels in the jewel box, and how many it needs to be sold
    Outcome m_Outcome;
    DESCRIBED(PuzzleContinueToSale);
};
