#pragma once

#include "core/Prelude.h"
#include "core/define/Stage.h"
#include "engine/async/Task.h"
#include "engine/values/Nullable.h"

namespace Define::Schedule {
enum class EVENTTYPE : int32_t;
}
namespace Data::User {
class IEventSave;
}
struct WinParamter;

// A kind of event with screens of its own. All that belongs to it stands in its folder below events: the screens, the
// rules, and the class by which the rest of the game knows it. That one registers itself, so nobody else names the
// folder (events/frame/ScreenEvent.h shows how):
//     if (const GameEvent* bingo = GameEvent::Find(EVENTTYPE::BINGO)) co_await bingo->Show();
class GameEvent {
public:
    using Type = Define::Schedule::EVENTTYPE;

    // None for a kind without screens. Its buttons, notices and results stay away.
    static const GameEvent* Find(Type type);
    static const GameEvent* Find(Define::Stage::EventType stages); // for which these stages count
    // The one with a dialog at this address.
    static const GameEvent* FindByDialog(std::string_view address);

    GameEvent(const GameEvent&) = delete;

    // The master ranking, which has no schedule: the player's record keeps its terms.
    static constexpr auto Masters = static_cast<Type>(-1);

    const Type Kind;
    const Define::Stage::EventType Stages; // that count for it, if there are some
    const char* const Name; // begins the addresses of its dialogs, which end with the number of the running design

    // What players read and hear of the running one. None before its design has come.
    struct About {
        int32_t DataId = 0;
        Text Title, Detail;
        // Told when it begins and ends; below 1 for none. The second ones are for players who know the first.
        int32_t StartStory = 0, SecondStartStory = 0, EndStory = 0, SecondEndStory = 0;
        Text Music;
        float MusicVolume = 1, MusicPitch = 1; // of the usual ones
        bool IsOver = false;                   // for this player, who only looks at what he has reached
    };
    virtual Nullable<About> Running() const = 0;
    virtual Shared<Data::User::IEventSave> Save() const = 0; // what the player has reached, or none
    virtual Text AddressOf(const char* dialog) const;        // "BingoPopup_00001"; only of a running one

    // The player meets a new one: what he still had of the last one goes. The home saves it.
    virtual void Begin() const {}
    // He has heard how it begins, and is told what he got for a start.
    virtual void Welcome() const {}
    // Its own dialog tells what it is about. True when the player wants to see more.
    virtual Task<bool> Invite() const = 0;

    // What he wants after its screen: to go on with something else, to play one of its stages, or it is all over. There
    // was none when the server hasn't told what to show.
    enum class Left : uint8_t { Closed, Plays, Ended, Unseen };
    virtual Task<Left> Show() const = 0;
    virtual Task<> LoadIcons() const; // those that its screen shows at once
    virtual void PlayMusic(float fade) const;
    // Nothing more can come of it. Another one of its kind may run by then, so it is told which save it is about.
    virtual bool MayEnd(const Data::User::IEventSave&) const { return true; }
    virtual Task<> SellBox() const; // what its stages have put aside, if it has something like that

    // What the win of a stage has changed there, shown over the result, or none when there is nothing to tell.
    virtual Task<> TellWin(const Shared<WinParamter>&) const { return {}; }
    static Task<> TellOfWin(const Shared<WinParamter>& win); // of the first event that has something

    // Something waits there that players should hear of at home, such as a boost.
    virtual bool HasReminder() const { return false; }
    virtual Task<> Remind() const { return {}; }

protected:
    GameEvent(Type type, const char* name, Define::Stage::EventType stages);
    virtual ~GameEvent();
};
