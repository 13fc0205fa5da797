#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
} // namespace engine
class CommonPopup;

// Buttons to whatever sells jewels now, below the dialog that tells that there are too few for going on. The panel goes
// with the first tap. Once the player is back, one of the two calls says how it stands.
class PuzzleContinueToSale : public Component {
public:
    using Answer = Callback<Ref<CommonPopup>>;

    void Init(const Ref<CommonPopup>& dialog, int32_t price, const Answer& isShort, const Answer& isEnough);

private:
    struct Outcome { // outlives the panel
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
    Ref<Label> Held; // in the box, of what opens it
    Outcome m_Outcome;
    DESCRIBED(PuzzleContinueToSale);
};
