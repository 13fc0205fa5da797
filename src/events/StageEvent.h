#pragma once

#include "core/Prelude.h"
#include "core/define/Item.h"
#include "core/define/Stage.h"

#include <span>

namespace Data::User {
class EventStageSave;
class IEventSave;
} // namespace Data::User

// What a stage asks of the event for which it is played, and the rest of the game of that event. A kind is a row, so
// nobody needs to know which one it is:
//     if (const StageEvent* event = StageEvent::Current(); event && event->Reached()) ...
struct StageEvent {
    using Type = Define::Stage::EventType;

    static const StageEvent* Find(Type type);
    static const StageEvent* Current(); // of the stage that is made ready or played, or none
    // For the stages of the city only one event counts: the first that can be played for.
    static std::span<const StageEvent> All();

    Type Event;
    bool HasOwnStages;      // or else those of the city count
    Define::Item::Id Token; // which its stages bring; not an item to keep
    const char* Atlas;      // with its scenery

    // What there is at the moment. None without its schedule, and no design before that has come.
    Shared<Data::User::IEventSave> (*Save)();
    Nullable<int32_t> (*DataId)();

    // Its own stages, by their place in its list
    struct Stage {
        int32_t Id = 0, Moves = 0; // more moves than elsewhere
    };
    int32_t (*Count)();
    Stage (*At)(int32_t index); // none beyond the last
    List<Text> (*Songs)();

    // After a win the player may be offered two or three times its tokens for jewels: from so many on, at a rate in ten
    // thousand.
    struct Again {
        int32_t Least = 0, Rate = 0, Times = 2;
    };
    Again (*MoreForJewels)();
    int32_t Product; // as which the shop sells them; 0 for none

    // Of one with its own stages.
    Shared<Data::User::EventStageSave> Reached() const;
};
