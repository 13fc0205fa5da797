#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class SelectBuildingHorizontalScrollViewController;

// The player chooses the design of something that is about to be built, and sees each in its place. It pays nothing.
class SelectDesignPopup : public PopupBase {
public:
    // The number of the design; -1 when the player would rather not build, or there is nothing to choose.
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
    int32_t m_Choice = -1; // that the player has decided for
    DESCRIBED(SelectDesignPopup);
};
