#pragma once

#include "popups/items/RefillPopup.h"

class PowUpBonusBlock;

// Shows the hearts that stages cost, and sells more. Players whose winning streak has ended may be offered hearts
// together with a level of the power-up challenge.
class LoseHeartPopup : public RefillPopup {
public:
    // Hides the current dialog, which is shown again afterwards. Returns true if the player has bought hearts, or wants
    // to play with those that they have.
    static Task<bool> Show();

    void OnEnable() override;
    void OnUpdate() override;

private:
    const Kind& GetKind() const override;
    State GetState() const override;
    Shared<Product> FindProduct() const override;
    bool IsStillToBeHad() const override;
    void DropOffer() override;
    void Grant() override;
    int32_t Level() const; // the power-up level that is on offer, or 0
    Task<> Thank() override;

    void OnClick_Film();
    Task<> Watch(); // gives a heart for watching an advert

    Ref<PowUpBonusBlock> PowerUp;
    Ref<SceneObject> Film;
    bool m_HasFilm = false;
    int32_t m_Shown = 0; // the power-up level that is displayed
    DESCRIBED(LoseHeartPopup);
};
