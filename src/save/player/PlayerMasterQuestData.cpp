/*
 * Describes the stored data of the master quest, and works out from it whether the quest is open
 * and how long it lasts. The state is a set of bits in Flags together with times that are compared
 * with the current time at each call. The player's methods at the end read this data through
 * MasterQuestSaveData, which must not be null; the player's constructor and AfterRead see to that.
 */
#include "save/player/PlayerMasterQuestData.h"

#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(Player::MasterRankingMatchingUser, BASE(CompetitionRankingMatchingUsers));
DESCRIBE(Player::PostMasterQuestPuzzleFinishRequest, FIELD(MasterRankingID), FIELD(MasterRankingCount), FIELD(StageID),
         FIELD(Score), FIELD(PuzzleSessionID));
DESCRIBE(Player::MasterQuestData, FIELD(CurrentMasterQuestVersion), FIELD(MasterQuestCount),
         FIELD(MasterQuestTotalCount), FIELD(RewardGroup), FIELD(MaxStageID), FIELD(ValidAt, Anytime),
         FIELD(InvalidAt, Anytime), FIELD(BufferedAt, Anytime), FIELD(CurrentMasterQuestID), FIELD(LastMasterQuestID),
         FIELD(CurrentMasterQuestTableIndex), FIELD(PrevMasterQuestStageID), FIELD(TotalPlayNum), FIELD(StatsPlayCount),
         FIELD(LosePlayCount), FIELD(PlayCount), FIELD(CurrentRankingMasterPlayNum), FIELD(CurrentRankingNormalPlayNum),
         FIELD(CurrentRankingOtherPlayNum), FIELD(CurrentRankingMasterClearNum), FIELD(Flags),
         FIELD(MasterQuestStageIdDataList), FIELD(GetMasterRankingRequestLastTime, Past),
         FIELD(MasterRankingMatchingUserList), FIELD(MasterQuestPuzzleFinishRequestList));

void Player::MasterQuestData::AfterRead() {
    MakeMissing(MasterQuestStageIdDataList, MasterRankingMatchingUserList, MasterQuestPuzzleFinishRequestList);
    // Removes empty entries, so that code going through the rivals can use each one without a
    // check. The list itself must exist first, hence the order.
    MasterRankingMatchingUserList.RemoveIf([](const Shared<MasterRankingMatchingUser>& user) { return !user; });
}

void Player::MasterQuestData::Set(FlagBit flag, bool value) {
    const auto mask = static_cast<uint8_t>(flag);
    // Changes one bit and leaves the others: with Flags at 5, turning off mask 4 gives 1. The
    // operators compute in int, so the result is cast back to a byte.
    Flags = static_cast<uint8_t>(value ? Flags | mask : Flags & ~mask);
}

bool Player::MasterQuestData::IsInPeriod() const {
    const int64_t now = DateTimeUtil::NowSeconds();
    return ValidAt <= now && now < InvalidAt;
}

// Counts the final second as well: with BufferedAt at 100 it returns 1 at time 100, and 0 at 101.
int64_t Player::MasterQuestData::GetBufferedRemainTime() const { return BufferedAt - DateTimeUtil::NowSeconds() + 1; }
int64_t Player::MasterQuestData::GetInvalidRemainTime() const { return InvalidAt - DateTimeUtil::NowSeconds() + 1; }

bool Player::IsMasterQuestActive() const {
    using enum MasterQuestData::FlagBit;
    const MasterQuestData& quest = *MasterQuestSaveData;
    // Until the rivals are known, the stages can be played at any time.
    if (!quest.IsOn(MatchingDataSet)) return quest.IsOn(PuzzleStageSet);
    // Once the rivals are set, the stages alone are not enough: the schedule must be set too, and
    // the time must lie within it.
    return quest.IsOn(ScheduleSetting) && quest.IsInPeriod();
}

int32_t Player::CurrentMasterQuestID() const { return MasterQuestSaveData->CurrentMasterQuestID; }

int32_t Player::GetMaterQuestCurrentID() const {
    const bool hasBegun = OtherFlag.IsOn(Define::OtherFlag::Id::PlayMemoryStoryFirstSinario);
    // The display number is the id plus 1, so the first quest, with id 0, gives 1. That leaves 0
    // free to mean that the player has not begun.
    return hasBegun ? CurrentMasterQuestDisplayID() : 0;
}

} // namespace Data::User
