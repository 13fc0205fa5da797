/*
 * Answers what a code campaign has to show: its localized texts, its time, whether its missions
 * are done and a code has been issued, and which list of codes applies. The manifest holds the
 * current choice of platform, region and country, while the save holds the choice that belongs to
 * an issued code. The save is found through the schedule, which is not among the described fields
 * and must be set separately. Without it there is no save and the campaign is not enabled.
 */
#include "design/events/EventCollaboCodeManifest.h"

#include "core/StringUtils.h"
#include "core/hooks/MissionHooks.h"
#include "core/hooks/TextHooks.h"
#include "design/ServerText.h"
#include "design/events/Schedule.h"
#include "save/UserData.h"
#include "save/events/EventCollaboCodeSave.h"
#include "save/events/EventSaves.h"

using Data::User::EventCollaboCodeSave;

DESCRIBE(EventCollaboCodeManifest::MissionInfo, FIELD(orderid), FIELD(stagetype), FIELD(kind), FIELD(values));
DESCRIBE(EventCollaboCodeManifest::Region, FIELD(projectId), FIELD(regionIdx), FIELD(isRefil));
DESCRIBE(EventCollaboCodeManifest::CodeGroup, FIELD(platformId), FIELD(region), FIELD(attentionUrl));
DESCRIBE(EventCollaboCodeManifest, FIELD(platform), FIELD(eventid), FIELD(projectid), FIELD(replenishment),
         FIELD(missions), FIELD(codeGroup), FIELD(image), FIELD(title), FIELD(missionmsg), FIELD(codemsg),
         FIELD(clearmsg), FIELD(selectedPlatformId), FIELD(selectedRegion), FIELD(selectedCountry));

namespace {

Text Wording(const Text& key) { return StringUtils::NullTest(TextHooks::GetWording(key)); }

// Numbers count from 1, so 0 or less gives an empty text without a look-up. PLATFORM with number 2
// uses the key CODEPUBLISH_PLATFORM_2.
Text NameOf(const char* kind, int32_t number) {
    return number < 1 ? "" : Wording(Format("CODEPUBLISH_{0}_{1}", kind, number));
}

} // namespace

Text EventCollaboCodeManifest::CodeGroup::LocalizeAttentionUrl() const { return ServerText::Localize(attentionUrl); }

Text EventCollaboCodeManifest::BannerURL() const { return ServerText::Localize(image); }
Text EventCollaboCodeManifest::Title() const { return ServerText::Localize(title); }
Text EventCollaboCodeManifest::MissionMsg() const { return ServerText::Localize(missionmsg); }
Text EventCollaboCodeManifest::CodeMsg() const { return ServerText::Localize(codemsg); }
Text EventCollaboCodeManifest::ClearMsg() const { return ServerText::Localize(clearmsg); }

bool EventCollaboCodeManifest::IsEnable() const { return schedule && schedule->IsInForce(); }

// A missing schedule is treated like one that is not in force, so it gives the notice too.
Text EventCollaboCodeManifest::GetRemainTime() const {
    return IsEnable() ? schedule->GetRemainTime() : TextHooks::GetWording("COMMON_OUTOFTERM");
}

// The period is given whether or not the schedule is in force.
Text EventCollaboCodeManifest::GetPriodString() const {
    return schedule ? StringUtils::GetPeriodTimeText(schedule->ValidAt, schedule->InvalidAt, true) : "";
}

Shared<EventCollaboCodeSave> EventCollaboCodeManifest::GetSave() const {
    if (!schedule) return nullptr;
    return Data::UserData::Instance()->mEventSaves->GetSave(schedule->ScheduleID).As<EventCollaboCodeSave>();
}

// The group id is eventid + 2000, so event 15 has its missions in group 2015.
bool EventCollaboCodeManifest::IsCleared() const { return MissionHooks::IsMissionGroupCleared(GetMissionGroupId()); }

// This goes by the flag for the watched code popup, and is false if there is no save.
bool EventCollaboCodeManifest::IsCodeIssued() const {
    const Shared<EventCollaboCodeSave> save = GetSave();
    return save && save->Has(EventCollaboCodeSave::FlagBit::WatchedCodePopup);
}

// The save is tested first because IsCodeIssued is also false without one. Otherwise a campaign
// without a save could ask for a notice.
bool EventCollaboCodeManifest::NeedNotice() const { return GetSave() && !IsCodeIssued() && IsCleared(); }

void EventCollaboCodeManifest::ResetSelect() { selectedPlatformId = selectedRegion = selectedCountry = 0; }

// Before a code is issued this changes nothing, so a choice in progress is kept. After the first
// line the save cannot be null, as IsCodeIssued has just found it.
void EventCollaboCodeManifest::RestoreSelect() {
    if (!IsCodeIssued()) return;
    const Shared<EventCollaboCodeSave> save = GetSave();
    selectedPlatformId = save->selectedPlatformId;
    selectedRegion = save->selectedRegion;
    selectedCountry = save->selectedCountry;
}

// Uses the selection as it stands and does not restore the saved one first.
Shared<EventCollaboCodeManifest::CodeGroup> EventCollaboCodeManifest::CurrentCodeGroup() const {
    if (selectedPlatformId <= 0) return nullptr;
    const auto* group = codeGroup.Find([&](const auto& entry) { return entry->platformId == selectedPlatformId; });
    return group ? *group : nullptr;
}

// The platform's group is found first, then the region within it. The country plays no part. If
// either is missing, the text is empty.
Text EventCollaboCodeManifest::GetProjectId(int32_t platformId, int32_t regionIdx) const {
    const auto* group = codeGroup.Find([&](const auto& entry) { return entry->platformId == platformId; });
    if (!group) return "";
    const auto* region = (*group)->region.Find([&](const auto& entry) { return entry->regionIdx == regionIdx; });
    return region ? (*region)->projectId : "";
}

// Without a choice, the manifest's own projectid applies and the selection stays untouched.
Text EventCollaboCodeManifest::GetCurrentProjectId() {
    if (!NeedPlatformSelection()) return projectid;
    RestoreSelect();
    return GetProjectId(selectedPlatformId, selectedRegion);
}

// Each part appears only if its number is at least 1. The line break belongs to the platform, so a
// region alone starts on the first line. With all three chosen, the platform is on one line, and
// the region and country are on the next with a slash between them.
Text EventCollaboCodeManifest::SelectPlatformFormatText() {
    RestoreSelect();
    Text text = "";
    if (selectedPlatformId >= 1) text = Wording("OPTIONMENU_PLATFORM") + PlatformName() + "\n";
    if (selectedRegion >= 1) text = text + Wording("OPTIONMENU_REGION") + RegionName();
    if (selectedCountry >= 1) text = text + " / " + CountryName();
    return text;
}

Text EventCollaboCodeManifest::PlatformName() const { return NameOf("PLATFORM", selectedPlatformId); }
Text EventCollaboCodeManifest::RegionName() const { return NameOf("REGION", selectedRegion); }
Text EventCollaboCodeManifest::CountryName() const { return NameOf("COUNTRY", selectedCountry); }
