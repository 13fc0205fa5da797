/*
 * Turns the result of a win into lists of entries, and gives nothing itself. Of() builds the main
 * row in a fixed order: jewels, acorns, cups, shards and event points first, then the stage's
 * rewards, then two more event items. OfChance() lists the bonus prizes separately.
 */
#include "puzzle/results/WinEntries.h"

#include "core/define/Item.h"
#include "core/define/Stage.h"
#include "events/StageEvent.h"
#include "puzzle/results/EventProgress.h"
#include "puzzle/results/WinParamter.h"
#include "session/StageContext.h"

using Define::Item::Id;

List<WinEntry> WinEntry::OfChance(const WinParamter& win) {
    List<WinEntry> items = List<WinEntry>::Empty();
    // Stops at the shorter list, so an id without a number is left out.
    for (int32_t i = 0; i < std::min(win.bonuschance_itemids.Count(), win.bonuschance_values.Count()); ++i)
        items.Add({win.bonuschance_itemids[i], win.bonuschance_values[i]});
    return items;
}

List<WinEntry> WinEntry::Of(const WinParamter& win) {
    const StageContext& stage = GetStageContext();
    List<WinEntry> row = List<WinEntry>::Empty();
    // Drops entries with an id or number below 1, so the calls below can pass zeros.
    const auto add = [&](int32_t id, int32_t num, Mark why = Mark::None) {
        if (id > 0 && num > 0) row.Add({id, num, why});
    };
    const auto addItem = [&](Id id, int32_t num, Mark why = Mark::None) { add(static_cast<int32_t>(id), num, why); };

    addItem(Id::FreeJewel, win.jewel_paid);
    addItem(Id::Acorn, stage.IsMasterQuestStage ? 0 : win.acorn);
    addItem(Id::MasterCup, win.mastercup);
    if (win.crystal_shards > 0) {
        addItem(Id::CrystalShard, win.crystal_shards);
        // Last() is the shard entry, because the check above ensures that the line before added
        // it.
        row.Last().Before = win.crystal_before;
        row.Last().Whole = win.crystal_complete;
    }
    addItem(Id::BingoEventTicket, win.bingo_eventPoint);
    const StageEvent* event = StageEvent::Current();
    const Id token = event ? event->Token : Id::None;
    if (EventProgress::IsToken(static_cast<int32_t>(token)) && win.event_token_point > 0) {
        // With 5 event points and 10 board tokens, the entry shows 10, is marked FirstTime and
        // keeps 5 in NumAtFirst.
        const bool isDouble = win.board_tokens > win.event_token_point;
        addItem(token, win.board_tokens, isDouble ? Mark::FirstTime : Mark::None);
        row.Last().NumAtFirst = isDouble ? win.event_token_point : 0;
    }
    const Mark monster = stage.PuzzleEmergencyValidStage ? Mark::Monster : Mark::None;
    for (int32_t i = 0; i < std::min(win.reward_itemids.Count(), win.reward_values.Count()); ++i) {
        const int32_t id = win.reward_itemids[i];
        // In an emergency stage all rewards get the Monster mark, tokens included. Elsewhere only
        // tokens are marked.
        const Mark why = monster == Mark::None && EventProgress::IsToken(id) ? Mark::Repel : monster;
        // Adds up the acorns of the stage and of a quest that ends with it.
        WinEntry* same = row.Find([&](const WinEntry& entry) { return entry.ItemId == id && entry.Why == why; });
        // With 3 acorns from the stage and 20 from a quest, one entry shows 23. Marked rewards
        // stay separate entries.
        if (same && why == Mark::None) same->Num += std::max(win.reward_values[i], 0);
        else add(id, win.reward_values[i], why);
    }
    // Added after the loop, so rewards with the same id aren't merged into these two.
    addItem(Id::SearchEventFreePickaxe, win.searchEvent_PickaxePoint);
    addItem(Id::FashionFortunePoint, win.fashionFortune_FortunePoint);
    return row;
}
