#pragma once

#include "events/GameEvent.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
class Template;
} // namespace engine
namespace Define::IslandTutorialData {
enum class Id : int32_t;
}
class EventPlace;

// The screen of an event, over the island. One thing happens on it at a time, and until that is over taps don't count.
// A screen is filled from the design and the save, says what is due by itself, and does what the player wants:
//     Task<> LogTrialPopup::Due() { return IsTaught() ? Task<>() : Teach(Lesson); }
//     void LogTrialPopup::OnClickTap(int32_t row) { Do(Jump(row)); }
// What a tap gives is decided and saved before it is shown, so a game that ends in the midst has lost nothing.
class EventScreen : public PopupBase {
public:
    using Left = GameEvent::Left;
    // What is open already closes, or stays behind it.
    static Task<Left> Show(const GameEvent& event, bool staysBehind = false);

    EventScreen();
    ~EventScreen() override;

    bool IsBusy() const;
    bool IsTeaching() const { return m_IsTeaching; }
    void OnClickHelp() { Do(ShowHelp()); }
    using PopupBase::Close;
    void Close() override; // the player leaves, when nothing goes on
    void Close(bool muteSe) override;

    void Open(bool autoLock, bool muteSe) override;
    void ScaleFit() override {} // its frame does
    void OnUpdate() override;

protected:
    using LessonId = Define::IslandTutorialData::Id;

    virtual void Fill() {} // each time the player comes to it
    // The next thing that comes before the player may act, or none. It is asked in each frame in which nothing goes on.
    virtual Task<> Due() { return {}; }
    virtual Task<> ShowHelp();
    virtual bool IsThrough() const; // nothing more can come of the event for this player

    // Nothing has happened since Due was asked last, so whoever asks others needn't do so again.
    bool HasSettled() const { return m_HasSettled; }

    void Do(const Task<>& job); // unless the screen is busy
    // Shows a place in the scene in place of the island, until the screen closes. None without a template.
    Ref<SceneObject> Enter(const Shared<Template>& place);
    // Others dim the place.
    virtual bool BelongsToPlace(const PopupBase& dialog) const { return &dialog == this; }
    void Leave(Left how);
    void OnClickPlay(); // one of the event's own stages

    const GameEvent& Event() const { return *m_Event; }
    const Shared<Data::User::IEventSave>& Save() const { return m_Save; }
    bool IsOver() const;      // nothing can be won any more
    bool IsForgotten() const; // and what was won can't be used either

    // Jobs that many have
    void NoteForLogs() const; // what the player gets and uses from now on belongs to the event, for the analytics
    static bool Knows(LessonId lesson);
    Task<> Teach(LessonId lesson);
    Task<> TellEnd(const char* text); // and leaves
    Task<> AddFriends();              // or visits one, and leaves

    Ref<Label> TitleText, RemainTimeText;

private:
    void Begin();
    bool BeginDue(); // returns false if nothing is due
    void Lighten();
    void ShowTime() const;
    void WatchPreviews();

    const GameEvent* m_Event = nullptr;
    Shared<Data::User::IEventSave> m_Save; // as long as the screen shows: the next event may begin meanwhile
    std::unique_ptr<EventPlace> m_Place;
    Task<> m_Job;
    Left m_Left{};
    bool m_IsBack = false; // it has been open before
    bool m_IsAlone = true; // no other dialog stays behind it
    bool m_IsTeaching = false, m_HasSettled = false;
    bool m_HasAsked = false; // Due was called since the last job ended
    bool m_IsBright = false; // nothing dims the place
    DESCRIBED(EventScreen);
};
