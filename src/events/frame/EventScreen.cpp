#include "events/frame/EventScreen.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/define/IslandTutorialData.h"
#include "engine/ui/Label.h"
#include "events/frame/EventHelpPopup.h"
#include "events/frame/EventLessons.h"
#include "events/frame/EventPlace.h"
#include "home/player/HomeVisit.h"
#include "popups/items/GetMaterialPopup.h"
#include "popups/player/OptionFriendPopup.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/events/IEventSave.h"
#include "save/player/Player.h"
#include "ui/buttons/PreviewButton.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(EventScreen, BASE(PopupBase), FIELD(TitleText), FIELD(RemainTimeText), OPERATION(OnClickHelp),
          OPERATION(OnClickPlay));

EventScreen::EventScreen() = default;
EventScreen::~EventScreen() = default;

Task<GameEvent::Left> EventScreen::Show(const GameEvent& event, bool staysBehind) {
    using enum PopupManager::CloseType;
    const auto fill = [staysBehind](const Ref<EventScreen>& screen) { // the screen does the rest itself
        screen->m_IsBack = false;
        screen->m_IsAlone = !staysBehind;
    };
    const auto closed = co_await PopupManager::Instance()->ShowAndWait<EventScreen>(event.AddressOf("Popup"),
                                                                                    staysBehind ? Back : Close, fill);
    co_return closed ? closed->m_Left : Left::Closed;
}

void EventScreen::Open(bool autoLock, bool muteSe) {
    // A dialog may have hidden the screen, even during a job, which continues.
    if (!std::exchange(m_IsBack, true)) Begin();
    PopupBase::Open(autoLock, muteSe);
}

void EventScreen::Begin() {
    m_Event = GameEvent::FindByDialog(Id().View());
    m_Left = Left::Closed;
    m_Job = {};
    m_HasSettled = m_HasAsked = false;
    const auto about = m_Event ? m_Event->Running() : Nullable<GameEvent::About>();
    m_Save = about.HasValue() ? m_Event->Save() : nullptr;
    if (!m_Save) return; // the screen can only be closed then
    if (TitleText) TitleText->SetText(about.Value().Title);
    ShowTime();
    Fill();
    WatchPreviews();
}

// While a dialog is above the screen, it receives the taps.
bool EventScreen::IsBusy() const {
    return m_Job.IsRunning() || !IsPlayable() || PopupManager::Instance()->CurrentPopup().Get() != this;
}

void EventScreen::Do(const Task<>& job) {
    if (!IsBusy() && m_Save) m_Job = StartTask(this, OrClose(job)); // its buttons may be hidden meanwhile
}

void EventScreen::ShowTime() const {
    if (!RemainTimeText) return;
    const int64_t left = m_Save->GetInvalidRemainTime();
    const auto time = DateTimeUtil::RemainTimeMsg(left);
    RemainTimeText->SetText(left < 1          ? LocalizeManager::GetWording("COMMON_OUTOFTERM")
                            : time.IsTenYears ? Text() // no end is shown
                                              : time.Message);
}

void EventScreen::OnUpdate() {
    if (!m_Save) return;
    Lighten();
    ShowTime();
    if (IsBusy()) {
        m_HasSettled = m_HasAsked = false;
        return;
    }
    BeginDue();
}

bool EventScreen::BeginDue() {
    m_HasAsked = true;
    Task<> due = Due();
    // Announces new materials. If other dialogs are open, the home does that later.
    if (!std::exchange(m_HasSettled, true) && !due && m_IsAlone) due = GetMaterialPopup::ShowNew();
    if (!due) return false;
    m_Job = StartTask(this, OrClose(due));
    m_HasAsked = false; // the job may have ended already, and something else may be due
    return true;
}

void EventScreen::OnClickPlay() {
    if (!IsBusy() && m_Save && !IsOver()) Leave(Left::Plays);
}

// The player may press the back key before the first frame in which something due can start, such as the presents of an
// event that is over. Closing would lose them.
void EventScreen::Close() {
    if (IsBusy() || (m_Save && !m_HasAsked && BeginDue())) return;
    Leave(m_Save && IsThrough() ? Left::Ended : Left::Closed);
}

void EventScreen::Close(bool muteSe) {
    m_Place = nullptr;
    PopupBase::Close(muteSe);
}

Ref<SceneObject> EventScreen::Enter(const Shared<Template>& place) {
    m_Place = nullptr;
    if (!place) return {};
    m_Place = std::make_unique<EventPlace>(place);
    m_IsBright = false;
    Lighten();
    return m_Place->Root();
}

void EventScreen::Lighten() {
    const Ref<PopupManager> dialogs = PopupManager::Instance();
    const Ref<PopupBase> front = dialogs->CurrentPopup();
    const bool isBright = m_Place && front && BelongsToPlace(*front);
    if (isBright == std::exchange(m_IsBright, isBright)) return;
    isBright ? dialogs->SetBlackFilterColor(Color::Clear) : dialogs->SetBlackFilterColorDefault();
}

void EventScreen::Leave(Left how) {
    m_Left = how;
    PopupBase::Close();
}

bool EventScreen::IsOver() const { return m_Save->GetInvalidRemainTime() < 1; }
bool EventScreen::IsForgotten() const { return m_Save->GetBufferedRemainTime() < 1; }
bool EventScreen::IsThrough() const { return IsOver(); }

Task<> EventScreen::ShowHelp() { return EventHelpPopup::Show(*m_Event); }

void EventScreen::NoteForLogs() const {
    Data::UserData::Instance()->mActionLogSaves->mLastEventID = m_Save->GetActionLogEventID();
}

bool EventScreen::Knows(LessonId lesson) {
    return Data::UserData::Instance()->mPlayer->IslandTutorialFlag.IsOn(lesson);
}

// Shows the lesson once, even if parts of it can't be shown. The island's lessons aren't used here, because they wait
// until all dialogs are closed.
Task<> EventScreen::Teach(LessonId lesson) {
    const RaisedFlag teaching(m_IsTeaching);
    co_await EventLessons::Play(GetSceneObject(), lesson);
    Data::UserData::Instance()->mPlayer->IslandTutorialFlag.On(lesson);
    Data::UserData::Instance()->SavePlayerData();
}

Task<> EventScreen::TellEnd(const char* text) {
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                              LocalizeManager::GetWording("COMMON_ITEM_USELIMIT_EXPIRE_TITLE"),
                              LocalizeManager::GetWording(text));
    Leave(Left::Ended);
}

Task<> EventScreen::AddFriends() {
    using Friends = OptionFriendPopup;
    const Text host = co_await Friends::Show(Friends::TAB_TYPE::RecommendationList, Friends::Source::Event);
    if (!host.IsEmpty()) co_await Visit(host, HomeVisit::VisitType::FriendPop);
}

// The visit closes this screen, whose jobs may end then. So it is a task of the process.
Task<> EventScreen::Visit(Text friendId, HomeVisit::VisitType type) {
    co_await StartProcessTask(HomeVisit::Go(friendId, type, {this, [this] { Leave(Left::Closed); }}));
}

// Adds a preview on the player's cat to the prizes.
void EventScreen::WatchPreviews() {
    for (const Ref<PreviewButton>& button : GetSceneObject()->GetComponents<PreviewButton>(Search::Below, true))
        button->PreClickValidation = [this] { return !IsBusy(); };
}
