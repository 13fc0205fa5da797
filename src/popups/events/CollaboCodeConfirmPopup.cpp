/*
 * Returns true from Show only if the player pressed the request button, since closing in another
 * way leaves m_IsConfirmed false. Both button handlers do nothing until m_IsReady is set.
 * InitPopup arranges for that with one callback, which is given either to the page with the notes
 * or to the opening of the popup.
 */
#include "popups/events/CollaboCodeConfirmPopup.h"

#include "design/events/EventCollaboCodeManifest.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/WebviewAreaRect.h"

COMPONENT(CollaboCodeConfirmPopup, BASE(PopupBase), FIELD(PlatformText), FIELD(Page), OPERATION(OnClick_Request),
          OPERATION(OnClick_Close));

Task<bool> CollaboCodeConfirmPopup::Show(Shared<EventCollaboCodeManifest> campaign) {
    const auto fill = [campaign](const Ref<CollaboCodeConfirmPopup>& popup) { popup->InitPopup(*campaign); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<CollaboCodeConfirmPopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsConfirmed;
}

void CollaboCodeConfirmPopup::InitPopup(EventCollaboCodeManifest& campaign) {
    m_IsReady = m_IsConfirmed = false;
    PlatformText->SetText(campaign.SelectPlatformFormatText());
    const auto group = campaign.CurrentCodeGroup();
    const Text notes = group ? group->LocalizeAttentionUrl() : "";
    Page->GetSceneObject()->SetActive(!notes.IsEmpty());
    const Callback<> ready{this, [this] { m_IsReady = true; }};
    // Without notes there is no page to report that it has loaded, so the opening event sets the
    // flag instead. Otherwise the buttons would stay without effect.
    if (notes.IsEmpty()) OnOpend.Append(this, [ready] { ready(); });
    else Page->Init(this, notes, {0, -90}, ready);
}

void CollaboCodeConfirmPopup::OnClick_Request() {
    if (!m_IsReady) return;
    m_IsConfirmed = true;
    Close();
}

void CollaboCodeConfirmPopup::OnClick_Close() {
    if (m_IsReady) Close();
}
