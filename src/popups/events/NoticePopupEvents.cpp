/*
 * Keeps the banners of events in one table, where registering and looking up build the key in the
 * same way. Titles are stored in all languages and picked when GetTitle is called.
 */
#include "assets/LocalizeManager.h"
#include "core/define/Schedule.h"
#include "design/ServerText.h"
#include "popups/events/NoticePopup.h"

namespace {

using Define::Schedule::EVENTTYPE;

Text KeyOf(EVENTTYPE type, const Text& scheduleID) {
    return type == EVENTTYPE::EVENTMISSION ? scheduleID : EnumName(type);
}

} // namespace

Text NoticePopup::EventInfo::GetTitle() const { return ServerText::LocalizeNotice(Title, LocalizeManager::Language()); }

void NoticePopup::RegisterEventInfo(EVENTTYPE type, const EventInfo& info, const Text& scheduleID) {
    const Text key = KeyOf(type, scheduleID);
    // A mission without a schedule id has no key and is dropped.
    if (!key.IsEmpty()) m_EventInfo.Put(key, info);
}

NoticePopup::EventInfo NoticePopup::GetEventInfo(EVENTTYPE type, const Text& scheduleID) {
    return m_EventInfo.Get(KeyOf(type, scheduleID));
}
