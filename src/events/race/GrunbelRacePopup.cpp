/*
 * Plays one race from the opening of the screen to the prize. Fill builds the scene and the cards
 * from a RaceDuel. The first call of Due then starts Perform, which either shows the start and
 * offers the buttons, or goes straight to Decide when the race is already decided. Later calls of
 * Due watch for the end of the time. Decide lets the duel settle with the server while the finish
 * is shown, then brings out the prizes. m_IsSkipping cuts the large texts short, and a missing 3D
 * scene is tolerated throughout.
 */
#include "events/race/GrunbelRacePopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "characters/PortraitStudio.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/sound/SoundClip.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "events/ScheduleManager.h"
#include "events/frame/EventStartPopup.h"
#include "events/race/GrunbelRaceField.h"
#include "events/race/GrunbelRaceRewardPopup.h"
#include "events/race/GrunbelRaceUserUnitController.h"
#include "events/race/RaceDuel.h"
#include "popups/items/GetRewardPopup.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "ui/dialogs/CommonPopup.h"

DESCRIBE(GrunbelRacePopup::Side, FIELD(Card), FIELD(Face), FIELD(Way), FIELD(Icon));
COMPONENT(GrunbelRacePopup, BASE(EventScreen), FIELD(Sides), FIELD(LeftIcon), FIELD(RightIcon), FIELD(PlayButton),
          FIELD(PuzzlePlayButton), FIELD(GetRewardButton), FIELD(CloseButton), FIELD(InfoButton), FIELD(Skip),
          FIELD(Minimap), FIELD(BlockTime), FIELD(PerformanceText), FIELD(Items), FIELD(Portraits),
          FIELD(FieldObjectTemplate), OPERATION(OnClick_Play), OPERATION(OnClick_GetReward), OPERATION(OnClick_Skip));

using Goal = RaceDuel::Goal;
using Track = GrunbelRaceField;
using Seen = Data::User::IEventSave::FlagBit;

namespace {

Shared<RaceDuel> s_Duel; // the race for the next screen that opens

void PlaySound(int32_t sound) { SoundManager::Instance()->Play(sound, {.Priority = 127}); }

// Runs to its end and saves the prizes, even if the screen closes before.
Task<List<WinEntry>> Settle(Shared<RaceDuel> duel) {
    List<WinEntry> won;
    // Finish fills the list only when it succeeds, so after a failure the list comes back empty
    // and the screen offers no prize. The task has its own share of the duel, which keeps it alive
    // until the end.
    co_await duel->Finish(won);
    co_return won;
}

} // namespace

Task<GameEvent::Left> GrunbelRacePopup::Show(const GameEvent& event, Shared<RaceDuel> duel, bool isOverResult) {
    // Fill takes the duel from here, so it must be set before the screen opens.
    s_Duel = duel;
    const Left left = co_await EventScreen::Show(event, isOverResult);
    // From now on, a screen that opens without a duel builds its own from the current save instead
    // of showing this one again.
    s_Duel = nullptr;
    co_return left;
}

void GrunbelRacePopup::Fill() {
    m_Duel = s_Duel ? s_Duel : New<RaceDuel>(ScheduleManager::Instance()->mCurrentSave_GrunbelRace());
    // With m_HasBegun cleared, the next call of Due performs the race from the beginning.
    m_HasBegun = m_IsSkipping = m_IsDone = false;
    m_Won = {};
    m_Field = nullptr;
    // Loads the sound in advance: at the end, hooves and horn start in the same frame, and a sound that isn't loaded
    // would lose its port.
    ResManager::Instance()->AddressableLoadAsset<SoundClip>(AddressableKeyEnum::RC_SE_286, {},
                                                            ResManager::CachePriority::Se);
    // Without a scene m_Field stays null. Cards, map and prizes work all the same, so each use of
    // the field has to check it.
    if (const Ref<SceneObject> place = Enter(FieldObjectTemplate)) m_Field = place->GetComponent<Track>();
    PerformanceText->GetSceneObject()->SetActive(false);
    BlockTime->SetActive(true);
    for (const Ref<RewardUnit>& item : Items) item->GetSceneObject()->SetActive(false);
    if (m_Field) m_Field->Dress(*m_Duel);
    // The start is shown once per race, and not if the race was decided before the player saw it.
    // In that case the cards show the real scores at once; otherwise they begin at 0 and Begin
    // counts them up.
    const bool isFirst = m_Duel->Result() == Goal::Running && !Save()->Has(Seen::WatchedStartRace);
    ShowRacers(isFirst);
    ShowButtons(Buttons::None);
    if (!m_Field) return;
    if (isFirst) m_Field->Stand();
    else if (m_Duel->Result() == Goal::Draw) m_Field->GiveUp(m_Duel->Lead());
    else m_Field->Run(m_Duel->Lead());
}

// --- The current state

void GrunbelRacePopup::ShowRacers(bool fromStart) {
    if (m_Duel->Player()) { // the clothes may have changed meanwhile
        // This is the same object as in the save's list of racers, so the saved entry changes too.
        m_Duel->Player()->Name = Data::UserData::Instance()->mPlayer->UserName;
        *m_Duel->Player()->UserMewkinData = VisitMyMewkinData::OfPlayer();
    }
    // With equal scores the player counts as leading.
    const bool leads = m_Duel->Score() >= m_Duel->RivalScore();
    const int32_t scores[] = {m_Duel->Score(), m_Duel->RivalScore()};
    const Shared<RaceDuel::Racer> racers[] = {m_Duel->Player(), m_Duel->Rival()};
    for (int32_t i = 0; i < Sides.Count(); ++i) {
        const bool isMine = i == Track::Mine;
        Sides[i].Icon->SetEnabled(racers[i] != nullptr);
        if (racers[i]) Portraits->Show(*racers[i]->UserMewkinData->GetDressUpSaveData(), Sides[i].Icon);
        // The rank is 1 for the leader and 2 for the other. If the player leads, isMine != leads
        // is false for the player (rank 1) and true for the rival (rank 2). If the player is
        // behind, it is the other way round. Rank 0 means that there is no racer.
        Sides[i].Card->Setup({.Name = racers[i] ? racers[i]->Name : Text(""),
                              .Rank = racers[i] ? 1 + (isMine != leads) : 0,
                              .Score = fromStart ? 0 : scores[i],
                              .TargetScore = m_Duel->Target(),
                              .Who = racers[i],
                              .IsMine = isMine},
                             Portraits);
        ShowWay(i, fromStart ? 0 : static_cast<float>(scores[i]), 0);
    }
}

// Despite its name, share is a score; it becomes a fraction of the target here. With 50 of 100
// points the face stands at 70 + 774 * 0.5 = 457. The strip then is 457 - 28 = 429 wide with its
// middle at 242.5, so it reaches from 28 exactly to the face.
void GrunbelRacePopup::ShowWay(int32_t side, float share, float seconds) {
    constexpr float Begin = 70, Long = 774, Before = 28; // positions on the map
    // The target is 0 if there is no schedule or manifest; the 1 avoids a division by zero.
    const float target = static_cast<float>(std::max(m_Duel->Target(), 1));
    const float end = Begin + Long * std::clamp(share / target, 0.0f, 1.0f);
    const Ref<RectTransform>&face = Sides[side].Face, &way = Sides[side].Way;
    const Vector2 size{end - Before, way->SizeDelta().y}, middle{Before + size.x / 2, way->AnchoredPosition().y};
    // Position and width of the strip change over the same time as the face. Otherwise its left
    // end would drift or its right end would come loose from the face.
    if (seconds > 0) {
        TweenAnchoredX(face, end, seconds);
        TweenAnchoredPosition(way, middle, seconds);
        TweenSize(way, size, seconds);
        return;
    }
    face->SetAnchoredPosition({end, face->AnchoredPosition().y});
    way->SetAnchoredPosition(middle);
    way->SetSizeDelta(size);
}

// An arrow at the edge shows where a racer is that is out of sight.
void GrunbelRacePopup::ShowFar() {
    // A positive lead means that the rival is behind, thus on the left. With 700 against 200
    // points of 1000 the lead is 0.5, which is above 0.4, so the left arrow appears.
    const float lead = m_Duel->Lead();
    const bool isFar = m_Field && m_Duel->Rival() && std::abs(lead) > Track::FarOff;
    LeftIcon->SetActive(isFar && lead > 0);
    RightIcon->SetActive(isFar && lead < 0);
}

void GrunbelRacePopup::ShowButtons(Buttons which) {
    // Race offers everything for playing on, Prize only the button for the prize, without a way to
    // close, and End only the close button. None is for animations and offers the skip button.
    const bool isRace = which == Buttons::Race, isEnd = which == Buttons::Prize || which == Buttons::End;
    PlayButton->SetActive(isRace);
    PuzzlePlayButton->SetActive(isRace);
    InfoButton->SetActive(isRace);
    GetRewardButton->SetActive(which == Buttons::Prize);
    CloseButton->SetActive(isRace || which == Buttons::End);
    Minimap->SetActive(!isEnd);
    Skip->SetActive(which == Buttons::None);
    // Both arrows go out in each state, so ShowFar has to be called after this method.
    LeftIcon->SetActive(false);
    RightIcon->SetActive(false);
}

// --- The course of the race

Task<> GrunbelRacePopup::Due() {
    // The exchange returns the old value, so just the first call after Fill performs the race.
    // Later calls lead to SeeEnd only if the time is over, the duel still counts as running and no
    // ending has been shown; otherwise they return an empty task.
    if (!std::exchange(m_HasBegun, true)) return Perform();
    return !m_IsDone && m_Duel->Result() == Goal::Running && IsOver() ? SeeEnd() : Task<>();
}

// Called when the time runs out while the player is watching.
Task<> GrunbelRacePopup::SeeEnd() {
    // The scores known here may be old, so the result is fetched first. Refresh also judges the
    // race anew, which is why IsDecided is asked after it.
    if (!co_await m_Duel->Refresh() || !m_Duel->IsDecided()) co_return Leave(Left::Closed); // it opens again by itself
    ShowRacers(false);
    // Takes away the buttons for playing before the ending starts, and brings the skip button
    // instead.
    ShowButtons(Buttons::None);
    if (m_Field && m_Duel->Result() == Goal::Draw) m_Field->GiveUp(m_Duel->Lead());
    co_await Decide();
}

Task<> GrunbelRacePopup::Perform() {
    if (m_Field) co_await m_Field->WaitForCats();
    // A decided race needs neither the start nor the buttons for playing.
    if (m_Duel->IsDecided()) co_return co_await Decide();
    if (!Save()->Has(Seen::WatchedStartRace)) co_await Begin();
    ShowButtons(Buttons::Race);
    ShowFar();
}

Task<> GrunbelRacePopup::Begin() {
    constexpr float Runs = 0.9f;
    // Marked and saved before the animation, so a start that is interrupted isn't played again.
    Save()->Set(Seen::WatchedStartRace);
    Data::UserData::Instance()->SaveEventData();
    PlaySound(AddressableKeyEnum::RC_SE_285);
    co_await Announce("SPRANKING_GRUNBELRACE_READY", 1.1f);
    if (m_Field) m_Field->Run(m_Duel->Lead());
    for (int32_t i = 0; i < Sides.Count(); ++i) {
        const int32_t score = i == Track::Mine ? m_Duel->Score() : m_Duel->RivalScore();
        // The card counts up in 0.9 seconds as well, so the number and the face on the map arrive
        // together.
        Sides[i].Card->CountUp(score);
        ShowWay(i, static_cast<float>(score), Runs);
    }
    PlaySound(AddressableKeyEnum::RC_SE_286);
    co_await Announce("SPRANKING_GRUNBELRACE_START", 1.0f);
}

// The server and the save finish the race while the player sees the goal.
Task<> GrunbelRacePopup::Decide() {
    constexpr float SignSwings = 0.8f;
    const Goal result = m_Duel->Result();
    if (result == Goal::ByeWin)
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("SPRANKING_GRUNBELRACE_BYEWIN_TITLE"),
                                  LocalizeManager::GetWording("SPRANKING_GRUNBELRACE_BYEWIN_BODY"));
    // Starts before the finish is shown, so that the request runs during the animation. The notice
    // above comes first: a win without an opponent isn't settled until the player has answered it.
    const auto settling = StartProcessTask(Settle(m_Duel));
    const bool hasWon = m_Duel->HasWon();
    BlockTime->SetActive(false);
    // Without a winner nobody runs to the goal and no card is marked.
    if (result != Goal::Draw) {
        PlaySound(AddressableKeyEnum::RC_SE_286);
        if (hasWon) PlaySound(AddressableKeyEnum::RC_SE_030);
        if (m_Field) co_await m_Field->Finish(hasWon);
        Sides[hasWon ? Track::Mine : Track::Other].Card->DrawWinner();
    }
    PlaySound(hasWon ? AddressableKeyEnum::RC_SE_117 : AddressableKeyEnum::RC_SE_049);
    const char* const text = result == Goal::Draw ? "SPRANKING_GRUNBELRACE_NOWINNER"
                             : hasWon             ? "SPRANKING_GRUNBELRACE_YOUWIN"
                                                  : "SPRANKING_GRUNBELRACE_YOOULOSE";
    TitleText->SetText(LocalizeManager::GetWording(text));
    TweenPunchScale(TitleText->GetTransform()->Parent(), {0.12f, 0.12f, 0}, SignSwings, 3);
    // The animation can be over before the server has answered. Skipping doesn't shorten this
    // wait, because the buttons below depend on the prizes.
    co_await Until([&] { return !settling.IsRunning(); });
    m_IsDone = true;
    // Without a result m_Won stays empty, as Fill left it, and the player gets the close button
    // instead of the prize button.
    if (settling.Result()) m_Won = *settling.Result();
    ShowPrizes();
    ShowButtons(m_Won.IsEmpty() ? Buttons::End : Buttons::Prize);
}

// Shows a large text over the track, for this time or until the player taps.
Task<> GrunbelRacePopup::Announce(const char* text, float seconds) {
    constexpr float Lands = 0.3f, Larger = 1.6f;
    const Ref<Transform> label = PerformanceText->GetTransform();
    PerformanceText->SetText(LocalizeManager::GetWording(text));
    PerformanceText->GetSceneObject()->SetActive(true);
    label->SetLocalScale({Larger, Larger, 1});
    // The text starts at 1.6 times its size and lands at 1, going slightly beyond it because of
    // OutBack.
    TweenScale(label, 1, Lands).SetEase(Ease::OutBack);
    const double end = Time::Seconds() + seconds;
    // The flag stays set while the screen is busy, so one tap during the first text of Begin also
    // ends the second.
    co_await Until([this, end] { return m_IsSkipping || Time::Seconds() >= end; });
    PerformanceText->GetSceneObject()->SetActive(false);
}

// The prizes drop onto the counter one after another.
void GrunbelRacePopup::ShowPrizes() {
    constexpr float High = 260, Falls = 0.45f, Between = 0.15f, Apart = 196;
    // There may be more prizes than places on the counter. The rest isn't shown here, but
    // TakePrize passes on the whole list.
    const int32_t count = std::min(Items.Count(), m_Won.Count());
    for (int32_t i = 0; i < count; ++i) {
        Items[i]->GetSceneObject()->SetActive(true);
        Items[i]->Show(m_Won[i]);
        const Ref<RectTransform> place = Items[i]->GetSceneObject()->GetRect();
        // A tween still running on this place would overwrite the new position.
        CompleteTweens(place);
        // Centres the row: three prizes stand at -196, 0 and 196, two at -98 and 98. Each starts
        // 260 above its place and falls 0.15 seconds after the one before.
        place->SetAnchoredPosition({Apart * (static_cast<float>(i) - static_cast<float>(count - 1) / 2), High});
        TweenAnchoredY(place, 0, Falls).SetEase(Ease::OutBounce).SetDelay(Between * static_cast<float>(i));
    }
}

// --- The player's actions

void GrunbelRacePopup::OnUpdate() {
    EventScreen::OnUpdate();
    // Cleared when nothing runs any more, or the next text would vanish at once.
    if (m_IsSkipping && !IsBusy()) m_IsSkipping = false;
}

void GrunbelRacePopup::PushBackKey() {
    // While a prize waits, the back key takes it instead of leaving the screen.
    if (GetRewardButton->IsActive()) OnClick_GetReward();
    else if (Skip->IsActive()) OnClick_Skip();
    else EventScreen::PushBackKey();
}

void GrunbelRacePopup::OnClick_Skip() {
    // When idle there is nothing to skip, and Hurry would end the field's later animations at
    // once.
    if (!IsBusy()) return;
    m_IsSkipping = true;
    if (m_Field) m_Field->Hurry();
}

void GrunbelRacePopup::OnClick_Play() { Do(GrunbelRaceRewardPopup::Show(Event(), m_Duel->Prizes())); }

Task<> GrunbelRacePopup::ShowHelp() { co_await EventStartPopup::Show(Event(), false); }

void GrunbelRacePopup::OnClick_GetReward() { Do(TakePrize()); }

// The prize was granted before.
Task<> GrunbelRacePopup::TakePrize() {
    const bool hasWon = m_Duel->HasWon();
    const char* const text = hasWon ? "SPRANKING_GRUNBELRACE_REWARD_TEXT" : "SPRANKING_GRUNBELRACE_REWARD_LOSE_TEXT";
    // Hidden first, so that neither a second tap nor the back key can start this again.
    GetRewardButton->SetActive(false);
    for (const Ref<RewardUnit>& item : Items) item->GetSceneObject()->SetActive(false);
    co_await GetRewardPopup::ShowGrunbelRace(m_Won, LocalizeManager::GetWording(text), hasWon ? 1 : 2);
    Leave(Left::Closed);
}
