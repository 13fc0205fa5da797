/*
 * Asks for consent to each category of personal data and stores the choices with the version of
 * the terms they apply to. CheckGDPRAccept picks the categories, InitPopup gives each one a row
 * with a toggle, and both the button and the back key end in Leave, which saves and logs. In the
 * option menu the rows start with the stored choices, and the back key changes nothing. Elsewhere
 * they start unchecked, and the back key stores a refusal for each category shown.
 */
#include "popups/player/SetUpGDPRPopup.h"

#include "analytics/MenuLogs.h"
#include "app/title/FirstSteps.h"
#include "assets/LocalizeManager.h"
#include "core/define/ActionLog.h"
#include "core/define/Common.h"
#include "core/define/OtherFlag.h"
#include "design/DesignTables.h"
#include "design/events/SettingManifest.h"
#include "design/player/GDPRSetting.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/WebViewDialog.h"

COMPONENT(SetUpGDPRPopup, BASE(PopupBase), FIELD(Agree), FIELD(AgreeText), OPERATION(OnClick_ShowDetail),
          OPERATION(OnClick_Agree));

namespace {

using CloseType = PopupManager::CloseType;

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

Text TitleOf(const Text& category) {
    if (category == Define::Common::GDPR_CATEGORY_AD) return LocalizeManager::GetWording("OPTIONTERMS_CONFIRM_AD");
    if (category == Define::Common::GDPR_CATEGORY_SAVE) return LocalizeManager::GetWording("OPTIONTERMS_CONFIRM_SAVE");
    return "";
}

} // namespace

Shared<GDPRSetting> SetUpGDPRPopup::GetGDPRSetting() {
    const auto setting = New<GDPRSetting>();
    const Shared<SettingManifest> settings = GetTables().mSettingManifest;
    // Without the manifest there are no current versions. Emptying the list means that nothing is
    // asked, and keeps the loop from using the absent manifest.
    if (!settings) setting->mList.Clear();
    for (const Shared<GDPRInfo>& info : setting->mList) {
        if (info->mCategory == Define::Common::GDPR_CATEGORY_AD) info->mVersion = settings->gdpr_ad_version;
        if (info->mCategory == Define::Common::GDPR_CATEGORY_SAVE) info->mVersion = settings->gdpr_save_version;
    }
    return setting;
}

// showAll takes precedence over agreeCategory. A given list asks for those of its categories that
// the player hasn't agreed to, so an empty one asks for nothing. Only an absent list leads to the
// version check: a choice stored for version 2 is asked again at version 3, while one stored for
// version 3 is not, even if it was a refusal.
List<Shared<GDPRInfo>> SetUpGDPRPopup::CheckGDPRAccept(const GDPRSetting& setting, const List<Text>& agreeCategory,
                                                       bool showAll) {
    const auto isAsked = [&](const GDPRInfo& info) {
        if (info.mCategory.IsEmpty()) return false;
        if (showAll) return true;
        if (!agreeCategory.IsAbsent())
            return agreeCategory.Contains(info.mCategory) && !ThePlayer().IsGDPRAgree(info.mCategory);
        const auto* stored = ThePlayer().mGDPRAgreeDict.Find(info.mCategory);
        return !stored || stored->mVersion < info.mVersion;
    };
    List<Shared<GDPRInfo>> asked = List<Shared<GDPRInfo>>::Empty();
    for (const Shared<GDPRInfo>& info : setting.mList)
        if (isAsked(*info)) asked.Add(info);
    return asked;
}

Task<bool> SetUpGDPRPopup::Open(List<Text> agreeCategory, bool isOptionMenu) {
    const auto fill = [=](const Ref<SetUpGDPRPopup>& popup) { popup->InitPopup(agreeCategory, isOptionMenu); };
    const CloseType closeType = isOptionMenu ? CloseType::Back : CloseType::Close;
    const Ref<SetUpGDPRPopup> closed = co_await PopupManager::Instance()->ShowAndWait<SetUpGDPRPopup>(closeType, fill);
    // m_HasAgreed says that the button was used, not what was checked. From the menu it can be
    // true with all toggles off.
    co_return closed && closed->m_HasAgreed;
}

void SetUpGDPRPopup::InitPopup(const List<Text>& agreeCategory, bool isOptionMenu) {
    m_IsOptionMenu = isOptionMenu;
    m_HasAgreed = false;
    m_Infos = CheckGDPRAccept(*GetGDPRSetting(), agreeCategory, isOptionMenu);
    // Row i belongs to m_Infos[i]. UpdateAgree and SaveGDPRAgreeInfo read a toggle for every info,
    // so the scene needs at least as many toggles as there are infos.
    m_Boxes = GetSceneObject()->GetComponents<Toggle>(Search::Below, true);
    for (int i = 0; i < m_Boxes.Count(); ++i) {
        m_Boxes[i]->GetSceneObject()->SetActive(i < m_Infos.Count());
        if (i < m_Infos.Count()) FillRow(m_Boxes[i], m_Infos[i]);
    }
    AgreeText->SetText(LocalizeManager::GetWording(isOptionMenu ? "COMMON_DECISION" : "OPTIONTERMS_PRIVACYOPTION_BTN"));
    // The rows were checked quietly, so the button has to be updated once here.
    UpdateAgree();
}

void SetUpGDPRPopup::FillRow(const Ref<Toggle>& box, const Shared<GDPRInfo>& info) {
    box->GetSceneObject()->GetComponent<Label>(Search::Below)->SetText(info->mLocalizedName());
    const auto* stored = ThePlayer().mGDPRAgreeDict.Find(info->mCategory);
    // Checked in advance only in the menu, and only for an agreement to the current version. Once
    // the terms have changed, the old agreement shows as unchecked.
    box->SetCheckedQuietly(m_IsOptionMenu && stored && stored->mVersion == info->mVersion && stored->mAgree);
    box->OnChanged.Set(this, [this] { UpdateAgree(); });
    box->GetSceneObject()->GetComponent<Button>(Search::Below)->OnClick.Set(this, [category = info->mCategory] {
        WebViewDialog::Show(Define::Common::RightsNotationURL(1), TitleOf(category));
    });
}

// Enables the button. New players can use it only after agreeing to something, and otherwise leave with the back key.
void SetUpGDPRPopup::UpdateAgree() {
    bool hasChecked = false;
    for (int i = 0; i < m_Infos.Count(); ++i) hasChecked |= m_Boxes[i]->IsChecked();
    Agree->SetInteractable(m_IsOptionMenu || hasChecked);
}

void SetUpGDPRPopup::OnClick_ShowDetail() {
    WebViewDialog::Show(GetGDPRSetting()->mSummaryURL, LocalizeManager::GetWording("OPTIONTERMS_CONFIRM_TITLE"));
}

void SetUpGDPRPopup::OnClick_Agree() {
    // Must be set before Leave, which reads it for the log and for saving.
    m_HasAgreed = true;
    Leave();
}

void SetUpGDPRPopup::PushBackKey() { Leave(); }

void SetUpGDPRPopup::Leave() {
    Data::User::Player& player = ThePlayer();
    int32_t log = 1; // 0: the first time; 1: from the menu; 2: later
    if (!m_IsOptionMenu) {
        using Define::ActionLog::STEP;
        const bool isFirst = NoteFirstStep(Define::OtherFlag::Id::FirstGDPRCheck,
                                           m_HasAgreed ? STEP::SYSTEM_GDPR_OK : STEP::SYSTEM_GDPR_CANCEL);
        log = isFirst ? 0 : 2;
    }
    // Leaving the menu with the back key skips this block, so the stored choices stay as they were
    // and nothing is logged.
    if (!m_IsOptionMenu || m_HasAgreed) {
        // Saving comes first, so that the log below reads the new choice about ads.
        SaveGDPRAgreeInfo();
        const bool allowsAds = player.IsGDPRAgree(Define::Common::GDPR_CATEGORY_AD);
        ActionLog::Send_privacy_option({.type = log, .ad_option = allowsAds});
    }
    Close();
}

void SetUpGDPRPopup::SaveGDPRAgreeInfo() {
    for (int i = 0; i < m_Infos.Count(); ++i) {
        const GDPRInfo& info = *m_Infos[i];
        // A refusal is stored with its version too. Refusing version 3 stores 3 and false, so the
        // version check in CheckGDPRAccept stays quiet until a higher version comes. Without
        // m_HasAgreed, a checked toggle also counts as a refusal.
        ThePlayer().mGDPRAgreeDict.Put(info.mCategory,
                                       {info.mCategory, info.mVersion, m_HasAgreed && m_Boxes[i]->IsChecked()});
    }
    Data::UserData::Instance()->SavePlayerData();
}
