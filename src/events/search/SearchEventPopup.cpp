/*
 * Runs the screen of the search event. The rules in m_Ruins decide what is open, damaged or
 * finished; the markers and the 3D field only display it, and may lag behind until an animation
 * has caught up. Fill shows the saved state, and Due then picks the automatic steps one by one,
 * beginning with the request to the server in Arrive. Both a tap of the player and a ruin finished
 * by friends lead through Dig, which hands over to the mining dialog and restores the map
 * afterwards. m_Answer keeps the last accepted response, from which the friends' cats are placed.
 */
#include "events/search/SearchEventPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ODRManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventItems.h"
#include "events/search/Ruins.h"
#include "events/search/SearchEventField.h"
#include "events/search/SearchEventMiningPopup.h"
#include "events/search/SearchEventRuins.h"
#include "guide/tutorials/TutorialTarget.h"
#include "home/puzzle/HomePowerUp.h"
#include "home/puzzle/HomeStages.h"
#include "popups/items/ItemExchangePopup.h"
#include "popups/items/ItemShortPopup.h"
#include "save/UserData.h"
#include "server/ApiRequest.h"
#include "server/ConnectingPanel.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"

COMPONENT(SearchEventPopup, BASE(HomeStageScreen), FIELD(AddFriendButtonObject), FIELD(AddFriendMessage),
          FIELD(SearchItemObject), FIELD(SearchItemMessage), FIELD(LoupeIcon), FIELD(HonorItemCheckObject),
          FIELD(AllCompleteEffectObject), FIELD(Mist), FIELD(SearchItemCountText), FIELD(SearchProgressText),
          FIELD(SearchItemIcon), FIELD(ProgressFill), FIELD(nameTagRoot), FIELD(Markers), FIELD(RuinsTemplate),
          FIELD(RuinsIconSprites), FIELD(UITopTransfroms), FIELD(UIBottomTransfroms), FIELD(FieldTemplate),
          OPERATION(OnClickAddFriend), OPERATION(OnClickNextRuins), OPERATION(OnClickPickaxeMessageClose));

using namespace tavro_App_API;

namespace {

constexpr float NearSeconds = 0.25f, FarSeconds = 0.5f;
constexpr int64_t Day = 86400;

// The number of the player's friends.
int32_t Friends() {
    if (!FriendManager::IsExist()) return 0;
    int32_t count = 0;
    // The dictionary is not limited to friends, so entries without the flag add nothing.
    for (const auto& [id, info] : FriendManager::Instance()->FriendInfoDataDic) count += info->IsFriend;
    return count;
}

} // namespace

SearchEventPopup::SearchEventPopup() = default;
SearchEventPopup::~SearchEventPopup() = default;

void SearchEventPopup::OnStart() {
    // Without an EventTrigger the map just can't be dragged, and m_HasLookedAround stays false.
    if (const Ref<EventTrigger> map = Markers->GetSceneObject()->GetComponent<EventTrigger>())
        map->OnDrag.Append(this, &SearchEventPopup::Drag);
}

// Shows the saved state at once; the server's response may update it.
void SearchEventPopup::Fill() {
    const Ref<ScheduleManager> schedules = ScheduleManager::Instance();
    m_Reached = schedules->mCurrentSave_SearchEvent();
    // The rules work on the same save object that this screen reads through m_Reached.
    m_Ruins = New<Ruins>(schedules->mCurrentSchedule_SearchEventData, m_Reached);
    // Without m_HasArrived, Due begins with Arrive and the balloons wait.
    m_HasArrived = m_HasNews = m_WantsStage = m_HasLookedAround = false;
    m_FriendsSeconds = m_Aside = 0;
    // Kept from the opening, so that Accept gets this number even if friends are added while the
    // screen is open.
    m_FriendsAtFirst = Friends();
    if (ODRManager::IsExist()) ODRManager::Instance()->SetMode(ODRManager::Mode::Event);
    m_Field = Enter(FieldTemplate)->GetComponent<SearchEventField>();
    m_Field->Initialize(m_Reached->LastDigNo, m_Answer, nameTagRoot);
    m_Field->CameraFocusPosition(m_Reached->LastDigNo, true);
    m_Selected = m_Reached->LastDigNo;
    // Needs the field, which supplies the camera and the positions. ShowRuins in turn needs the
    // markers.
    MakeMarkers();
    ShowRuins();
    ShowPickaxes();
    ShowProgress();
    for (const Ref<SceneObject>& part : {AddFriendMessage, SearchItemMessage, AllCompleteEffectObject})
        part->SetActive(false);
    AddFriendButtonObject->SetActive(!IsOver());
    // Covers the map until Arrive has its response.
    Mist->SetActive(true);
}

void SearchEventPopup::Close(bool muteSe) {
    // Undoes the mode that Fill has set.
    if (ODRManager::IsExist()) ODRManager::Instance()->SetMode(ODRManager::Mode::Island);
    HomeStageScreen::Close(muteSe);
}

// --- Display

void SearchEventPopup::MakeMarkers() {
    constexpr int32_t Gate = 4; // this locked group shows its mist; the others are asleep
    const auto& rows = ScheduleManager::Instance()->mCurrentSchedule_SearchEventData->RuinsDataList;
    RuinsTemplate->GetSceneObject()->SetActive(false);
    while (m_Markers.Count() < rows.Count()) m_Markers.Add(Instantiate(RuinsTemplate, Markers));
    // Markers are kept for the next opening. If the schedule has fewer ruins than there are
    // markers, the surplus is hidden.
    for (int32_t i = 0; i < m_Markers.Count(); ++i) {
        m_Markers[i]->GetSceneObject()->SetActive(i < rows.Count());
        if (i >= rows.Count()) continue;
        const auto& row = *rows[i];
        // Types count from 1 and sprites from 0, and a type outside the range gets the nearest
        // sprite: with four sprites, type 6 gives index 3 and type 0 gives index 0. The list must
        // not be empty.
        const int32_t icon = std::clamp(row.Type, 1, RuinsIconSprites.Count()) - 1;
        m_Markers[i]->Initialize(row.Id, row.MaxHp, RuinsIconSprites[icon],
                                 RuinsIconSprites[row.Type == Gate ? icon : 0], m_Field->View(),
                                 m_Field->GetRuinsWorldPostion(row.Id), [this](int32_t id) { OnClickRuinsButton(id); });
    }
}

Ref<SearchEventRuins> SearchEventPopup::MarkerOf(int32_t id) const {
    // Returns null for an id without a marker. ShowRuins and Dig don't check this, so each ruin in
    // the rules must have a row in the schedule.
    const auto* found = m_Markers.Find([&](const auto& marker) { return marker->Id() == id; });
    return found ? *found : nullptr;
}

// Shows the ruins as the player has last seen them.
void SearchEventPopup::ShowRuins() {
    using State = SearchEventRuins::State;
    for (const Shared<Ruins::Record>& ruin : m_Ruins->All()) {
        // Uses the earlier damage on purpose: ShowDigs later compares the marker with the current
        // damage and animates the difference.
        const int32_t id = ruin->Id, before = m_Ruins->DamageBefore(id), most = std::max(m_Ruins->Row(id).MaxHp, 1);
        const Ref<SearchEventRuins> marker = MarkerOf(id);
        marker->SetHpGauge(before);
        marker->SetState(ruin->isCompleted ? State::Completed : m_Ruins->IsOpen(id) ? State::Opend : State::Unopned);
        // The quilt shrinks with the damage: 30 out of 120 leaves 0.75 of it.
        m_Field->Show(id, !m_Ruins->IsOpen(id), 1 - static_cast<float>(before) / static_cast<float>(most),
                      ruin->isCompleted);
    }
    LoupeIcon->SetActive(!m_Ruins->AreAllDone());
}

void SearchEventPopup::ShowPickaxes() {
    // After the honor item has been taken, the count remains only as long as there are pickaxes
    // left.
    SearchItemObject->SetActive(!m_Reached->GotHonorItem || m_Ruins->Pickaxes() > 0);
    SearchItemCountText->SetText(Format("x{0}", m_Ruins->Pickaxes()));
    const auto show = [this](const Shared<Sprite>& icon) {
        // Without a sprite, the present one is kept.
        if (icon) SearchItemIcon->SetSprite(icon);
    };
    ItemHelper::GetIconSprite(static_cast<int32_t>(Define::Item::Id::SearchEventFreePickaxe), {this, show});
    HonorItemCheckObject->SetActive(m_Reached->GotHonorItem);
}

void SearchEventPopup::ShowProgress() {
    // A percentage of the current step, not of the whole event, so it can drop again when OpenStep
    // adds ruins.
    const int32_t share = m_Ruins->OfStep().Percent();
    SearchProgressText->SetText(Format(LocalizeManager::GetWording("SEARCHEVENT_PROGRESS"), share));
    ProgressFill->SetFillAmount(static_cast<float>(share) / 100);
}

void SearchEventPopup::Drag(PointerEvent& event) {
    // Movements count only while this screen is on top, not under a dialog.
    if (!m_Field || PopupManager::Instance()->CurrentPopup().Get() != this) return;
    m_Field->CameraMove(event.Movement);
    // Tells OnClickNextRuins to return to the chosen ruin first.
    m_HasLookedAround = true;
}

// After the honor item, further stages are no longer offered from here.
bool SearchEventPopup::MayPlay() const { return HomeStageScreen::MayPlay() && !m_Reached->GotHonorItem; }

bool SearchEventPopup::BelongsToPlace(const PopupBase& dialog) const {
    return HomeStageScreen::BelongsToPlace(dialog) || dynamic_cast<const SearchEventMiningPopup*>(&dialog);
}

// Moves the controls at the edges away during animations.
void SearchEventPopup::Slide() {
    constexpr float Away = 500, Out = 2500, In = 5000;
    const bool isAside = PopupManager::Instance()->CurrentPopup().Get() != this;
    // The controls need 0.2 seconds to leave, 500 at 2500 per second, and 0.1 seconds to come
    // back.
    const float to = isAside ? Away : 0, step = (isAside ? Out : In) * Time::Delta();
    // Goes towards the target by one step at most and can't overshoot: from 480 with a step of 40,
    // the target 500 lies between 440 and 520 and is reached exactly.
    const float next = std::clamp(to, m_Aside - step, m_Aside + step);
    if (next == m_Aside) return;
    m_Aside = next;
    for (const Ref<RectTransform>& part : UITopTransfroms) part->SetAnchoredPosition({0, m_Aside});
    for (const Ref<RectTransform>& part : UIBottomTransfroms) part->SetAnchoredPosition({0, -m_Aside});
}

void SearchEventPopup::ShowBalloons() {
    constexpr float Shows = 5;
    const bool isLastDay = m_Reached->GetInvalidRemainTime() < Day && !IsOver();
    // The reminder about pickaxes goes first. While it applies, the balloon about friends is not
    // started, even if no pickaxes are left to remind of.
    const bool mayRemind = isLastDay && !m_Reached->IsShowedSearchItemMessage && !m_Ruins->AreAllDone();
    SearchItemMessage->SetActive(mayRemind && m_Ruins->Pickaxes() > 0);
    const int64_t now = DateTimeUtil::NowSeconds();
    const auto& base = *ScheduleManager::Instance()->mCurrentSchedule_SearchEventData->BaseData;
    if (!mayRemind && !IsOver() && m_Reached->FriendAddBalloonEnableTime < now && Friends() < base.BorderAddFriend) {
        m_FriendsSeconds = Shows;
        // Saved at once, so that the balloon waits a day even if the game is restarted.
        m_Reached->FriendAddBalloonEnableTime = now + Day;
        Data::UserData::Instance()->SaveEventData();
    }
    // Runs only while the screen isn't busy, so a dialog pauses the balloon's time. Values below
    // zero just keep it hidden.
    m_FriendsSeconds -= Time::Delta();
    AddFriendMessage->SetActive(m_FriendsSeconds > 0);
}

void SearchEventPopup::OnClickPickaxeMessageClose() {
    // Saved, so that a reminder once closed doesn't return.
    m_Reached->IsShowedSearchItemMessage = true;
    SearchItemMessage->SetActive(false);
    Data::UserData::Instance()->SaveEventData();
}

void SearchEventPopup::OnUpdate() {
    HomeStageScreen::OnUpdate();
    // Slide and the balloons need the state that Fill creates.
    if (!m_Field || !m_Ruins) return;
    Slide();
    if (m_HasArrived && !IsBusy()) ShowBalloons();
}

// --- Automatic steps

Task<> SearchEventPopup::Due() {
    using enum LessonId;
    constexpr int64_t Pause = 300;
    // The order of the checks is the priority, and one call starts one step at most. A step has to
    // end its own condition, as Arrive does with m_HasArrived, or it would be chosen again and
    // block those below.
    if (!m_HasArrived) return Arrive();
    if (!IsOver() && !Knows(SearchEvent)) return TeachDigging();
    const auto& base = *ScheduleManager::Instance()->mCurrentSchedule_SearchEventData->BaseData;
    const int64_t now = DateTimeUtil::NowSeconds();
    // A time of 0 means that the lesson isn't planned; TeachFriends sets it back to that.
    if (!IsOver() && !Knows(SearchEventFriendAdd) && Friends() < base.BorderAddFriend &&
        m_Reached->SecondTutorialEnableTime > 0 && m_Reached->SecondTutorialEnableTime < now)
        return TeachFriends();
    // Cleared before the step starts, so that news arriving during ShowDigs is not lost.
    if (std::exchange(m_HasNews, false)) return ShowDigs();
    // The wish is dropped even if playing isn't possible now, so the dialog can't open
    // unexpectedly later.
    if (std::exchange(m_WantsStage, false) && MayPlay() && HomeGame::IsExist()) {
        HomeGame::Instance()->Stages->OpenPlayPopup(); // the dialog returns to this screen
        return {};
    }
    // A finished step opens the next one if the schedule has it. The honor item comes only after
    // the last step, and once it is taken the checks below get their turn.
    if (m_Ruins->OfStep().Percent() == 100) {
        if (ScheduleManager::Instance()->mCurrentSchedule_SearchEventData->StepRuinsIdDict.Contains(
                m_Reached->RuindStep + 1))
            return OpenStep();
        if (!m_Reached->GotHonorItem) return TakeHonor();
    }
    // Comes after the steps above, so that earned rewards are handed out before the remaining
    // pickaxes are exchanged.
    if (IsOver() && !m_Reached->IsEventEnd) return End();
    if (auto news = HomePowerUp::Announce()) return news;
    // Ask also sets m_AskedAt, so the pause counts from the last request of either kind. The
    // refresh runs in the background and reports through m_HasNews, while the player can go on.
    if (now > m_AskedAt + Pause && !m_Refreshing.IsRunning()) {
        m_AskedAt = now;
        m_Refreshing = StartTask(this, Refresh());
    }
    return HomeStageScreen::Due();
}

// Explains the ruin at which the player's cat is.
Task<> SearchEventPopup::TeachDigging() {
    // Falls back to the first marker if the chosen ruin has none.
    const Ref<SearchEventRuins> first = MarkerOf(m_Selected) ? MarkerOf(m_Selected) : m_Markers.First();
    const Ref<TutorialTarget> target = first->AddComponent<TutorialTarget>();
    target->Function = LessonId::SearchEvent;
    target->IndexPhase = 1;
    target->PositionTarget = first->GetTransform()->Find("Taught")->GetSceneObject(); // includes the number
    co_await Teach(LessonId::SearchEvent);
}

Task<> SearchEventPopup::TeachFriends() {
    // Cleared before the lesson, so that it isn't due a second time.
    m_Reached->SecondTutorialEnableTime = 0;
    co_await Teach(LessonId::SearchEventFriendAdd);
    co_await AddFriends();
}

// Returns false only if the server gave no answer. Offline counts as success, with m_Answer left
// as it is.
Task<bool> SearchEventPopup::Ask() {
    m_AskedAt = DateTimeUtil::NowSeconds();
    if (GetService().OfflineMode) co_return true; // uses the player's save only
    const auto answer = co_await ApiRequest::GetSearchEventStatus.Ask(ToText(m_Reached->ScheduleId), {.Mute = true});
    if (!answer) co_return false;
    // If the rules don't accept the response, the cats stay as the previous one placed them. The
    // player's state is then sent without waiting, and the result is still true, since the server
    // was reached.
    if (m_Ruins->Accept(*answer, m_FriendsAtFirst)) m_Answer = answer;
    // The server has lost some progress, so it gets the player's.
    else ApiRequest::PutSearchEventStatus(m_Ruins->Told(), {}, {}, {.Mute = true});
    co_return true;
}

// A failure stays silent here, unlike in Arrive, and the next try follows after the pause.
Task<> SearchEventPopup::Refresh() { m_HasNews = co_await Ask(); }

Task<> SearchEventPopup::Arrive() {
    constexpr float Opening = 0.3f;
    bool hasAnswered = false;
    {
        // The sign lives only in this block, so it is gone before the error dialog appears.
        const ConnectingPanel::Held sign(false); // appears if the request takes long
        hasAnswered = co_await Ask();
    }
    if (!hasAnswered) {
        co_await NetworkErrorPopup::Tell();
        co_return Leave(Left::Closed);
    }
    Mist->SetActive(false);
    co_await Seconds(Opening);
    m_Field->MyAvatarAnimationPlay("island_normal_wavehand");
    NoteForLogs();
    // Makes ShowDigs the next step in Due, even offline, so that changes since the last visit are
    // animated.
    m_HasArrived = m_HasNews = true;
}

Task<> SearchEventPopup::ShowDigs() {
    constexpr float After = 0.9f;
    // Taken before SeeChanges, while the rules still hold what the player hasn't seen.
    const List<int32_t> done = m_Ruins->DoneByFriends();
    m_Ruins->SeeChanges();
    for (const Ref<SearchEventRuins>& marker : m_Markers) {
        const int32_t id = marker->Id(), damage = m_Ruins->Damage(id), most = std::max(m_Ruins->Row(id).MaxHp, 1);
        if (!m_Ruins->IsOpen(id)) continue;
        const bool digs = damage > marker->ShownDamage();
        m_Field->SetPickaxeFlg(id, !m_Ruins->Of(id).isCompleted);
        // Ruins finished by friends are left out, because their gauge and quilt are animated in
        // the mining dialog below.
        if (!digs || done.Contains(id)) continue;
        marker->HpGaugeUpdate(damage, 1, After);
        m_Field->LiftQuilt(id, 1 - static_cast<float>(damage) / static_cast<float>(most));
    }
    // Places the cats by the new response, after the gauges have started.
    m_Field->Initialize(m_Reached->LastDigNo, m_Answer, nameTagRoot);
    // One after the other, since each opens its own dialog.
    for (const int32_t id : done) co_await Dig(id, true);
}

Task<> SearchEventPopup::OpenStep() {
    if (!m_Ruins->OpenStep()) co_return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_201, {.Priority = 127});
    for (const Ref<SearchEventRuins>& marker : m_Markers) {
        // The rules already count the new ruins as open, but their markers don't yet. This
        // difference picks exactly those that have to leave the mist.
        if (marker->CurrentState() != SearchEventRuins::State::Unopned || !m_Ruins->IsOpen(marker->Id())) continue;
        m_Field->CameraFocusPosition(marker->Id());
        co_await m_Field->LeaveMist(marker->Id());
        marker->SetState(SearchEventRuins::State::Opend);
    }
    ShowProgress();
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::CloseOnly, "",
                              LocalizeManager::GetWording("SEARCHEVENT_SECRET_2"));
}

Task<> SearchEventPopup::TakeHonor() {
    constexpr float Joy = 3;
    // Taken before the animation, so that the reward doesn't depend on the player waiting for its
    // end.
    const List<WinEntry> honor = m_Ruins->TakeHonor();
    AllCompleteEffectObject->SetActive(true);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_201, {.Priority = 127});
    m_Field->MyAvatarAnimationPlay("dance");
    co_await Seconds(Joy);
    AllCompleteEffectObject->SetActive(false);
    ShowPickaxes();
    co_await EventItems::Show(honor, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"));
}

Task<> SearchEventPopup::End() {
    const Ruins::Swap swap = m_Ruins->End();
    AddFriendButtonObject->SetActive(false);
    ShowPickaxes();
    // Without leftover pickaxes there is nothing to exchange, and the event ends without a dialog.
    if (swap.Pickaxes > 0)
        co_await ItemExchangePopup::Show(
            {static_cast<int32_t>(Define::Item::Id::SearchEventFreePickaxe), swap.Pickaxes}, {swap.Id, swap.Num});
}

// --- The player's actions

void SearchEventPopup::OnClickRuinsButton(int32_t id) {
    // After the end, or at an awake cat, a tap has no effect. A locked ruin only tells how much of
    // the step is missing.
    if (IsOver() || m_Ruins->Of(id).isCompleted) return;
    Do(m_Ruins->IsOpen(id) ? Dig(id, false) : TellLocked());
}

Task<> SearchEventPopup::TellLocked() {
    const Ruins::Share share = m_Ruins->OfStep();
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::CloseOnly, "",
                              Format(LocalizeManager::GetWording("SEARCHEVENT_SECRET_1"), share.Done, share.All));
}

Task<> SearchEventPopup::Dig(int32_t id, bool isDoneByFriends) {
    const Ref<SearchEventRuins> marker = MarkerOf(id);
    m_Selected = id;
    m_HasLookedAround = false;
    // Without a response, only the player's own cat remains, now at this ruin, and friends' cats
    // don't get in the way of the close view.
    m_Field->Initialize(id, nullptr, nullptr);
    for (const Ref<SearchEventRuins>& each : m_Markers) {
        each->SetHpGauge(m_Ruins->DamageBefore(each->Id())); // stops the gauge at its final value
        each->SetInteractable(each == marker);
    }
    marker->ChangeScale(1.3f, NearSeconds);
    nameTagRoot->GetSceneObject()->SetActive(false);
    co_await m_Field->ChangeModeRuinsDig(id, NearSeconds);
    // The other markers vanish only after the view has arrived, so they don't disappear in front
    // of the player.
    for (const Ref<SearchEventRuins>& each : m_Markers) each->GetSceneObject()->SetActive(each == marker);
    marker->SetSeen(false); // the dialog has its own gauge
    const auto left = co_await SearchEventMiningPopup::Show({.Rules = m_Ruins,
                                                             .Field = m_Field,
                                                             .Marker = marker,
                                                             .EventId = m_Reached->ScheduleId,
                                                             .IsDoneByFriends = isDoneByFriends});
    // From here on, each change made for the close view is taken back; a new one above needs its
    // counterpart here.
    marker->SetSeen(true);
    marker->ChangeScale(1, FarSeconds);
    m_Field->ChangeModeMapSearch(id, FarSeconds);
    for (const Ref<SearchEventRuins>& each : m_Markers) {
        each->GetSceneObject()->SetActive(true);
        each->SetInteractable(true);
    }
    nameTagRoot->GetSceneObject()->SetActive(true);
    // Brings the friends' cats back from the last accepted response.
    m_Field->Initialize(id, m_Answer, nameTagRoot);
    ShowPickaxes();
    ShowProgress();
    LoupeIcon->SetActive(!m_Ruins->AreAllDone());
    // The answer of this dialog is only noted. Due opens the stages later, once this task is over.
    if (left == SearchEventMiningPopup::Left::NoPickaxes)
        m_WantsStage = co_await ItemShortPopup::Show("SearchEventNoitemsPopup");
}

void SearchEventPopup::OnClickNextRuins() {
    if (IsBusy()) return;
    const int32_t count = m_Markers.Count();
    int32_t at = 0;
    while (at < count && m_Markers[at]->Id() != m_Selected) ++at;
    // If the player has moved the view, it first returns to the chosen ruin.
    for (int32_t i = std::exchange(m_HasLookedAround, false) ? 0 : 1; i <= count; ++i) {
        // Goes round in a circle: from index 3 of 5 it tries 4, 0, 1, 2 and then 3 itself.
        // Finished ruins are skipped, locked ones are not. If all are finished, the view stays.
        const int32_t id = m_Markers[(at + i) % count]->Id();
        if (m_Ruins->Of(id).isCompleted) continue;
        m_Selected = id;
        return m_Field->CameraFocusPosition(id);
    }
}
