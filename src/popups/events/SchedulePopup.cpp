/*
 * Lists events that start soon, grouped by kind and sorted by their start. FindEvents filters the
 * answer that ScheduleManager holds, and both HasEvents and InitPopup use it, so the button on the
 * news board and this dialog follow the same rules. The answer must have arrived before, as
 * nothing here requests it; until then there are no events. InitPopup then copies the templates
 * for headings, events and gaps into Contents.
 */
#include "popups/events/SchedulePopup.h"

#include "assets/LocalizeManager.h"
#include "assets/ScheduleHelper.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "core/define/Common.h"
#include "core/define/Schedule.h"
#include "design/events/EventManifest.h"
#include "design/events/ReadManifest.h"
#include "design/events/Schedule.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "events/ScheduleManager.h"
#include "popups/events/ScheduleUnit.h"
#include "server/records/GoodsRecords.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(SchedulePopup, BASE(PopupBase), FIELD(Contents), FIELD(Category), FIELD(Space), FIELD(Unit));

namespace {

using Define::Schedule::EVENTTYPE;
using tavro_App_API::Schedule;

// The values are indices into Kinds, so both must keep the same order.
enum Kind { Main, Mini, Campaign };

constexpr struct {
    const char* Title;
    Color Bar;
} Kinds[] = {
    {"OPTIONMENU_INFORMATION_SCHEDULE_SUBTITLE1", {73 / 255.0f, 122 / 255.0f, 95 / 255.0f}},
    {"OPTIONMENU_INFORMATION_SCHEDULE_SUBTITLE2", {123 / 255.0f, 169 / 255.0f, 199 / 255.0f}},
    {"OPTIONMENU_INFORMATION_SCHEDULE_SUBTITLE3", {231 / 255.0f, 175 / 255.0f, 63 / 255.0f}},
};

// All other events aren't announced.
constexpr struct EventKind {
    // Each type is listed once, so a schedule yields at most one entry.
    EVENTTYPE Type;
    Kind In;
    const char* Title; // for events without a title of their own
} Events[] = {
    {EVENTTYPE::SEASONPASS_ES, Kind::Main, "SEASONPASS_SCHEDULETITLE"},
    {EVENTTYPE::BINGO, Kind::Main, "BINGO_SCHEDULETITLE"},
    {EVENTTYPE::COOPMONSTERBATTLE_ES, Kind::Main, "COOPMONSTERBATTLE_TITLE"},
    {EVENTTYPE::SEARCHEVENT, Kind::Main, "SEARCHEVENT_SCHEDULETITLE"},
    {EVENTTYPE::BEGINNEREVENT, Kind::Main, "BEGINNEREVENT_SCHEDULETITLE"},
    {EVENTTYPE::FASHIONFORTUNE, Kind::Main, "FASHIONFORTUNE_SCHEDULETITLE"},
    {EVENTTYPE::SEASONPASS_NS, Kind::Main, "SEASONPASS_SCHEDULETITLE"},
    {EVENTTYPE::COOPMONSTERBATTLE_NS, Kind::Main, "COOPMONSTERBATTLE_TITLE"},
    {EVENTTYPE::EMERGENCYQUEST, Kind::Main, "EMERGENCYQUEST_TITLE"},
    {EVENTTYPE::SP_RANKING, Kind::Mini, "SPRANKING_TITLE"},
    {EVENTTYPE::GRUNBEL_RACE, Kind::Mini, "SPRANKING_GRUNBELRACE_TITLE"},
    {EVENTTYPE::EATING_CONTEST, Kind::Mini, "EATINGCONTEST_TITLE"},
    {EVENTTYPE::LOGTRIAL, Kind::Mini, "LOGTRIAL_TITLE"},
    {EVENTTYPE::PUZZLECAMPAIGN, Kind::Campaign, "PUZZLECAMPAIGN_SCHEDULETITLE"},
};

// An event that passed the filter, with its title ready to show and its times in Unix seconds.
struct Announced {
    Kind In;
    Text Title;
    int64_t Start, End;
};

// Returns the event's own title, with the second one on a new line if there is one, or else the
// usual title of its type.
Text TitleOf(const EventManifest& event, const char* usual) {
    const Text title = LocalizeManager::GetWording(event.schedule_title1);
    // Events for a newer version of the game may have titles that this one doesn't know.
    if (event.release_version > Define::Common::Ver || title.IsEmpty()) return LocalizeManager::GetWording(usual);
    const Text second = LocalizeManager::GetWording(event.schedule_title2);
    return second.IsEmpty() ? title : title + "\n" + second;
}

List<Announced> FindEvents() {
    constexpr int64_t Day = 86400;
    List<Announced> found;
    const auto& answer = ScheduleManager::Instance()->mSchedulesAnnounceResponse;
    if (!answer) return found;
    const int64_t now = DateTimeUtil::NowSeconds();
    for (const Schedule& schedule : answer->Schedules) {
        // Events that have already started are left out, as the list looks ahead.
        if (now >= schedule.ValidAt ||
            ScheduleHelper::GetTypeFromScheduleCategory(schedule.ScheduleCategory) != Define::Schedule::CATEGORY::EVENT)
            continue;
        const EVENTTYPE type = ScheduleHelper::GetEventTypeFromScheduleType(schedule.ScheduleType);
        for (const EventKind& kind : Events) {
            if (kind.Type != type) continue;
            const Shared<EventManifest> event = ReadManifest<EventManifest>(schedule);
            // An event appears schedule_days before its start. With 7 days, the limit is 604800
            // seconds: one that starts in 6 days is listed, one that starts in 8 is not. With 0
            // days or without a readable manifest, it isn't announced.
            if (event && event->schedule_days > 0 && schedule.ValidAt - now <= event->schedule_days * Day)
                found.Add({kind.In, TitleOf(*event, kind.Title), schedule.ValidAt, schedule.InvalidAt});
        }
    }
    // InitPopup walks through this list once per kind, so the order by start also holds within
    // each group.
    found.Sort([](const Announced& a, const Announced& b) { return a.Start < b.Start; });
    return found;
}

} // namespace

// Does the whole search, including the reading of manifests, so it is better called on an occasion
// than on each update.
bool SchedulePopup::HasEvents() { return !FindEvents().IsEmpty(); }

void SchedulePopup::Show() {
    const auto fill = [](const Ref<SchedulePopup>& popup) { popup->InitPopup(); };
    PopupManager::Instance()->Show<SchedulePopup>("SchedulePopup", PopupManager::CloseType::Hide, {Process, fill});
}

void SchedulePopup::InitPopup() {
    // The dialog can be filled again after an earlier showing, so the copies made then are removed
    // first.
    for (const Ref<SceneObject>& part : std::exchange(m_Parts, {})) Destroy(part);
    // Copies a template to the end of Contents and remembers it for the next cleanup. The copy is
    // activated, since the template may be inactive.
    const auto add = [this](const Ref<SceneObject>& original) {
        const Ref<SceneObject> part = m_Parts.Add(Instantiate(original, Contents));
        part->SetActive(true);
        return part;
    };
    // Searched anew, since an event may have started after HasEvents was asked. The list can then
    // be empty, and no groups are built.
    const List<Announced> events = FindEvents();
    for (const Kind kind : {Kind::Main, Kind::Mini, Kind::Campaign}) {
        const auto isOfKind = [kind](const Announced& event) { return event.In == kind; };
        // A kind without events gets neither a heading nor a gap.
        if (!events.Find(isOfKind)) continue;
        const auto& [title, color] = Kinds[static_cast<int>(kind)];
        const Ref<SceneObject> bar = add(Category);
        bar->GetComponent<Image>()->SetColor(color);
        bar->GetComponent<Label>(Search::Below)->SetText(LocalizeManager::GetWording(title));
        for (const Announced& event : events)
            if (isOfKind(event))
                add(Unit->GetSceneObject())
                    ->GetComponent<ScheduleUnit>()
                    ->Show(event.Title, StringUtils::GetPeriodTimeText(event.Start, event.End, true));
        add(Space);
    }
    // Scrolls back to the top, where a reused dialog may not be.
    Contents->GetSceneObject()->GetComponent<ScrollView>(Search::Above)->SetVerticalPosition(1);
}
