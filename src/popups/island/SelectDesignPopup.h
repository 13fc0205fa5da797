#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class SelectBuildingHorizontalScrollViewController;

// Lets the player choose the design of something that is about to be built, with a preview in its place. It only
// returns the choice, and takes no payment.
class SelectDesignPopup : public PopupBase {
public:
    // Returns the choiceid of the design, or -1 if the player cancels or there is nothing to choose.
    static Task<int32_t> Show(int32_t sectionId, int32_t selectIndex);

    using PopupBase::Close;
    void Close(bool muteSe) override;

private:
    void InitPopup(int32_t sectionId, int32_t selectIndex);
    void OnClick_Selected(int32_t choiceId);
    void OnClick_Decide();
    Task<> TellShortage();

    Ref<SelectBuildingHorizontalScrollViewController> Designs;
    int32_t m_Section = 0, m_Place = 0;
    int32_t m_Choice = -1; // the confirmed design, or -1
    DESCRIBED(SelectDesignPopup);
};
