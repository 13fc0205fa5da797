#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupManager.h"

namespace engine {
class Label;
class ScrollView;
} // namespace engine
class CollaboCodeListUnit;
struct EventCollaboCodeManifest;

// Lists the campaigns that give codes for partners' products. Where the code depends on it, the player then chooses a
// platform, a region and a country.
//     if (const auto campaign = co_await CollaboCodeListPopup::Show()) co_await CollaboCodePopup::Show(campaign);
class CollaboCodeListPopup : public PopupBase {
public:
    using Campaign = Shared<EventCollaboCodeManifest>;

    // Returns null if the player cancels.
    static Task<Campaign> Show();
    // Asks only for the choices of this campaign, or returns it at once if it has none. Shows the list if the campaign
    // isn't running.
    static Task<Campaign> Show(Text scheduleId);

private:
    enum class Step { Campaigns, Platform, Region, Country, Confirm };
    using ChoiceOf = int32_t EventCollaboCodeManifest::*;

    void InitPopup(const Campaign& campaign);
    void ShowStep(Step step);
    void ShowCampaigns();
    void ShowPlatforms();
    void ShowRegions();
    void ShowCountries();
    Task<> Confirm();

    void AddRow(const Text& name, bool isNew, const Callback<>& tapped);
    void AddChoice(const char* kind, int32_t id, ChoiceOf choice, Step next);
    void Pick(const Campaign& campaign);
    void End(const Campaign& answer);
    void OnClick_Close() { End(nullptr); }

    Ref<Label> Title;
    Ref<SceneObject> TextEmpty, PlatformHint;
    Ref<ScrollView> Scroll;
    Ref<Transform> Contents;
    Ref<CollaboCodeListUnit> Unit; // the template of the rows
    List<Ref<CollaboCodeListUnit>> m_Rows;

    Campaign masterManifest; // the campaign that the player is choosing for
    Campaign m_Answer;
    bool m_HasEnded = false;
    DESCRIBED(CollaboCodeListPopup);
};
