#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class TavroButton;

// Asks whether the player likes the game, and then for a review. Players who don't go to write one are asked again some
// stages later.
class ReviewOfferPopup : public PopupBase {
public:
    static Task<> Show();
    void PushBackKey() override;

private:
    // Thanks is for players who don't like the game.
    ENUM(Step, int32_t, IsItFun, Review, Thanks);

    void InitPopup();
    void ShowStep(Step step);
    void End(int32_t result, int32_t reviewResult);
    void Reschedule();

    void OnClick_Fun() { ShowStep(Step::Review); }
    void OnClick_NotFun() { ShowStep(Step::Thanks); }
    void OnClick_GoToReview();
    void OnClick_NoReview();
    void OnClick_Finish();

    Ref<TavroButton> Fun, NotFun, GoToReview, NoReview, Finish;
    Ref<Label> Message;
    Step m_Step = Step::IsItFun;
    bool m_HasEnded = false;
    DESCRIBED(ReviewOfferPopup);
};
