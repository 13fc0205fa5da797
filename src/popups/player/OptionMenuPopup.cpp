#include "popups/player/OptionMenuPopup.h"

#include "analytics/MenuLogs.h"
#include "engine/objects/Transform.h"
#include "session/ServiceState.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionMenuPopup, BASE(PopupBase), OPERATION(OnClick_Close));

namespace {

using Item = OptionMenuPopup::SelectedItem;

constexpr struct Entry {
    Item Page;
    const char* Button;
    int32_t Log;
    bool NeedsServer = false;
} Entries[] = {
    {Item::PROFILE, "Profile", 1},           {Item::PRESENT, "Present", 10},
    {Item::NOTICE, "Notice", 2, true},       {Item::HELP, "Help", 3},
    {Item::SETTING, "Setting", 4},           {Item::SAVE, "Save", 5, true},
    {Item::FRIEND, "Friend", 6, true},       {Item::JEM_INFO, "JemDetail", 7},
    {Item::INFOMATION, "Infomation", 8},     {Item::SUPPORTID, "SupportID", 9},
    {Item::GO_TO_TITLE, "GoToTitle", 11},    {Item::DAILY_LOGIN_BONUS, "DailyLoginBonus", 13},
    {Item::CONFIRM_CODE, "ConfirmCode", 14},
};

} // namespace

Task<Item> OptionMenuPopup::Show(List<Item> pages, List<Item> news, bool isReturn) {
    const auto fill = [pages, news, isReturn](const Ref<OptionMenuPopup>& popup) {
        popup->mItem = Item::NONE;
        popup->SEType = isReturn ? PopupSounds::CloseOnly : PopupSounds::All;
        popup->Offer(pages, news);
    };
    const Ref<OptionMenuPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<OptionMenuPopup>(PopupManager::CloseType::Close, fill);
    co_return closed ? closed->mItem : Item::NONE;
}

void OptionMenuPopup::Offer(const List<Item>& pages, const List<Item>& news) {
    for (const Entry& entry : Entries) {
        const Ref<Transform> place = GetTransform()->Find(entry.Button);
        if (!place) continue;
        place->GetSceneObject()->SetActive(pages.Contains(entry.Page));
        place->Find("Notice")->GetSceneObject()->SetActive(news.Contains(entry.Page));
        place->GetComponent<TavroButton>()->OnClick.Set(this, [this, page = entry.Page] { Choose(page); });
    }
}

void OptionMenuPopup::Choose(Item page) {
    const Entry& entry = *std::ranges::find(Entries, page, &Entry::Page);
    ActionLog::Send_menu_enter({.enter = entry.Log});
    if (entry.NeedsServer && GetService().OfflineMode) return OfflineWarningPopup::ShowAbove();
    mItem = page;
    Close();
}
