#pragma once

#include "core/Prelude.h"

// The data that analytics get both at the start and at the end of a play.
//     ActionLog::ActionLog_puzzle_starts record;
//     PlayFacts().CopyTo(record);
struct PlayFacts {
    Text play_id, stage_id, board_id, infinite_seg, item_id, chance, reward_item;
    int64_t stamina = 0, difficulty = 0, stage_type = 0, mewkin_id = 0, organism_id = 0, ev_id = 0, event_type = 0;
    int64_t ranking_id = 0, e_level = 0, rank_join_total = 0, rank_play_total = 0; // for the master quest
    int64_t quest_id = 0, quest_type = 0, stage_index = 0, interrupt_index = 0, occurrence_num = 0;
    bool IsTold = true; // false for quests and events that have no records

    PlayFacts();

    // Copies the fields that the record has.
    template <class Record>
    void CopyTo(Record& record) const {
#define COPY(Name) \
    if constexpr (requires { record.Name; }) record.Name = Name
        COPY(play_id);
        COPY(stage_id);
        COPY(board_id);
        COPY(infinite_seg);
        COPY(item_id);
        COPY(chance);
        COPY(reward_item);
        COPY(stamina);
        COPY(difficulty);
        COPY(stage_type);
        COPY(mewkin_id);
        COPY(organism_id);
        COPY(ev_id);
        COPY(event_type);
        COPY(ranking_id);
        COPY(e_level);
        COPY(rank_join_total);
        COPY(rank_play_total);
        COPY(quest_id);
        COPY(quest_type);
        COPY(stage_index);
        COPY(interrupt_index);
        COPY(occurrence_num);
#undef COPY
    }

private:
    void AddMasterQuest();
    void AddSubQuest();
    void AddEvent();
    void AddEmergency();
};
