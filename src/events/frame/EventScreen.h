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
namespace HomeVisit {
enum class VisitType : int32_t;
}
class EventPlace;

// The base class of event screens. Only one thing happens at a time, and taps are ignored until it is over. A derived
// class displays the design and the save, returns what is due, and handles taps:
//     Task<> LogTrialPopup::Due() { return IsTaught() ? Task<>() : Teach(Lesson); }
//     void LogTrialPopup::OnClickTap(int32_t row) { Do(Jump(row)); }
// The result of a tap is granted and saved before it is shown, so a crash loses nothing.
class EventScreen : public PopupBase {
public:
    using Left = GameEvent::Left;
    // Closes the open dialogs, or hides them behind the screen.
    static Task<Left> Show(const GameEvent& event, bool staysBehind = false);

    EventScreen();
    ~EventScreen() override;

    bool IsBusy() const;
    bool IsTeaching() const { return m_IsTeaching; }
    void OnClickHelp() { Do(ShowHelp()); }
    using PopupBase::Close;
    void Close() override; // does nothing while the screen is busy
    void Close(bool muteSe) override;

    void Open(bool autoLock, bool muteSe) override;
    void ScaleFit() override {} // its frame adapts to the window
    void OnUpdate() override;

protected:
    using LessonId = Define::IslandTutorialData::Id;

    virtual void Fill() {} // called each time the player comes to the screen
    // Returns what must happen before the player may act, or null. Called in each frame while the screen isn't busy.
    virtual Task<> Due() { return {}; }
    virtual Task<> ShowHelp();
    virtual bool IsThrough() const; // true if the event has nothing more for this player

    // True if nothing has happened since the last call of Due, so that expensive checks can be skipped.
    bool HasSettled() const { return m_HasSettled; }

    void Do(const Task<>& job); // does nothing while the screen is busy
    // Shows a 3D scene instead of the island until the screen closes. Returns null without a template.
    Ref<SceneObject> Enter(const Shared<Template>& place);
    // Dialogs for which this returns false dim the scene.
    virtual bool BelongsToPlace(const PopupBase& dialog) const { return &dialog == this; }
    void Leave(Left how);
    void OnClickPlay(); // plays one of the event's own stages

    const GameEvent& Event() const { return *m_Event; }
    const Shared<Data::User::IEventSave>& Save() const { return m_Save; }
    bool IsOver() const;      // nothing more can be won
    bool IsForgotten() const; // rewards can't be used any more, either

    // --- Common jobs
    void NoteForLogs() const; // assigns all further gains and uses to the event in the analytics
    static bool Knows(LessonId lesson);
    Task<> Teach(LessonId lesson);
    Task<> TellEnd(const char* text); // tells the player that it is over, and closes the screen
    Task<> AddFriends();              // opens the suggested friends, and leaves if the player wants to visit one
    Task<> Visit(Text friendId, HomeVisit::VisitType type);

    Ref<Label> TitleText, RemainTimeText;

private:
    void Begin();
    bool BeginDue(); // returns false if nothing is due
    void Lighten();
    void ShowTime() const;
    void WatchPreviews();

    const GameEvent* m_Event = nullptr;
    Shared<Data::User::IEventSave> m_Save; // kept while the screen is open, since the next event may start meanwhile
    std::unique_ptr<EventPlace> m_Place;
    Task<> m_Job;
    Left m_Left{};
    bool m_IsBack = false; // the screen was open before
    bool m_IsAlone = true; // no other dialog is hidden behind the screen
    bool m_IsTeaching = false, m_HasSettled = false;
    bool m_HasAsked = false; // Due was called since the last job
    bool m_IsBright = false; // the scene isn't dimmed
    DESCRIBED(EventScreen);
};
