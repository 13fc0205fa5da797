#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
class Toggle;
} // namespace engine
struct GDPRInfo;
struct GDPRSetting;

// The player decides what becomes of personal data, one category at a time.
class SetUpGDPRPopup : public PopupBase {
public:
    // Whether a new player has to decide something. Nobody has, at present.
    static bool NeedToShow() { return false; }
    // These ask for the categories that are named, or for what has changed since the player decided. True when the
    // player has agreed to something. The one of a menu asks for all, and shows what was decided.
    static Task<bool> Show(List<Text> agreeCategory = {}) { return Open(agreeCategory, false); }
    static Task<bool> ShowByMenu(List<Text> agreeCategory = {}) { return Open(agreeCategory, true); }

    // Categories with their present versions; none until the server has told its settings.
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
    List<Ref<Toggle>> m_Boxes; // of all rows; those after the last category are hidden
    bool m_IsOptionMenu = false, m_HasAgreed = false;
    DESCRIBED(SetUpGDPRPopup);
};
