#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// The dialog behind the title's "Options" button.
class TitleMenuPopup : public PopupBase {
public:
    ENUM(SelectedItem, int32_t, NONE = -1, NOTICE, HELP, SETTING, SAVE, INFOMATION, SUPPORTID, LOAD);

    // Returns what the title has to do after the menu has closed: SAVE or LOAD to move the save, or NONE. With
    // isReturn, the menu opens without a sound.
    static Task<SelectedItem> Show(bool isReturn);

private:
    void OnClick_Notice();
    void OnClick_Help();
    void OnClick_Setting();
    void OnClick_Info();
    void OnClick_SupportId();
    void OnClick_Save() { Choose(SelectedItem::SAVE, 5); }
    void OnClick_Migrate() { Choose(SelectedItem::LOAD, 12); }
    void Choose(SelectedItem item, int32_t log);

    SelectedItem m_Item = SelectedItem::NONE;
    DESCRIBED(TitleMenuPopup);
};
