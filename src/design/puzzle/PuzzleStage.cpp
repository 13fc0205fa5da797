/*
 * Maps the fields of a stage to their stored names and filters its rewards for an event.
 * GetEventCheckMaterialData hands each reward to IsGiven, which looks the item up in Tokens. Items
 * outside that table are always kept, while a token has to belong to the event that was asked for.
 */
#include "design/puzzle/PuzzleStage.h"

#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "events/RunningEvents.h"

DESCRIBE(PuzzleStage::RewardData, FIELD_AS(itemid, "rewardid"), FIELD_AS(itemvalue, "rewardvalue"),
         FIELD_AS(insteaditemid, "insteadrewardid"), FIELD_AS(insteaditemvalue, "insteadrewardvalue"));
DESCRIBE(PuzzleStage::MaterialData, FIELD_AS(itemid, "materialid"), FIELD_AS(itemratio, "materialratio"));
DESCRIBE(PuzzleStage, FIELD(stagedataid), FIELD(offsetturnnum), FIELD(offsetturnnummaster), FIELD(bgid),
         FIELD(capturecameraid), FIELD(winscreentype), FIELD(showreward), FIELD(rewardacorn), FIELD(rewardjewel),
         FIELD(mewkinlotterygroup), FIELD(itemlotterygroup), FIELD(masterquestexclusion), FIELD(rewarddatas),
         FIELD(materialdatas));

namespace {

using Define::Item::Id;
using Define::Stage::EventType;

struct EventToken {
    Id Item;
    EventType Event;
    bool EndsWithEvent; // true if the token is useless once the player has got all rewards of the event
};
constexpr EventToken Tokens[] = {
    {Id::SeasonPassESEventToken, EventType::SeasonPassES, true},
    {Id::SeasonPassNSEventToken, EventType::SeasonPassNS, true},
    {Id::CoopMonsterBattleESEventToken, EventType::CoopMonsterBattleES, false},
    {Id::CoopMonsterBattleNSEventToken, EventType::CoopMonsterBattleNS, false},
    {Id::SearchEventFreePickaxe, EventType::SearchEvent, true},
    {Id::FashionFortunePoint, EventType::FashionFortune, true},
};

bool IsGiven(int32_t itemId, EventType event) {
    for (const EventToken& token : Tokens) {
        // The first entry with this item decides, so a second entry for the same item would have
        // no effect.
        if (static_cast<int32_t>(token.Item) != itemId) continue;
        // FashionFortunePoint is refused for SearchEvent. For FashionFortune it is given until
        // that event is completed, whereas a token with EndsWithEvent false is given even then.
        return token.Event == event && !(token.EndsWithEvent && RunningEvents::IsCompleted(event));
    }
    return true;
}

} // namespace

List<Shared<PuzzleStage::RewardData>> PuzzleStage::GetEventCheckMaterialData(EventType eventType) const {
    auto given = List<Shared<RewardData>>::Empty();
    for (const Shared<RewardData>& reward : rewarddatas) {
        // The list starts with two slots that may stay empty, hence the test for null before the
        // item is read.
        if (reward && IsGiven(reward->itemid, eventType)) given.Add(reward);
    }
    return given;
}
