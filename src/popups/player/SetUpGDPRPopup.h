#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
class Toggle;
} // namespace engine
struct GDPRInfo;
struct GDPRSetting;

// Asks for consent to the use of personal data, by category.
class SetUpGDPRPopup : public PopupBase {
public:
    // Returns true if a new player has to decide anything. At present there is nothing.
    static bool NeedToShow() { return false; }
    // Asks for those of these categories that the player hasn't agreed to or, without a list, for those whose terms
    // have changed since the player decided. Returns true if the player has agreed to any.
    static Task<bool> Show(List<Text> agreeCategory = {}) { return Open(agreeCategory, false); }
    // Asks for all categories, and shows the present choices. Returns true if the player has confirmed them.
    static Task<bool> ShowByMenu(List<Text> agreeCategory = {}) { return Open(agreeCategory, true); }

    // Returns the categories with their current versions. The list is empty until the server's settings are loaded.
    static Shared<GDPRSetting> GetGDPRSetting();
    static List<Shared<GDPRInfo>> CheckGDPRAccept(const GDPRSetting& setting, const List<Text>& agreeCategory,
                                                  bool showAll);

    void PushBackKey() override;

private:
    static Task<bool> Open(List<Text> agreeCategory, bool isOptionMenu);
    void InitPopup(const List<Text>& agreeCategory, bool isOptionMenu);
    void FillRow(const Ref<Toggle>& box, const Shared<GDPRInfo>& info);
    void UpdateAgree();
    void SaveGDPRAgreeInfo();
    void Leave();

    void OnClick_ShowDetail();
    void OnClick_Agree();

    Ref<Button> Agree;
    Ref<Label> AgreeText;

    List<Shared<GDPRInfo>> m_Infos;
    List<Ref<Toggle>> m_Boxes; // one for each row of the template; rows without a category are hidden
    bool m_IsOptionMenu = false, m_HasAgreed = false;
    DESCRIBED(SetUpGDPRPopup);
};
