/*
 * Keeps the queue of notices sorted while they are added, so that readers can show it from front
 * to back without sorting. Add sets the ID and priority in the caller's own object, and the Remove
 * methods find notices by place, ID or identity.
 */
#include "core/types/Random.h"
#include "popups/events/NoticePopup.h"

#include <tuple>

int32_t NoticePopup::Add(int32_t priority, const Shared<Notice>& info, bool isEnvironment) {
    List<Shared<Notice>>& queue = m_ReserveContents;
    const auto isSame = [&](const Shared<Notice>& other) {
        return other->ScheduleID == info->ScheduleID && (!isEnvironment || other->Priority == priority);
    };
    if (info->ScheduleID >= 0 && queue.Find(isSame)) return -1;

    const auto isFree = [&](int id) {
        return !queue.Find([id](const Shared<Notice>& other) { return other->ID == id; });
    };
    info->ID = Types::Random().RangeUntil(0, INT32_MAX, isFree);
    info->Priority = priority;
    // Lower tuples come first. The time is negated so that, at equal priority, the newer notice
    // leads.
    const auto rank = [](const Notice& notice) {
        return std::tuple(notice.Priority, -notice.TimeStamp, notice.ScheduleID);
    };
    // With "<=", a notice of equal rank goes behind those queued before it.
    int at = 0;
    while (at < queue.Count() && rank(*queue[at]) <= rank(*info)) ++at;
    queue.Insert(at, info);
    return queue.Count();
}

bool NoticePopup::RemoveAtIndex(int32_t index) {
    if (index < 0 || index >= Count()) return false;
    m_ReserveContents.RemoveAt(index);
    return true;
}

int32_t NoticePopup::RemoveAtID(int32_t id) {
    return m_ReserveContents.RemoveIf([id](const Shared<Notice>& notice) { return notice->ID == id; });
}

int32_t NoticePopup::RemoveAtObject(const Shared<Notice>& info) {
    return m_ReserveContents.RemoveIf([&](const Shared<Notice>& notice) { return notice == info; });
}
