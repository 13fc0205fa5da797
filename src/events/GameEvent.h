#pragma once

#include "core/Prelude.h"
#include "core/define/Stage.h"
#include "engine/async/Task.h"
#include "engine/values/Nullable.h"

#include <functional>

namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
}
namespace Data::User {
class IEventSave;
}
struct WinEntry;
struct WinParamter;

// A kind of event with its own screens. Its folder below events contains everything that belongs to it: the screens,
// the rules, and the class through which the rest of the game uses it. That class registers itself, so no other code
// names the folder (see events/frame/ScreenEvent.h):
//     if (const GameEvent* bingo = GameEvent::Find(EVENTTYPE::BINGO)) co_await bingo->Show();
class GameEvent {
public:
    using Type = Define::Schedule::EVENTTYPE;

    // Returns null for a kind without screens. Such an event has no buttons, notices or results.
    static const GameEvent* Find(Type type);
    static const GameEvent* Find(Define::Stage::EventType stages); // the event that counts these stages
    // Returns the event that has a dialog at this address, or null.
    static const GameEvent* FindByDialog(std::string_view address);

    GameEvent(const GameEvent&) = delete;

    // The master ranking has no schedule; the player's save contains its rounds.
    static constexpr auto Masters = static_cast<Type>(-1);

    const Type Kind;
    const Define::Stage::EventType Stages; // the event's own stages, if it has some
    const char* const Name; // the start of its dialogs' addresses, which end with the number of the current design

    // The texts, stories and music of the running event. Null until its design is loaded.
    struct About {
        int32_t DataId = 0;
        Text Title, Detail;
        // The stories at its beginning and end; below 1 for none. The second ones are for players who have seen the
        // first.
        int32_t StartStory = 0, SecondStartStory = 0, EndStory = 0, SecondEndStory = 0;
        Text Music;
        float MusicVolume = 1, MusicPitch = 1; // relative to the normal values
        bool IsOver = false;                   // true if this player can only look at the results
    };
    virtual Nullable<About> Running() const = 0;
    virtual Shared<Data::User::IEventSave> Save() const = 0; // the player's progress, or null
    virtual Text AddressOf(const char* dialog) const;        // only for a running event

    // Called when the player meets a new event: drops what is left of the last one, unless the player has paid for
    // some of it. The home saves that.
    virtual void Begin() const {}
    // Called after the story of its beginning: tells players what they start with.
    virtual void Welcome() const {}
    // Shows the start dialog. Returns true if the player wants to see the event's screen.
    virtual Task<bool> Invite() const = 0;

    // What follows after the event's screen: nothing, something else such as one of its stages, or the event has ended.
    // Unseen means that the server hasn't provided the data.
    enum class Left : uint8_t { Closed, Plays, Ended, Unseen };
    virtual Task<Left> Show() const = 0;
    virtual Task<> LoadIcons() const; // the icons that its screen shows immediately
    virtual void PlayMusic(float fade) const;
    // Returns true if nothing more can come of this event. Another one of the same kind may be running, so it gets the
    // save of the event in question.
    virtual bool MayEnd(const Data::User::IEventSave&) const { return true; }
    virtual Task<> SellBox() const; // offers the box that its stages have filled, if it has one

    // Called when the results are over, and the player is still owed something (see IEventSave::IsOwed). Loads what is
    // needed, and throws if that fails. The returned function grants and saves what is left, and returns it. Null for
    // an event in which nothing is sold.
    using Settlement = std::function<List<WinEntry>()>;
    virtual Task<Settlement> Settle(Shared<Data::User::IEventSave>) const { return {}; }

    // Returns a task that shows over the result what a won stage has changed in the event, or null if there is nothing
    // to show.
    virtual Task<> TellWin(const Shared<WinParamter>&) const { return {}; }
    // Returns the task of the first event that has something to show, or null.
    static Task<> TellOfWin(const Shared<WinParamter>& win);

    // True if something is waiting that the home should point out, such as a boost.
    virtual bool HasReminder() const { return false; }
    virtual Task<> Remind() const { return {}; }

protected:
    GameEvent(Type type, const char* name, Define::Stage::EventType stages);
    virtual ~GameEvent();
};
