/*
 * Keeps the box of presents, and creates those that the game gives out itself. AddLocalPresent
 * takes an id from a rotating counter, fills in the message, expiry and items, and passes the
 * result to AddPresentDataList, which refuses an id that is in the box already. After loading,
 * AfterRead repairs the list and drops entries that can't be used.
 */
#include "save/Present.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "engine/text/Format.h"
#include "save/MakeMissing.h"
#include "save/UserData.h"

namespace Data::User {
namespace {

constexpr int32_t FirstLocalId = 1'000'000, LastLocalId = 2'000'000;
constexpr int32_t LocalDays = 3;

} // namespace

DESCRIBE(Present::Items, FIELD(ItemID), FIELD(Num));
DESCRIBE(Present::PresentData, FIELD(PresentID), FIELD(SenderFriendID), FIELD(MessageJPJP), FIELD(MessageENEN),
         FIELD(MessageFR), FIELD(MessageIT), FIELD(MessageDE), FIELD(MessageES), FIELD(MessageZHTW), FIELD(MessageZHCN),
         FIELD(MessageKO), FIELD(MessageBRPT), FIELD(MessageJPEN), FIELD(MessageENJP), FIELD(ExpirationAt), FIELD(Type),
         FIELD(ItemList), FIELD(Version));
DESCRIBE(Present, FIELD_AS(version, "Version"), FIELD_AS(mSaveTimeStamp, "SaveTimeStamp"), FIELD(mFileCheckFlag),
         FIELD(PresentDataList), FIELD(PresentIdForLoginBonus));

void Present::PresentData::SetMessages(const Text& message) {
    for (Text* text : {&MessageJPJP, &MessageENEN, &MessageFR, &MessageIT, &MessageDE, &MessageES, &MessageZHTW,
                       &MessageZHCN, &MessageKO, &MessageBRPT})
        *text = message;
}

void Present::PresentData::AfterRead() { MakeMissing(ItemList); }

void Present::AfterRead() {
    // Comes first, since RemoveIf needs a list to work on.
    MakeMissing(PresentDataList);
    // Nobody could open a present without an id.
    PresentDataList.RemoveIf([](const auto& data) { return !data || data->PresentID.IsAbsent(); });
}

bool Present::AddPresentDataList(const Shared<PresentData>& data) {
    // The entries are used without a null check, which relies on AfterRead having removed null
    // ones.
    if (PresentDataList.Find([&](const auto& other) { return other->PresentID == data->PresentID; })) return false;
    PresentDataList.Add(data);
    return true;
}

int32_t Present::GetPresentIdForLoginBonus() {
    // The counter runs from 0 to 1000000 and starts again, so the ids reach from 1000000 to
    // 2000000, both included: 0 becomes 1 and gives 1000001, while 1000000 becomes 0 and gives
    // 1000000.
    PresentIdForLoginBonus = PresentIdForLoginBonus < LastLocalId - FirstLocalId ? PresentIdForLoginBonus + 1 : 0;
    // Saves the new counter, so that the next start of the game doesn't give out the same id
    // again.
    UserData::Instance()->SavePresentData();
    return FirstLocalId + PresentIdForLoginBonus;
}

Shared<Present::PresentData> Present::AddLocalPresent(ENUM_TYPE type, const Text& message, const List<Items>& items) {
    const auto data = New<PresentData>();
    // This saves the section before the present is in the list, so the present itself needs
    // another save by the caller.
    data->PresentID = Format("{0}", GetPresentIdForLoginBonus());
    data->SenderFriendID = "";
    data->SetMessages(message);
    data->ExpirationAt = static_cast<double>(DateTimeUtil::NowSeconds() + LocalDays * Define::Common::DAY_TO_SECOND);
    data->Type = type;
    data->ItemList = items;
    data->Version = Define::Common::Ver;
    AddPresentDataList(data);
    return data;
}

} // namespace Data::User
