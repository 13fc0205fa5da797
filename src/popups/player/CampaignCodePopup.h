#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Button;
class Label;
class TextField;
} // namespace engine
namespace tavro_App_API {
struct ErrorResponse;
struct PromotionCodeUseResponse;
} // namespace tavro_App_API

// Lets the player enter a code for presents. The caller is told whether a code was redeemed.
class CampaignCodePopup : public PopupBase {
public:
    // codeOfLink is the code in the link that opened the dialog, or absent without a link.
    static Task<bool> Show(PopupManager::CloseType closeType, Text codeOfLink = {});

private:
    void InitPopup(const Callback<bool>& closed, const Text& codeOfLink);
    void CheckCode(const Text& code);
    void OnClick_Redeem();
    void Accept(const Shared<tavro_App_API::PromotionCodeUseResponse>& answer);
    void Refuse(const Shared<tavro_App_API::ErrorResponse>& error);
    Task<> TakePresents();
    void ShowError(int32_t code);
    void OnClick_Close();
    void End(bool isRedeemed);

    Ref<TextField> Code;
    Ref<Label> ErrorText;
    Ref<Button> RedeemButton;
    bool m_IsBusy = false, m_IsFromLink = false;
    Callback<bool> m_Closed;
    DESCRIBED(CampaignCodePopup);
};
