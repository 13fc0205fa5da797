#pragma once

#include "popups/items/RefillPopup.h"

class PowUpBonusBlock;

// The hearts with which stages are played. Who has lost a row of wins may get some with a level to begin the next one.
class LoseHeartPopup : public RefillPopup {
public:
    // In place of the present dialog, which comes back afterwards. True when the player has bought hearts, or wants to
    // play with those that there are.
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
    int32_t Level() const; // that is offered, 0 for none
    Task<> Thank() override;

    void OnClick_Film();
    Task<> Watch(); // an advert, for a heart

    Ref<PowUpBonusBlock> PowerUp;
    Ref<SceneObject> Film;
    bool m_HasFilm = false;
    int32_t m_Shown = 0; // level
    DESCRIBED(LoseHeartPopup);
};
