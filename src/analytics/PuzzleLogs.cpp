/*
 * Turns the conditions and results of one play of a stage into the JSON lists that its records
 * contain, such as chances, buffs, actions and rewards. Each public function fills one Parameter
 * with the entries that apply and returns it as text, which is "[]" if there are none. The values
 * come from the PuzzleLog, the stage context and the saves of current events, so the functions
 * have to be called while these still describe the play. Sending is left to the caller.
 */
#include "analytics/PuzzleLogs.h"

#include "analytics/Parameter.h"
#include "core/define/PieceKind.h"
#include "core/define/Puzzle.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/puzzle/PuzzleStage.h"
#include "engine/text/Format.h"
#include "events/ScheduleManager.h"
#include "puzzle/PuzzleLog.h"
#include "puzzle/stage/SeasonTicket.h"
#include "save/UserData.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "save/items/Item.h"
#include "session/StageContext.h"
#include "ui/dialogs/UiHooks.h"

namespace ActionLog {
namespace {

using Define::Item::Id;
using Define::Puzzle::PO_KIND;
using Define::Puzzle::PO_SPMIXKIND;
using Define::Stage::EventType;

// True if at most one play has been counted. The first play of these events counts twice.
bool IsFirstTry(int32_t plays) { return plays <= 1; }

// Adds an entry for season and raid events, and nothing for other events or if there is no save.
// The count is read at the time of the call: 0 or 1 gives an entry, 2 doesn't. So this has to run
// before a second play is counted.
void AddFirstTry(Parameter& chances, EventType event) {
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    if (event == EventType::SeasonPassES) {
        const auto save = events->mCurrentSave_SeasonPassES();
        if (save && IsFirstTry(save->PlayCount)) chances.Add("twotimes_season", 1);
    } else if (event == EventType::SeasonPassNS) {
        // The NS saves provide their count through a method and the ES saves as a field, hence the
        // separate branches. Both use the same name in the list.
        const auto save = events->mCurrentSave_SeasonPassNS();
        if (save && IsFirstTry(save->GetPuzzlePlayCount())) chances.Add("twotimes_season", 1);
    } else if (event == EventType::CoopMonsterBattleES) {
        const auto save = events->mCurrentSave_CoopMonsterBattleES();
        if (save && IsFirstTry(save->PlayCount)) chances.Add("twotimes_raid", 1);
    } else if (event == EventType::CoopMonsterBattleNS) {
        const auto save = events->mCurrentSave_CoopMonsterBattleNS();
        if (save && IsFirstTry(save->GetPuzzlePlayCount())) chances.Add("twotimes_raid", 1);
    }
}

// Also used for the NS raid, whose save and data convert to these types. The bonus is added if the
// boost is on and the event's data is there.
void AddTokenBoost(Parameter& campaigns, const Shared<Data::User::EventCoopMonsterBattleESSave>& save,
                   const Shared<EventCoopMonsterBattleESData>& data) {
    if (save && save->IsTokenBoost && data && data->BaseData)
        campaigns.Add("token_raid", data->BaseData->TokenCreateRateBonus);
}

} // namespace

Text CreateParameterBonusChanceItemId(const PuzzleLog& log) {
    Parameter items("item_type");
    // An id and its value share an index. If one list is longer, its surplus is ignored: three ids
    // and two values give at most two entries.
    const int count = std::min(log.bonuschance_itemids.Count(), log.bonuschance_values.Count());
    if (GetStageContext().PuzzleMewkinChanceValidStage)
        for (int i = 0; i < count; ++i)
            if (log.bonuschance_itemids[i] > 0) items.Add(log.bonuschance_itemids[i], log.bonuschance_values[i]);
    return items.ToJson();
}

Text CreateParameterChance(const PuzzleLog& log, EventType event) {
    const StageContext& stage = GetStageContext();
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    Parameter chances("chance_type");
    if (stage.PuzzleMewkinChanceValidStage) {
        if (log.mewkinchance_itemid > 0) chances.Add("mewkin", 1);
        if (log.environmentbiologychance_itemid > 0) chances.Add("organism", 1);
        // Just tells that there are bonus items. CreateParameterBonusChanceItemId lists which
        // ones, and skips ids that aren't positive.
        if (!log.bonuschance_itemids.IsEmpty() && !log.bonuschance_values.IsEmpty()) chances.Add("bonus", 1);
    }
    if (stage.Puzzle2RateChanceValidStage) AddFirstTry(chances, event);
    if (stage.PuzzleBingo3RateChanceValidStage) chances.Add("threetimes_bingo", 1);
    // One flag of the stage covers both this event and the search event, so the event type decides
    // which save is read. The value is a number from that save, not a plain 1 as for the other
    // chances.
    if (stage.PuzzleValueUpChanceValidStage && event == EventType::FashionFortune)
        if (const auto save = events->mCurrentSave_FashionFortune())
            chances.Add("first_try_fashion", save->FortunePointNum);
    if (stage.PuzzleValueUpChanceValidStage && event == EventType::SearchEvent)
        if (const auto save = events->mCurrentSave_SearchEvent())
            chances.Add("first_try_search", save->PickaxeCountPlans);
    return chances.ToJson();
}

Text CreateParamterPuzzleBuffs(const PuzzleLog& log, int32_t continues, bool isDebug) {
    const StageContext& stage = GetStageContext();
    const Data::User::Item& items = *Data::UserData::Instance()->mItem;
    // Asks for the stored state of a booster, which can be set even if the log has no value for
    // it.
    const auto isRunning = [&](Id item) { return items.IsInfinityBoosterState(static_cast<int32_t>(item)); };
    // Either sign is enough: the log of this play, or the tutorial reporting that it uses a
    // booster.
    const bool hasTutorialBooster =
        log.useTutorialBoosterData.useTutorialBoosterState == PuzzleLog::UseTutorialBoosterState::Used ||
        UiHooks::IsTutorialUseBeforeBooster();
    // Null if there is no ticket for this type of event. Both bonuses are then 0, and their rows
    // are left out.
    const auto ticket = GetSeasonTicket(stage.mEventType);
    // The bonus for continuing is given per continue: 3 moves and 2 continues make 6. One factor
    // is widened first, so the product is calculated in 64 bits.
    const int64_t moves = ticket ? ticket->TicketBonusMove : 0,
                  continueMoves = ticket ? int64_t{ticket->TicketBonusMoveContinue} * continues : 0;

    // Each row has a name, a condition and a value, and the value counts only if the condition
    // holds. An unlimited item applies through its log value or its running state, so it may be
    // listed with the value 0. adjust_move_up is tested against 0 and may be negative: -2 is
    // listed, while a move_up of -2 isn't.
    const struct {
        const char* Name;
        bool Applies;
        int64_t Value;
    } rows[] = {
        {"engine", log.engine, 1},
        {"engine_id", log.engine, log.engine_id},
        {"engine_type", log.engine, log.engine_type},
        {"moviebonus", log.moviebonus, 1},
        {"infinity_heart", log.infinity_heart > 0 || items.mIsInfinityLifeState, log.infinity_heart},
        {"infinity_booster_rocketbomb",
         log.infinity_booster_rocketbomb > 0 || isRunning(Id::BoosterMissilexBombInfiniteLife_15),
         log.infinity_booster_rocketbomb},
        {"infinity_booster_horn", log.infinity_booster_horn > 0 || isRunning(Id::BoosterRainbowInfiniteLife_15),
         log.infinity_booster_horn},
        {"infinity_booster_boom", log.infinity_booster_boom > 0 || isRunning(Id::BoosterBoomerangInfiniteLife_15),
         log.infinity_booster_boom},
        {"tutorial_booster", hasTutorialBooster, 1},
        {"prezent_booster", log.prezent_booster, 1},
        {"failure_change", log.failure_change, 1},
        {"powerup_level", stage.mPuzzlePowerUpValidStage, log.boostrush_level},
        {"move_up", log.move_up > 0, log.move_up},
        {"item_move_up", log.item_move_up > 0, log.item_move_up},
        {"adjust_move_up", log.adjust_move_up != 0, log.adjust_move_up},
        {"debug", isDebug, 1},
        {"season_move", moves > 0, moves},
        {"season_continue", continueMoves > 0, continueMoves},
    };
    Parameter buffs("buff_type");
    // Keeps the order of the table, so a new buff needs just a new row.
    for (const auto& [name, applies, value] : rows)
        if (applies) buffs.Add(name, value);
    return buffs.ToJson();
}

Text CreateParamterPuzzleUseItems(const PuzzleLog& log) {
    Parameter items("booster_type");
    // Counts aren't filtered here, so an item stored with 0 would be listed as well. The view
    // points into a temporary Text, which lives until Add has copied the name.
    for (const auto& [item, count] : log.useItems) items.Add(EnumName(item).View(), count);
    return items.ToJson();
}

Text CreateParamterPuzzleAct(const PieceCounts& pieces, const PuzzleLog& log) {
    // The values of the enums serve as indexes into the counters, so the arrays must be in the
    // order of PO_KIND and PO_SPMIXKIND.
    const auto crushed = [&](PO_KIND kind) { return pieces.Crushed[static_cast<size_t>(kind)]; };
    const auto made = [&](PO_KIND kind) { return pieces.Made[static_cast<size_t>(kind)]; };
    const auto mixed = [&](PO_SPMIXKIND kind) { return pieces.Mixed[static_cast<size_t>(kind)]; };
    // Adds up the horns of all colors, as the list has one entry for them. This relies on the horn
    // kinds being consecutive from HORN_W to HORN_GRAY; any other kind placed between them would
    // be counted, too.
    const auto horns = [](std::span<const int32_t> counts) {
        int32_t sum = 0;
        for (auto kind = static_cast<size_t>(PO_KIND::HORN_W); kind <= static_cast<size_t>(PO_KIND::HORN_GRAY); ++kind)
            sum += counts[kind];
        return sum;
    };
    // Some keys say "form", others "from": the analytics server expects them like this.
    const std::pair<const char*, int32_t> rows[] = {
        {"clear_white", crushed(PO_KIND::COLOR_W)},
        {"clear_green", crushed(PO_KIND::COLOR_G)},
        {"clear_blue", crushed(PO_KIND::COLOR_B)},
        {"clear_orange", crushed(PO_KIND::COLOR_O)},
        {"clear_purple", crushed(PO_KIND::COLOR_P)},
        {"clear_gray", crushed(PO_KIND::COLOR_GRAY)},
        {"from_bomb", made(PO_KIND::BOMB)},
        {"from_boom", made(PO_KIND::BOOMERANG)},
        {"form_rocketv", made(PO_KIND::ROCKET_V)},
        {"form_rocketh", made(PO_KIND::ROCKET_H)},
        {"from_horn", horns(pieces.Made)},
        {"clear_bomb", crushed(PO_KIND::BOMB)},
        {"clear_boom", crushed(PO_KIND::BOOMERANG)},
        {"clear_rocketv", crushed(PO_KIND::ROCKET_V)},
        {"clear_rocketh", crushed(PO_KIND::ROCKET_H)},
        {"clear_horn", horns(pieces.Crushed)},
        {"mix_bomb2", mixed(PO_SPMIXKIND::BOMBxBOMB)},
        {"mix_boom2", mixed(PO_SPMIXKIND::BOOMERANGxBOOMERANG)},
        {"mix_rocket2", mixed(PO_SPMIXKIND::ROCKETxROCKET)},
        {"mix_horn2", mixed(PO_SPMIXKIND::HORNxHORN)},
        {"mix_horn_bomb", mixed(PO_SPMIXKIND::HORNxBOMB)},
        {"mix_horn_boom", mixed(PO_SPMIXKIND::HORNxBOOMERANG)},
        {"mix_horn_rocket", mixed(PO_SPMIXKIND::HORNxROCKET)},
        {"mix_bomb_boom", mixed(PO_SPMIXKIND::BOMBxBOOMERANG)},
        {"mix_bomb_rocket", mixed(PO_SPMIXKIND::BOMBxROCKET)},
        {"mix_boom_rocket", mixed(PO_SPMIXKIND::ROCKETxBOOMERANG)},
        {"clear_zuriboom", log.use_zuri_boomerang_count},
        {"from_season_point", log.from_season_point_count},
        {"clear_season_point", log.clear_season_point_count},
        {"clear_six_over", log.clear_six_over},
        {"monster_attack", log.monster_attack},
        {"combo_five_multiple", log.zozorefultime_combo_five_multiple},
        {"diagonal_move", log.diagonal_move},
        {"zozorefultime_diagonal_move", log.zozorefultime_diagonal_move},
        {"attack_gauge_max", log.attack_gauge_max},
        {"attack_gauge_tap", log.attack_gauge_tap},
        {"initial_touchable", log.initial_touchable},
        {"zozorefultime_touchable", log.zozorefultime_touchable},
        {"finish_touchable", log.finish_touchable},
        {"combo_total", log.combo_total},
        {"combo_single_multiple", log.combo_single_multiple},
        {"board_space", log.board_space},
    };
    Parameter acts("act_type");
    // Leaves out actions that didn't happen. A play with 12 crushed white pieces and nothing else
    // gives [{"act_type":"clear_white","value":12}].
    for (const auto& [name, count] : rows)
        if (count > 0) acts.Add(name, count);
    return acts.ToJson();
}

Text CreateParamterRirePowerSkillAct(const PuzzleLog& log) {
    Parameter skills("skill_id");
    // Converting the id to text selects the overload for names, so it is written in quotes: skill
    // 3 activated twice gives {"skill_id":"3","value":2}.
    for (const auto& [skill, count] : log.rirepowerskill_activate_count) skills.Add(ToText(skill).View(), count);
    return skills.ToJson();
}

Text CreateParamterCampaign() {
    const StageContext& stage = GetStageContext();
    const Ref<ScheduleManager> events = ScheduleManager::Instance();
    Parameter campaigns("campaign_type");
    // Without campaigns in this stage the list stays empty, even if a raid's token boost is on.
    if (!stage.PuzzleCampaignValidStage) return campaigns.ToJson();
    const std::pair<const char*, float> ratios[] = {{"time", stage.PuzzleCampaignZozorefullTime},
                                                    {"material", stage.PuzzleCampaignMaterialUpRatio},
                                                    {"gem", stage.PuzzleCampaignGemUpRatio}};
    // A ratio of 0 means that this campaign adds nothing. AddRatio keeps the fraction; Add would
    // cut 1.5 down to 1.
    for (const auto& [name, ratio] : ratios)
        if (ratio > 0) campaigns.AddRatio(name, ratio);
    // Both raids use the name "token_raid", so there are two entries if both have a boost.
    AddTokenBoost(campaigns, events->mCurrentSave_CoopMonsterBattleES(),
                  events->mCurrentSchedule_CoopMonsterBattleESData);
    AddTokenBoost(campaigns, events->mCurrentSave_CoopMonsterBattleNS(),
                  events->mCurrentSchedule_CoopMonsterBattleNSData);
    return campaigns.ToJson();
}

Text CreateParameterQuestReward(const PuzzleStage& stage, EventType event) {
    Parameter rewards("item_type");
    // The event decides which rewards are read. Entries that are null, or whose id or amount isn't
    // positive, are skipped. The ids are written as text in quotes, while
    // CreateParameterBonusChanceItemId writes bare numbers under the same item_type, so a reader
    // of both lists has to accept either form.
    for (const auto& reward : stage.GetEventCheckMaterialData(event))
        if (reward && reward->itemid > 0 && reward->itemvalue > 0)
            rewards.Add(ToText(reward->itemid).View(), reward->itemvalue);
    return rewards.ToJson();
}

} // namespace ActionLog
