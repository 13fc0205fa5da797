#pragma once

#include "core/Prelude.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"

#include <span>

namespace Data::User {
class EventStageSave;
class IEventSave;
} // namespace Data::User

// The connection between a stage and the event for which it is played. Each kind of event is a row, so other code
// needn't know which one it is:
//     if (const StageEvent* event = StageEvent::Current(); event && event->Reached()) ...
struct StageEvent {
    using Type = Define::Stage::EventType;

    static const StageEvent* Find(Type type);
    static const StageEvent* Current(); // the event of the current or prepared stage, or null
    // The city's stages count for only one event: the first in this list that can be played.
    static std::span<const StageEvent> All();

    Type Event;
    bool HasOwnStages;      // whether the event has its own stages; otherwise the city's count
    Define::Item::Id Token; // what its stages give; not stored as an item
    const char* Atlas;      // the atlas with its scenery

    // The player's save for the current event, and the id of its design. Null if there is none, or if the design isn't
    // loaded yet.
    Shared<Data::User::IEventSave> (*Save)();
    Nullable<int32_t> (*DataId)();

    // The event's own stages, by their index in its list.
    struct Stage {
        int32_t Id = 0, Moves = 0; // Moves are added to the stage's own
    };
    int32_t (*Count)();
    Stage (*At)(int32_t index); // returns an empty stage beyond the last one
    List<Text> (*Songs)();

    // After a win, players may be offered two or three times the tokens for jewels. Least is the smallest number of
    // tokens, Rate the probability in ten thousandths.
    struct Again {
        int32_t Least = 0, Rate = 0, Times = 2;
    };
    Again (*MoreForJewels)();
    int32_t Product; // the shop's product for that; 0 for none

    // Returns the save of an event with its own stages, and null for all others.
    Shared<Data::User::EventStageSave> Reached() const;
};
