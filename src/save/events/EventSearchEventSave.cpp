/*
 * Works out how many pickaxes a won stage brings in the search event and whether the player has
 * enough for the ruins that are left. Progress lies in RuinsList, while hit points and damage come
 * from the current schedule's design; without it the answers are 0 or false. InitWork removes null
 * ruins and must come before SetRuinsDataDict and HasPickaxesForAll, which use the entries
 * unchecked. RuinsDataDict isn't stored, so it has to be built from the list again.
 */
#include "save/events/EventSearchEventSave.h"

#include "design/companions/VisitMyMewkinData.h"
#include "design/events/EventSearchEventData.h"
#include "events/ScheduleManager.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/puzzle/PlayedStage.h"
#include "session/StageContext.h"

namespace Data::User {

DESCRIBE(EventSearchEventSave::RuinsData, FIELD(Id), FIELD(SelfDigCount), FIELD(FriendDigCount),
         FIELD(BeforeSelfDigCount), FIELD(BeforeFriendDigCount), FIELD(isCompleted));
DESCRIBE(EventSearchEventSave::UserData, FIELD(FriendID), FIELD(version), FIELD(UserType), FIELD(Name),
         FIELD(UserMewkinData));
// The stored name of GotHonorItem is spelled differently from the field. Keep it that way, or the
// value in existing saves is no longer found.
DESCRIBE(EventSearchEventSave, BASE(IEventSave), FIELD(ResultForceOpenCount), FIELD(UserList), FIELD(MyUserIndex),
         FIELD(IsEventEnd), FIELD(TotalUsePickaxeCount), FIELD(TotalGetPickaxeCount), FIELD(LastDigNo),
         FIELD(RuindStep), FIELD(RuinsList), FIELD(FriendAddBalloonEnableTime, Within(Day)),
         FIELD(SecondTutorialEnableTime, Within(Day)), FIELD(IsShowedSearchItemMessage),
         FIELD_AS(GotHonorItem, "GotHonortem"), FIELD(CompetitionPuzzleFinishRequestList),
         FIELD(NextFriendCandidateConnectTime, Anytime), FIELD(FriendCandidateList));

EventSearchEventSave::UserData::UserData() : UserMewkinData(New<VisitMyMewkinData>()) {}

bool EventSearchEventSave::UserData::IsEquipped(int32_t itemId) const {
    if (!UserMewkinData) return false;
    const VisitMyMewkinData& worn = *UserMewkinData;
    for (const int32_t id :
         {worn.HelmItemId, worn.FaceItemId, worn.WearItemId, worn.RightHandItemId, worn.LeftHandItemId, worn.BackItemId,
          worn.EffectItemId, worn.MaterialItemId, worn.MotionItemId})
        if (id == itemId) return true;
    return false;
}

int32_t EventSearchEventSave::RuinsData::PickaxesLeft(int32_t MaxHp, int32_t PickaxeDamage,
                                                      int32_t PickaxeDamageFriend) const {
    // Damage beyond MaxHp counts as nothing left. A pickaxe does at least 1 here, which avoids a
    // division by zero.
    const int32_t left = std::max(MaxHp - GetDamage(PickaxeDamage, PickaxeDamageFriend, 0), 0),
                  each = std::max(PickaxeDamage, 1);
    // Rounds up, since a started pickaxe is used whole: with 70 left and 20 for each, (70 + 19) /
    // 20 gives 4.
    return (left + each - 1) / each;
}

void EventSearchEventSave::InitWork() {
    MakeMissing(CompetitionPuzzleFinishRequestList);
    RuinsList.RemoveIf([](const auto& ruins) { return !ruins; });
}

void EventSearchEventSave::SetRuinsDataDict() {
    RuinsDataDict = Dict<int32_t, Shared<RuinsData>>::Empty();
    // List and dictionary share the ruins, so a change to one shows in both. A ruin added to the
    // list later is missing here until the next call.
    for (const auto& ruins : RuinsList) RuinsDataDict.Put(ruins->Id, ruins);
}

int32_t EventSearchEventSave::GetPickaxeCount(bool& _isFisrtCharenge) const {
    const Shared<EventSearchEventData> data = ScheduleManager::Instance()->mCurrentSchedule_SearchEventData;
    // Without a design this is reported as a first try, although the count is 0.
    _isFisrtCharenge = !data || PlayedStage::IsFirstTry();
    if (!data) return 0;
    return data->PuzzleClearPickaxeCount(PlayedStage::Number(), _isFisrtCharenge, GetStageContext().IsMasterQuestStage,
                                         PlayedStage::IsHard());
}

bool EventSearchEventSave::HasPickaxesForAll() const {
    const Shared<EventSearchEventData> data = ScheduleManager::Instance()->mCurrentSchedule_SearchEventData;
    if (!data || !data->BaseData) return false;
    const auto& base = *data->BaseData;
    int32_t needed = 0;
    for (const auto& row : data->RuinsDataList) {
        const Shared<RuinsData>* ruin = RuinsList.Find([&](const auto& it) { return it->Id == row->Id; });
        // Rounded for each ruin by itself, because spare damage doesn't carry over: two ruins with
        // 10 left need two pickaxes of 20, not one. A ruin without an entry is counted from a
        // default RuinsData.
        needed += (ruin ? **ruin : RuinsData()).PickaxesLeft(row->MaxHp, base.PickaxeDamage, base.PickaxeDamageFriend);
    }
    return Data::UserData::Instance()->mItem->SearchEventFreePickaxe() >= needed;
}

// Once the end popup has been seen, play is over even if the schedule's times would still allow
// it.
bool EventSearchEventSave::IsPlayEnable() const { return IEventSave::IsPlayEnable() && !Has(FlagBit::WatchedEndPopup); }

void EventSearchEventSave::GoOn() {
    IEventSave::GoOn();
    IsEventEnd = false;
}

} // namespace Data::User
