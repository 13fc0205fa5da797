#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

// The menu of the title.
class TitleMenuPopup : public PopupBase {
public:
    ENUM(SelectedItem, int32_t, NONE = -1, NOTICE, HELP, SETTING, SAVE, INFOMATION, SUPPORTID, LOAD);

    // Gives what the title has to do after it has closed: SAVE and LOAD, which move the account, or NONE. A menu that
    // comes back after that makes no sound.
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
