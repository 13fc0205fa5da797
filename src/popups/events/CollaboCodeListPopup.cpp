/*
 * Leads the player from a campaign to the choices that its code needs, and returns the campaign
 * once they are confirmed. ShowStep is the hub: it removes the old rows, sets the title and runs
 * the fill method of the step, whose rows call Pick or the next ShowStep when tapped. The choices
 * are written straight into the shared campaign object, where the confirmation popup and the
 * caller find them. A step with nothing to ask moves on by itself. End stores the answer and
 * closes the popup.
 */
#include "popups/events/CollaboCodeListPopup.h"

#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/events/EventCollaboCodeManifest.h"
#include "design/player/CodePublishData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "events/ScheduleManager.h"
#include "popups/events/CollaboCodeConfirmPopup.h"
#include "popups/events/CollaboCodeListUnit.h"
#include "popups/events/CollaboCodePopup.h"

COMPONENT(CollaboCodeListPopup, BASE(PopupBase), FIELD(Title), FIELD(TextEmpty), FIELD(PlatformHint), FIELD(Scroll),
          FIELD(Contents), FIELD(Unit), OPERATION(OnClick_Close));

using Campaign = CollaboCodeListPopup::Campaign;

namespace {

// There is something to choose only after the campaign is cleared and before its code is issued.
// Outside that time the campaign is returned without questions.
bool HasChoices(const EventCollaboCodeManifest& campaign) {
    return campaign.NeedPlatformSelection() && !campaign.IsCodeIssued() && campaign.IsCleared();
}

// Without the design table the list is empty, so the callers only have to look at the count.
List<Shared<CodePublishData::CountryInfo>> CountriesOf(int32_t region) {
    const Shared<CodePublishData> places = GetTables().CodePublishData;
    return places ? places->GetRegionCountry(region) : List<Shared<CodePublishData::CountryInfo>>::Empty();
}

} // namespace

Task<Campaign> CollaboCodeListPopup::Show() { return Show(""); }

Task<Campaign> CollaboCodeListPopup::Show(Text scheduleId) {
    const Campaign campaign = CollaboCodePopup::FindCurrent(scheduleId);
    if (campaign && !HasChoices(*campaign)) co_return campaign;
    const auto fill = [campaign](const Ref<CollaboCodeListPopup>& popup) { popup->InitPopup(campaign); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<CollaboCodeListPopup>(PopupManager::CloseType::Close, fill);
    co_return closed ? closed->m_Answer : nullptr;
}

void CollaboCodeListPopup::InitPopup(const Campaign& campaign) {
    // Both are reset before Pick, which may call End at once. If m_HasEnded were still set, End
    // would do nothing.
    m_Answer = nullptr;
    m_HasEnded = false;
    if (campaign) Pick(campaign);
    else ShowStep(Step::Campaigns);
}

void CollaboCodeListPopup::ShowStep(Step step) {
    // The entries follow the order of Step, which is their index. Confirm has no fill method
    // because it waits for another popup, and so runs as a task.
    static constexpr struct {
        const char* Title;
        void (CollaboCodeListPopup::*Fill)();
    } Steps[] = {
        {"OPTIONMENU_CODECHECK", &CollaboCodeListPopup::ShowCampaigns},
        {"OPTIONMENU_PLATFORM_CHOICE", &CollaboCodeListPopup::ShowPlatforms},
        {"OPTIONMENU_REGION_CHOICE", &CollaboCodeListPopup::ShowRegions},
        {"OPTIONMENU_REGION_COUNTRY", &CollaboCodeListPopup::ShowCountries},
        {"OPTIONMENU_PUBLISH_CONFIRM", nullptr},
    };
    // The list is emptied along with the rows, because ShowCampaigns decides by m_Rows whether to
    // show the notice for an empty list.
    for (const Ref<CollaboCodeListUnit>& row : std::exchange(m_Rows, {}))
        if (row) Destroy(row->GetSceneObject());
    TextEmpty->SetActive(false);
    PlatformHint->SetActive(step == Step::Platform);
    const auto& row = Steps[static_cast<int>(step)];
    Title->SetText(LocalizeManager::GetWording(row.Title));
    // A fill method may call ShowStep again if it has nothing to ask. The inner call then sets the
    // title and rows of the later step, and this one only resets the scroll position. Setting the
    // title after this line would overwrite the later step's.
    if (row.Fill) (this->*row.Fill)();
    else StartTask(this, Confirm());
    Scroll->SetVerticalPosition(1);
}

void CollaboCodeListPopup::AddRow(const Text& name, bool isNew, const Callback<>& tapped) {
    m_Rows.Add(Instantiate(Unit, Contents));
    m_Rows.Last()->GetSceneObject()->SetActive(true);
    m_Rows.Last()->Setup(name, isNew, tapped);
}

void CollaboCodeListPopup::ShowCampaigns() {
    // The lambda copies the shared pointer rather than the loop's reference, so a later tap still
    // finds its campaign.
    for (const Campaign& campaign : ScheduleManager::Instance()->mCurrent_CollaboCodeManifest)
        if (campaign->IsEnable())
            AddRow(campaign->Title(), campaign->NeedNotice(), {this, [this, campaign] { Pick(campaign); }});
    TextEmpty->SetActive(m_Rows.IsEmpty());
}

// The member pointer tells which choice a tap fills in, so platforms, regions and countries share
// this code. For kind PLATFORM and id 2, the wording key is CODEPUBLISH_PLATFORM_2, and a tap sets
// selectedPlatformId to 2. An id of zero or less writes nothing, but still leads to the next step.
void CollaboCodeListPopup::AddChoice(const char* kind, int32_t id, ChoiceOf choice, Step next) {
    const auto choose = [=, this] {
        if (id > 0) (*masterManifest).*choice = id;
        ShowStep(next);
    };
    AddRow(LocalizeManager::GetWording(Format("CODEPUBLISH_{0}_{1}", kind, id)), false, {this, choose});
}

void CollaboCodeListPopup::ShowPlatforms() {
    // This step is also where the player lands after declining the confirmation, so the choices of
    // the earlier round are reset first.
    masterManifest->ResetSelect();
    for (const auto& group : masterManifest->codeGroup)
        AddChoice("PLATFORM", group->platformId, &EventCollaboCodeManifest::selectedPlatformId, Step::Region);
}

// If there is a single region, selects it without asking, since the code depends on it.
void CollaboCodeListPopup::ShowRegions() {
    const auto group = masterManifest->CurrentCodeGroup();
    // Without a code group there are no regions to offer, so the player is sent back to the
    // platforms.
    if (!group) return ShowStep(Step::Platform);
    if (group->region.Count() > 1) {
        for (const auto& region : group->region)
            AddChoice("REGION", region->regionIdx, &EventCollaboCodeManifest::selectedRegion, Step::Country);
        return;
    }
    if (!group->region.IsEmpty()) masterManifest->selectedRegion = group->region[0]->regionIdx;
    const auto countries = CountriesOf(masterManifest->selectedRegion);
    if (countries.Count() == 1) masterManifest->selectedCountry = countries[0]->CountryId;
    ShowStep(Step::Confirm);
}

void CollaboCodeListPopup::ShowCountries() {
    const auto countries = CountriesOf(masterManifest->selectedRegion);
    // A single country is taken without asking. If there are none, selectedCountry stays as it
    // was, and the player goes on to the confirmation as well.
    if (countries.Count() > 1) {
        for (const auto& country : countries)
            AddChoice("COUNTRY", country->CountryId, &EventCollaboCodeManifest::selectedCountry, Step::Confirm);
        return;
    }
    if (!countries.IsEmpty()) masterManifest->selectedCountry = countries[0]->CountryId;
    ShowStep(Step::Confirm);
}

Task<> CollaboCodeListPopup::Confirm() {
    // This popup stays open while the confirmation is shown, so declining can simply start again
    // from the platforms.
    if (co_await CollaboCodeConfirmPopup::Show(masterManifest)) End(masterManifest);
    else ShowStep(Step::Platform);
}

void CollaboCodeListPopup::Pick(const Campaign& campaign) {
    masterManifest = campaign;
    HasChoices(*campaign) ? ShowStep(Step::Platform) : End(campaign);
}

void CollaboCodeListPopup::End(const Campaign& answer) {
    // The first answer wins. Without this, a tap on the close button after a choice would replace
    // the campaign with null.
    if (std::exchange(m_HasEnded, true)) return;
    m_Answer = answer;
    Close();
}
