/*
 * Manages the box of unopened presents, both from the server and from the game itself. SetParam
 * and AddLocalPresent build an entry and pass it to AddPresentDataList, which uses PresentID as
 * the key, as does removal. Openable and HasOpenable only hide expired entries, and DropExpired
 * removes those in excess of a reserve. Expiry is judged by the server's time, while m_LastSaved,
 * taken from the loaded section, protects new local presents from a clock that is behind.
 */
#include "save/items/Present.h"

#include "analytics/AccountLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/hooks/TextHooks.h"
#include "design/items/ItemHelper.h"
#include "engine/files/Log.h"
#include "engine/text/Format.h"
#include "engine/text/Split.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "server/records/GoodsRecords.h"

namespace Data::User {
namespace {

// The range for ids of the game's own presents, both ends included.
constexpr int32_t FirstLocalId = 1'000'000, LastLocalId = 2'000'000;
constexpr int32_t LocalDays = 3;

using Entry = Present::PresentData;
// The order must match the numbers of TextHooks::Language() and the order of the texts in a
// message from the server, since the same index serves both.
constexpr Text Entry::*s_Messages[] = { // by language
    &Entry::MessageJPJP, &Entry::MessageENEN, &Entry::MessageFR,   &Entry::MessageIT, &Entry::MessageDE,
    &Entry::MessageES,   &Entry::MessageZHTW, &Entry::MessageZHCN, &Entry::MessageKO, &Entry::MessageBRPT};
constexpr int English = 1;

} // namespace

DESCRIBE(Present::Items, FIELD(ItemID), FIELD(Num));
DESCRIBE(Present::PresentData, FIELD(PresentID), FIELD(SenderFriendID), FIELD(MessageJPJP), FIELD(MessageENEN),
         FIELD(MessageFR), FIELD(MessageIT), FIELD(MessageDE), FIELD(MessageES), FIELD(MessageZHTW), FIELD(MessageZHCN),
         FIELD(MessageKO), FIELD(MessageBRPT), FIELD(MessageJPEN), FIELD(MessageENJP), FIELD(ExpirationAt, Anytime),
         FIELD(Type), FIELD(ItemList), FIELD(Version));
DESCRIBE(Present, FIELD_AS(version, "Version"), FIELD_AS(mSaveTimeStamp, "SaveTimeStamp", Past), FIELD(mFileCheckFlag),
         FIELD(PresentDataList), FIELD(PresentIdForLoginBonus), FIELD(TakenIdList), FIELD(RestoredIdList));

Text Present::PresentData::GetMessage() const {
    // The cast turns a negative number into a huge one, so a single comparison sends both ends of
    // the range to English.
    const auto language = static_cast<size_t>(TextHooks::Language());
    return this->*(language < std::size(s_Messages) ? s_Messages[language] : &PresentData::MessageENEN);
}

void Present::PresentData::SetMessages(const Text& message) {
    for (const auto slot : s_Messages) this->*slot = message;
}

bool Present::PresentData::IsExpirationLimit() const {
    // While the server's time is unknown nothing counts as expired, so a wrong device clock can't
    // hide presents. A present is already expired at the very second of ExpirationAt.
    return ExpirationAt != 0 && DateTimeUtil::IsServerTimeKnown() && ExpirationAt <= DateTimeUtil::NowSecondsDouble();
}

void Present::PresentData::AfterRead() { MakeMissing(ItemList); }

void Present::AfterRead() {
    Required(PresentDataList, "PresentDataList"); // otherwise the box would be emptied silently
    MakeMissing(TakenIdList, RestoredIdList);
    // Removes presents without an id, which nobody could open.
    PresentDataList.RemoveIf([](const auto& data) { return !data || data->PresentID.IsAbsent(); });
}

bool Present::AddPresentDataList(const Shared<PresentData>& data) {
    if (data->PresentID.IsAbsent()) {
        Log::Warning("A present without an id is left out");
        return false;
    }
    if (PresentDataList.Find([&](const auto& other) { return other->PresentID == data->PresentID; })) return false;
    PresentDataList.Add(data);
    return true;
}

bool Present::RemovePresentDataList(const Shared<PresentData>& data) {
    // Matches by id, so data may be another object than the one in the list.
    const auto* found = PresentDataList.Find([&](const auto& other) { return other->PresentID == data->PresentID; });
    return found && PresentDataList.Remove(*found);
}

List<Shared<Present::PresentData>> Present::Openable() const {
    auto openable = List(PresentDataList);
    openable.RemoveIf([](const Shared<PresentData>& data) { return data->IsExpirationLimit(); });
    return openable;
}

bool Present::HasOpenable() const {
    return PresentDataList.Find([](const Shared<PresentData>& data) { return !data->IsExpirationLimit(); });
}

List<Shared<Present::PresentData>> Present::DropExpired() {
    constexpr int32_t Kept = 20;
    auto dropped = List<Shared<PresentData>>::Empty();
    // The number of expired presents. With 23 of them, the first 3 in the list are removed and 20
    // stay. While the server's time is unknown this is 0, so nothing is dropped.
    int32_t over = PresentDataList.Count() - Openable().Count();
    // Goes through a copy, because RemovePresentDataList changes the list itself.
    for (const Shared<PresentData>& data : List(PresentDataList))
        if (over > Kept && data->IsExpirationLimit() && RemovePresentDataList(data)) {
            dropped.Add(data);
            --over;
        }
    return dropped;
}

void Present::ClearAll() {
    PresentDataList.RemoveIf([](const Shared<PresentData>& data) {
        return data->Type != ENUM_TYPE::LOGIN_BONUS && data->Type != ENUM_TYPE::PROMOTION_CODE &&
               data->Type != ENUM_TYPE::COMPENSATION;
    });
}

void Present::SetParam(const tavro_App_API::Present& data) {
    const auto present = New<PresentData>();
    present->PresentID = data.PresentID;
    present->SenderFriendID = data.SenderFriendID;
    // The message contains texts for all languages, or only one. The English text replaces missing ones.
    const List<Text> messages = Split(data.Message, "|");
    // Fills all slots with English before the loop puts in the texts that exist. From "A|B|C", the
    // first three slots get A, B and C, and the other seven keep B.
    if (messages.Count() > English) present->SetMessages(messages[English]);
    for (int i = 0; i < std::min<int>(messages.Count(), std::size(s_Messages)); ++i)
        present.Get()->*s_Messages[i] = messages[i];
    present->ExpirationAt = data.ExpirationAt;
    present->Type = static_cast<ENUM_TYPE>(data.Type);
    present->Version = data.Version;
    for (const tavro_App_API::Items& item : data.Items) {
        // Entries are merged by the converted id, so 2 and 3 of the same resulting item become one
        // entry with 5.
        const auto [id, num] = ItemHelper::ConvertDispItemData(item.ItemID, item.Num);
        if (Items* same = present->ItemList.Find([id = id](const Items& other) { return other.ItemID == id; }))
            same->Num += num;
        else present->ItemList.Add({id, num});
    }
    AddPresentDataList(present);
}

int32_t Present::GetPresentIdForLoginBonus() {
    // Returns to 0 after 1000000, so the ids run from 1000000 to 2000000 and then start over. A
    // stored 41 becomes 42 and gives the id 1000042.
    PresentIdForLoginBonus = PresentIdForLoginBonus < LastLocalId - FirstLocalId ? PresentIdForLoginBonus + 1 : 0;
    // Saved before the id is handed out, so that a restart doesn't give the same one again.
    UserData::Instance()->SavePresentData();
    return FirstLocalId + PresentIdForLoginBonus;
}

Shared<Present::PresentData> Present::AddLocalPresent(ENUM_TYPE type, const Text& message, const List<Items>& items) {
    const auto data = New<PresentData>();
    // This call saves the section while the present isn't in the list yet, so storing the present
    // is up to the caller.
    data->PresentID = Format("{0}", GetPresentIdForLoginBonus());
    data->SenderFriendID = "";
    data->SetMessages(message);
    // Counts from the last save if the clock is behind. Otherwise the present would expire as soon as the clock is
    // corrected.
    const int64_t now = std::max(DateTimeUtil::NowSeconds(), m_LastSaved.UnixSeconds());
    data->ExpirationAt = static_cast<double>(now + LocalDays * Define::Common::DAY_TO_SECOND);
    data->Type = type;
    data->ItemList = items;
    data->Version = Define::Common::Ver;
    AddPresentDataList(data);
    ActionLog::Send_mail_send({.mail_id = data->PresentID,
                               .mail_type = type,
                               .lost_date = static_cast<int64_t>(data->ExpirationAt),
                               .valid_time = LocalDays * Define::Common::DAY_TO_SECOND,
                               ._friend_id = ""});
    return data;
}

} // namespace Data::User
