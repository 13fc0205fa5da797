/*
 * Keeps a counter for each kind of achievement in the mission saves and works out from the
 * achievement table which reward comes next. Counters and received rewards are stored apart:
 * progress alone never marks a level as received. The notice brings both together, by comparing
 * the counter of a type with the condition of its first level that is still to be collected. The
 * user data has to be loaded before progress is used, and TakeTable also needs the table.
 */
#include "ui/missions/AchievementManager.h"

#include "analytics/ItemLogs.h"
#include "design/DesignTables.h"
#include "design/missions/AchievementData.h"
#include "design/puzzle/StageIDHelper.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"
#include "engine/text/Split.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/missions/MissionSaves.h"
#include "save/player/Player.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(AchievementManager);

namespace {

using Type = AchievementManager::eConditionTypeInApp;

constexpr int32_t Feature = 16;

Data::User::MissionSaves& Missions() { return *Data::UserData::Instance()->mMissions; }

// Relies on the order of the enum: 101 to 104 and 110 to 118 are counted, without 116, which is
// MEDAL_ALL. A new kind put in the middle shifts the numbers after it, and these are also the keys
// in the saves.
bool IsCounted(int32_t type) {
    return (type >= int32_t(Type::LOGIN) && type <= int32_t(Type::QUEST_CLEAR_MONSTER)) ||
           (type >= int32_t(Type::GRUNBEL_RACE_WIN) && type <= int32_t(Type::PRESENT_FROM_RESIDENT) &&
            type != int32_t(Type::MEDAL_ALL));
}

// A type without levels gives an empty collection, so callers can loop over the result without a
// check.
AchievementData::Levels LevelsOf(int32_t type) {
    const AchievementData::Levels levels = GetTables().AchievementData->InAppAchievementDatasPerType.Get(type);
    return levels.IsAbsent() ? AchievementData::Levels::Empty() : levels;
}

} // namespace

void AchievementManager::TakeTable() {
    // The exchange sets the flag and returns its old value, so a second call skips the sending but
    // still goes on to the part below.
    if (!std::exchange(m_HasToldProgress, true)) {
        List<Text> progress;
        // The doubled braces are escapes of the format: type 101 with progress 5 becomes
        // {"achive_type":101, "value":5}.
        for (const auto& [type, data] : GetTables().AchievementData->InAppDatas)
            progress.Add(Format(R"({{"achive_type":{0}, "value":{1}}})", type, GetProgress(type)));
        ActionLog::Send_achieve_status({"[" + Join(progress, ",") + "]"}, false);
    }
    // Players from before the achievements have won stages already, so their progress starts with these.
    constexpr int32_t Cleared = int32_t(Type::QUEST_CLEAR_ALL);
    // Progress that exists is kept, so calling this again doesn't overwrite it.
    if (GetProgress(Cleared) >= 1) return;
    const Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    SetProgress(Cleared, StageIDHelper::StageIDToDisplayID(player.mLatestClearStageID) + player.CurrentMasterQuestID(),
                true);
}

int32_t AchievementManager::GetProgress(int32_t type) const {
    // Read from the items and never from the saves; SetProgress ignores this type for the same
    // reason.
    if (type == int32_t(Type::MEDAL_ALL)) return Data::UserData::Instance()->mItem->GetHonorItemNum();
    return IsCounted(type) ? Missions().GetInAppAchievementProgress(type) : 0;
}

void AchievementManager::SetProgress(int32_t type, int32_t progress, bool isSave) {
    if (!IsCounted(type)) return;
    Missions().SetInAppAchievementProgress(type, progress);
    if (isSave) Data::UserData::Instance()->SaveMissionData();
}

// Takes the levels in the order of the table, which has to be ascending for the result to be the
// lowest. With levels 11, 12 and 13, it returns 12 if only 11 was received, and 13 both if 13 is
// waiting and if all were received.
int32_t AchievementManager::GetSmallestIdDontReceivedPresentForEachType(int32_t type) const {
    int32_t last = -1;
    for (const auto& [id, level] : LevelsOf(type)) {
        last = id;
        if (!IsInAppAchievementRecievedPresent(type, id)) break;
    }
    return last;
}

bool AchievementManager::IsInAppAchievementRecievedPresent(int32_t type, int32_t achievementId) const {
    const Set<int32_t> received = Missions().InAppAchivementRecievedPresentDict.Get(type);
    return !received.IsAbsent() && received.Contains(achievementId);
}

bool AchievementManager::IsCompeleteInAppAchievementByType(int32_t type) const {
    const int32_t id = GetSmallestIdDontReceivedPresentForEachType(type);
    // The id is a received one only if the loop ran through all levels, which tells a finished
    // type from one whose last level is waiting.
    return id != -1 && IsInAppAchievementRecievedPresent(type, id);
}

bool AchievementManager::IsEnableNotice() const {
    const Shared<AchievementData> table = GetTables().AchievementData;
    if (!table || !UiHooks::IsReleased(Feature)) return false;
    for (const auto& [type, data] : table->InAppDatas) {
        const Shared<AchievementData::Achievement> level =
            table->AchievementDatas.Get(GetSmallestIdDontReceivedPresentForEachType(type));
        // If no level is found or its condition isn't a number, this stays empty and the type is
        // skipped.
        const Nullable<int32_t> needed = level ? Parse<int32_t>(level->ConditionParam) : Nullable<int32_t>();
        if (!needed.HasValue()) continue;
        const int32_t progress = GetProgress(type);
        // A condition of 0 would be met from the start, so it also asks for some progress; a
        // condition of 5 is met at 5.
        const bool isReached = progress >= needed.Value() && (needed.Value() != 0 || progress > 0);
        // The last level is still returned after its reward was received, so without the second
        // check the notice would never go away.
        if (isReached && !IsCompeleteInAppAchievementByType(type)) return true;
    }
    return false;
}
