/*
 * Describes the design of a season pass, converts between tokens and levels, and chooses its
 * messages. A row's NeedTokenNum is the step from the level before, so the methods add up rows to
 * get totals. GetLv and GetNextTokenDiff walk the rows in list order and need them sorted by
 * rising PassLevel, while GetNeedTokenTotal and GetNeedToken compare the levels themselves.
 */
#include "design/events/EventSeasonPassESData.h"

#include "core/hooks/TextHooks.h"
#include "design/events/EventStages.h"

#include <limits>

DESCRIBE(EventSeasonPassESData::EventSeasonPassBaseData, FIELD(DataId), FIELD(TitleWordingKey), FIELD(DetailWordingKey),
         FIELD(DetailWithBonusWordingKey), FIELD(TicketWordingKey), FIELD(TicketWithBonusWordingKey),
         FIELD(StartStoryId), FIELD(EndStoryId), FIELD(SecondStartStoryId), FIELD(SecondEndStoryId),
         FIELD(TokenCreateRate), FIELD(TokenCreateRateCleared), FIELD(DoubleUpChanceConditionNum),
         FIELD(DoubleUpChanceRate), FIELD(AvatarWaitAnimationName), FIELD(SeasonPassBGM), FIELD(SeasonPassPuzzleBGM),
         FIELD(SeasonPassPuzzleMonsterBGM), FIELD(IsConversionItem), FIELD(TicketBonusMove),
         FIELD(TicketBonusMoveContinue));
DESCRIBE(EventSeasonPassESData::EventSeasonPassRewardData, FIELD(PassLevel), FIELD(NeedTokenNum),
         FIELD(TicketRewardTableId), FIELD(IsTicketHighest), FIELD(FreeRewardTableId), FIELD(IsFreeHighest));
DESCRIBE(EventSeasonPassESData::EventSeasonPassStageData, FIELD(StageID), FIELD(Move));
DESCRIBE(EventSeasonPassESData::EventSeasonPassItemData, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(EventSeasonPassESData::EventSeasonPassRewardTableData, FIELD(TableID), FIELD(EventSeasonPassItemDataList));
DESCRIBE(EventSeasonPassESData, FIELD(SeasonPassBaseData), FIELD(SeasonPassRewardDataList),
         FIELD(SeasonPassStageDataList), FIELD(SeasonPassRewardTableDataList));

namespace {

// One of the two bonuses is enough, at the start or on continuing.
bool GivesMoves(const EventSeasonPassESData::EventSeasonPassBaseData& design) {
    return design.TicketBonusMove >= 1 || design.TicketBonusMoveContinue >= 1;
}

} // namespace

int32_t EventSeasonPassESData::GetNeedTokenTotalMax() const {
    // No level is above this limit, so all rows are counted.
    return GetNeedTokenTotal(std::numeric_limits<int32_t>::max());
}

int32_t EventSeasonPassESData::GetNeedTokenTotal(int32_t level) const {
    int32_t total = 0;
    // If levels 1 to 3 need 10, 20 and 30 tokens, the total for level 2 is 30. A level beyond the
    // last row gives the whole sum, 60.
    for (const auto& row : SeasonPassRewardDataList) total += row->PassLevel <= level ? row->NeedTokenNum : 0;
    return total;
}

int32_t EventSeasonPassESData::GetNeedToken(int32_t level) const {
    const auto* row = SeasonPassRewardDataList.Find([&](const auto& entry) { return entry->PassLevel == level; });
    // Level 0 and others without a row need 0 tokens.
    return row ? (*row)->NeedTokenNum : 0;
}

int32_t EventSeasonPassESData::GetLv(int32_t token) const {
    int32_t level = 0;
    for (const auto& row : SeasonPassRewardDataList) {
        token -= row->NeedTokenNum;
        // Reaching the sum exactly is enough for the level. With steps of 10, 20 and 30, 35 tokens
        // leave 25, then 5, then -25, so the level is 2. Too few tokens for the first row give 0.
        if (token < 0) break;
        level = row->PassLevel;
    }
    return level;
}

int32_t EventSeasonPassESData::GetNextTokenDiff(int32_t token) const {
    int32_t total = 0;
    for (const auto& row : SeasonPassRewardDataList) {
        total += row->NeedTokenNum;
        // The comparison is strict, so that a player who has just reached a level gets the
        // distance to the next one. With the same steps, 30 tokens give 60 - 30 = 30. After the
        // last row the total stays at 60, so 75 tokens give -15.
        if (total > token) break;
    }
    return total - token;
}

Shared<EventSeasonPassESData::EventSeasonPassStageData> EventSeasonPassESData::GetStageData(int32_t index) const {
    return EventStages::Get(SeasonPassStageDataList, index);
}

int32_t EventSeasonPassESData::GetStageId(int32_t index) const {
    return EventStages::GetId(SeasonPassStageDataList, index);
}

Text EventSeasonPassESData::GetDetailMessage() const {
    // The base data must not be null here, nor in GetTicketMessage.
    const EventSeasonPassBaseData& design = *SeasonPassBaseData;
    return TextHooks::GetWording(GivesMoves(design) ? design.DetailWithBonusWordingKey : design.DetailWordingKey);
}

Text EventSeasonPassESData::GetTicketMessage() const {
    const EventSeasonPassBaseData& design = *SeasonPassBaseData;
    return TextHooks::GetWording(GivesMoves(design) ? design.TicketWithBonusWordingKey : design.TicketWordingKey);
}
