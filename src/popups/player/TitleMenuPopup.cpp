/*
 * Logs which menu entry was pressed and then acts on it in one of two ways. Notices, help,
 * settings, terms and the support id open from here and leave m_Item at NONE. Saving and loading
 * are left to the title: Choose notes the item and closes the menu, and Show returns the item to
 * its caller.
 */
#include "popups/player/TitleMenuPopup.h"

#include "analytics/MenuLogs.h"
#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "popups/events/NoticePopup.h"
#include "popups/player/OptionSettingPopup.h"
#include "popups/player/OptionTermsPopup.h"
#include "popups/player/SupportIDPopup.h"
#include "session/ServiceState.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(TitleMenuPopup, BASE(PopupBase), OPERATION(OnClick_Notice), OPERATION(OnClick_Help),
          OPERATION(OnClick_Setting), OPERATION(OnClick_Info), OPERATION(OnClick_SupportId), OPERATION(OnClick_Save),
          OPERATION(OnClick_Migrate));

namespace {

using CloseType = PopupManager::CloseType;

// The numbers are those of the analytics, not of SelectedItem: help is logged as 3, while HELP is
// 1.
void LogEntry(int32_t entry) { ActionLog::Send_menu_enter({.enter = entry}); }

} // namespace

Task<TitleMenuPopup::SelectedItem> TitleMenuPopup::Show(bool isReturn) {
    const auto fill = [isReturn](const Ref<TitleMenuPopup>& popup) {
        // Clears the choice of an earlier showing, which a reused dialog would otherwise return
        // again.
        popup->m_Item = SelectedItem::NONE;
        popup->SEType = isReturn ? PopupSounds::CloseOnly : PopupSounds::All;
    };
    const Ref<TitleMenuPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<TitleMenuPopup>(CloseType::Close, fill);
    co_return closed ? closed->m_Item : SelectedItem::NONE;
}

void TitleMenuPopup::OnClick_Notice() {
    LogEntry(2);
    // The press is logged in both cases, but offline the player gets a warning instead of the
    // notices.
    if (GetService().OfflineMode) {
        OfflineWarningPopup::ShowAbove();
    } else {
        StartTask(this, NoticePopup::Show());
    }
}

void TitleMenuPopup::OnClick_Help() {
    LogEntry(3);
    WebViewDialog::Show(Define::Common::HelpURL(IsReview(), 0), LocalizeManager::GetWording("COMMON_HELP"));
}

void TitleMenuPopup::OnClick_Setting() {
    LogEntry(4);
    StartTask(this, OptionSettingPopup::Show(true));
}

void TitleMenuPopup::OnClick_Info() {
    LogEntry(8);
    StartTask(this, OptionTermsPopup::Show(CloseType::Hide));
}

void TitleMenuPopup::OnClick_SupportId() {
    LogEntry(9);
    StartTask(this, SupportIDPopup::Show(CloseType::Hide));
}

void TitleMenuPopup::Choose(SelectedItem item, int32_t log) {
    LogEntry(log);
    // Has to be set before Close, since Show reads it as soon as the dialog has closed.
    m_Item = item;
    Close();
}
