/*
 * Keeps the tap events with one entry for each id, and answers questions about them. Entries are
 * added by SetTapEvent and overwritten by ChangeTapEvent, while the getters return a fixed value
 * for an unknown id.
 */
#include "core/DateTimeUtil.h"
#include "save/island/Island.h"

// Tap events: things on the island that give something when they are tapped.
namespace Data::User {

// The list still owns the result, so don't keep the pointer.
const Island::TapEventData* Island::FindTapEvent(int32_t id) const {
    const auto* event = TapEventDataList.Find([id](const Shared<TapEventData>& entry) { return entry->Id == id; });
    return event ? event->Get() : nullptr;
}

void Island::SetClearTapEvent(int32_t id) {
    if (!IsClearTapEvent(id)) TapEventClearedList.Add(id);
}

// An id that is already listed keeps its old data.
void Island::SetTapEvent(const Shared<TapEventData>& data) {
    const auto hasId = [&](const Shared<TapEventData>& event) { return event->Id == data->Id; };
    if (!TapEventDataList.Find(hasId)) TapEventDataList.Add(data);
}

// Adds the entry if it is missing, then copies into the listed object, so others who share that
// object see the new values.
void Island::ChangeTapEvent(const Shared<TapEventData>& data) {
    SetTapEvent(data);
    for (const Shared<TapEventData>& event : TapEventDataList)
        if (event->Id == data->Id) *event = *data;
}

// The exact second counts: a NextTapTime of 1000 is ready at 1000. Unknown ids are never ready.
bool Island::CheckTapEventGetTime(int32_t id) const {
    const int64_t now = DateTimeUtil::NowSeconds();
    return TapEventDataList.Find([&](const Shared<TapEventData>& event) {
        return event->Id == id && event->NextTapTime <= now;
    }) != nullptr;
}

int64_t Island::GetTapEventRecoverTime(int32_t id) const {
    const TapEventData* event = FindTapEvent(id);
    return event ? event->NextTapTime : 0;
}

int64_t Island::GetTapEventTapTime(int32_t id) const {
    const TapEventData* event = FindTapEvent(id);
    return event ? event->TapTime : 0;
}

// With a NextTapTime of 1000 this is 60 at 940, and 0 from 1000 on. It is also 0 for an unknown
// id, so 0 alone doesn't mean ready.
int64_t Island::GetTapEventRecoverSec(int32_t id) const {
    return std::max<int64_t>(GetTapEventRecoverTime(id) - DateTimeUtil::NowSeconds(), 0);
}

int32_t Island::GetTapEventItemID(int32_t id) const {
    const TapEventData* event = FindTapEvent(id);
    return event ? event->ItemId : -1;
}

int32_t Island::GetTapEventItemCount(int32_t id) const {
    const TapEventData* event = FindTapEvent(id);
    return event ? event->ItemNum : -1;
}

int32_t Island::GetTapEventItemRare(int32_t id) const {
    const TapEventData* event = FindTapEvent(id);
    return event ? event->Rare : 0;
}

} // namespace Data::User
