/*
 * Runs the screen of the monster battle. Fill builds the helpers for the rules, the team, the
 * talks and the chest on one shared save, m_Reached, and then draws everything from it. Due picks
 * the next thing that has to happen by itself, such as forming a team, counting tokens or a fight,
 * and returns it as a task. The save keeps a "before" value beside some numbers: the screen draws
 * the old one until a task has counted it up. OnUpdate handles what depends on time, such as the
 * countdown and the resting view.
 */
#include "events/battle/CoopMonsterBattleESPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/IslandTutorialData.h"
#include "core/define/Schedule.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/puzzle/MonsterDatas.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/battle/BattleTeam.h"
#include "events/battle/CakeStorm.h"
#include "events/battle/CoopMonsterBattleBattleField.h"
#include "events/battle/CoopMonsterBattlePlayer.h"
#include "events/battle/CoopMonsterBattleTalks.h"
#include "events/battle/RewardBox.h"
#include "events/battle/RewardBoxButton.h"
#include "events/frame/EventItems.h"
#include "popups/items/RewardUnit.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/BriefCalls.h"
#include "session/ServiceState.h"
#include "ui/buttons/PreviewButton.h"

DESCRIBE(CoopMonsterBattleESPopup::GaugeRewardObject, FIELD(Gauge), FIELD(Text), FIELD(Icon), FIELD(Done));
COMPONENT(CoopMonsterBattleESPopup, BASE(HomeStageScreen), FIELD(MonsterName), FIELD(MonsterHp),
          FIELD(MissionDetailText), FIELD(MissionNumText), FIELD(MissionRemainTimeText), FIELD(StageDispIdText),
          FIELD(TalkWindowText), FIELD(DamageUIObject), FIELD(RepelNumText), FIELD(GaugeFillImage), FIELD(MissionIcon),
          FIELD(MissionFill), FIELD(Reward), FIELD(MissionIcons), FIELD(MewkinList), FIELD(GaugeRewardKillCount),
          FIELD(GaugeRewardClearQuestNum), FIELD(Board), FIELD(Plans), FIELD(StagePlayButton),
          FIELD(AttackNowButtonObject), FIELD(AttackUpButtonObject), FIELD(TeamChangeCoverObject),
          FIELD(AddFriendMessage), FIELD(RewardBoxObject), FIELD(Talks), FIELD(ExtraTokenObject), FIELD(MissionSuccse),
          FIELD(MissionFailure), FIELD(BurpObject), FIELD(WindowTalkObject), FIELD(SkipButtonObject), FIELD(Monster),
          FIELD(BattleField), OPERATION(OnClickTeamChange), OPERATION(OnClickAddFriend), OPERATION(OnClickAttackNow),
          OPERATION(OnClickAttackUp), OPERATION(OnClickRewardBox), OPERATION(OnClickMissionHelp),
          OPERATION(OnClickTimeLineSkip), OPERATION(OnClickTalk));

using Gauge = MonsterBattle::Gauge;

// How long a gauge or a number takes to count up.
static constexpr float CountSeconds = 0.6f;

CoopMonsterBattleESPopup::CoopMonsterBattleESPopup() = default;
CoopMonsterBattleESPopup::~CoopMonsterBattleESPopup() = default;

void CoopMonsterBattleESPopup::Fill() {
    // Comes first, because the battle, the team, the talks and the chest all work on this save and
    // must see each other's changes.
    m_Reached = Save().As<MonsterBattle::Reached>();
    m_Battle = New<MonsterBattle>(m_Reached->getMaster(), m_Reached);
    m_Team = New<BattleTeam>(m_Reached);
    // The player's clothes must be in the save before the field dresses its cats from it below.
    m_Team->DressOwn();
    m_Talk = New<BattleTalk>(m_Reached->getMaster(), m_Reached);
    m_Box = New<RewardBox>(m_Reached);
    m_Gained = {};
    m_HasToChat = true;
    NoteForLogs();
    m_News = nullptr;
    m_HasToldEnd = false;
    BriefCalls::EndPauses(); // the player expects the server to be asked again
    m_Field = Enter(BattleField)->GetComponent<CoopMonsterBattleBattleField>();
    for (int32_t place = 0; place < m_Reached->UserList.Count(); ++place)
        m_Field->ChangeMewkinDressUp(place, *m_Reached->UserList[place]);
    for (const Ref<SceneObject>& part : {MissionSuccse, MissionFailure, BurpObject, WindowTalkObject, SkipButtonObject,
                                         DamageUIObject->GetSceneObject(), AddFriendMessage})
        part->SetActive(false);
    Monster->SetActive(true);
    // Needs the field and the battle from above, since it draws the 3D scene as well as the board.
    ShowAll();
    ButtonShow(true);
}

bool CoopMonsterBattleESPopup::IsOfCity() const { return Event().Kind == GameEvent::Type::COOPMONSTERBATTLE_NS; }

// --- What shows

void CoopMonsterBattleESPopup::ShowMonster(const MonsterBattle::MonsterRow& monster, int32_t hp) {
    // Without the table or the entry, the name stays blank and the rest is shown as usual.
    const Shared<MonsterDatas> table = GetTables().MonsterData;
    const auto kind = table ? table->GetMonster(monster.MonsterId) : nullptr;
    MonsterName->SetText(kind ? LocalizeManager::GetWording(kind->wording_name) : Text(""));
    m_Hp = hp;
    MonsterHp->SetText(hp > 0
                           ? Format(LocalizeManager::GetWording("COOPMONSTERBATTLE_MONSTER_HP"), hp, monster.MonsterHp)
                           : LocalizeManager::GetWording("COOPMONSTERBATTLE_MONSTER_FULL"));
    const float share = static_cast<float>(hp) / static_cast<float>(std::max(monster.MonsterHp, 1));
    // A hungry monster keeps at least 1% of its gauge: 3 of 1000 would otherwise be almost
    // invisible. Only 0 empties it.
    GaugeFillImage->SetFillAmount(hp > 0 ? std::max(share, 0.01f) : 0);
    const List<WinEntry> prizes = m_Battle->PrizesOf(monster.RewardTableId);
    Reward->GetSceneObject()->SetActive(!prizes.IsEmpty());
    if (!prizes.IsEmpty()) Reward->Show(prizes.First());
}

void CoopMonsterBattleESPopup::ShowMission() {
    const auto mission = m_Battle->Mission();
    if (!mission) return;
    const auto& reached = *m_Reached->Mission;
    MissionDetailText->SetText(
        Format(LocalizeManager::GetWording(Format("COOPMONSTERBATTLE_MISSION_{0}", mission->Type)), mission->Num));
    // Types count from 1. Those outside the list use the first or the last icon.
    if (!MissionIcons.IsEmpty())
        MissionIcon->SetSprite(MissionIcons[std::clamp(mission->Type, 1, MissionIcons.Count()) - 1]);
    // Draws the progress that the player has already seen. CountMission adds the rest with an
    // animation.
    ShowMissionProgress(static_cast<float>(reached.BeforeMissionProgress));
    AttackNowButtonObject->SetActive(m_Battle->MayAttackNow());
    AttackUpButtonObject->SetActive(m_Battle->MayRaiseAttack() && !IsOver());
    ExtraTokenObject->SetActive(m_Reached->IsTokenBoost);
}

void CoopMonsterBattleESPopup::ShowMissionProgress(float done) {
    // A mission that needs 0 would otherwise divide by zero.
    const int32_t needed = std::max(m_Battle->Mission()->Num, 1);
    // Surplus isn't shown: 7 of 5 appears as 5 / 5.
    MissionNumText->SetText(Format("{0} / {1}", std::min(static_cast<int32_t>(done), needed), needed));
    MissionFill->SetFillAmount(std::min(done / static_cast<float>(needed), 1.0f));
}

void CoopMonsterBattleESPopup::Tell(const GaugeRewardObject& object, Gauge gauge, const char* left, const char* full) {
    const MonsterBattle::Progress progress = m_Battle->Of(gauge);
    // With 7 of 10 done, the gauge stands at 0.7 and the text names the 3 that are left. A full
    // gauge uses the other wording, which gets the current level instead.
    const float share = static_cast<float>(progress.Done) / static_cast<float>(std::max(progress.Needed, 1));
    object.Gauge->SetFillAmount(progress.IsFull ? 1 : share);
    object.Text->SetText(progress.IsFull ? Format(LocalizeManager::GetWording(full), m_Reached->CurrentLevel)
                                         : Format(LocalizeManager::GetWording(left), progress.Needed - progress.Done));
    object.Done->SetActive(progress.IsFull);
    const List<WinEntry> prizes = m_Battle->PrizesOf(gauge);
    if (!prizes.IsEmpty()) object.Icon->Show(prizes.First());
    // The icon shows the first prize, but the preview offers all the clothes among them. It is
    // disabled if there are none.
    List<int32_t> clothes = List<int32_t>::Empty();
    for (const WinEntry& prize : prizes)
        if (ItemHelper::IsDressUpItem(prize.ItemId)) clothes.Add(prize.ItemId);
    const Ref<PreviewButton> preview = object.Icon->GetComponent<PreviewButton>();
    preview->SetItems(clothes);
    preview->SetEnabled(!clothes.IsEmpty());
}

void CoopMonsterBattleESPopup::ShowGauges() {
    RepelNumText->SetText(m_Reached->CurrentLevel > 0 ? ToText(m_Reached->CurrentLevel) : Text(""));
    Tell(GaugeRewardKillCount, Gauge::Monsters, "COOPMONSTERBATTLE_GAUGE_MEDAL1", "COOPMONSTERBATTLE_GAUGE_MEDAL2");
    Tell(GaugeRewardClearQuestNum, Gauge::Stages, "COOPMONSTERBATTLE_GAUGE_QUEST1", "COOPMONSTERBATTLE_GAUGE_QUEST2");
}

int32_t CoopMonsterBattleESPopup::ColorsFor(int32_t monsters) const {
    const int32_t colors = m_Field->Sky()->Colors(), needed = std::max(m_Battle->Of(Gauge::Monsters).Needed, 1);
    // Rounds up, so the first monster already brings back a colour. With 7 colours and 20 monsters
    // needed, 1 monster gives 1 colour, 3 give 2, and 20 give all 7. More monsters can't exceed
    // the number of colours.
    return std::min((colors * monsters + needed - 1) / needed, colors);
}

void CoopMonsterBattleESPopup::ShowTeam() {
    for (int32_t place = 0; place < MewkinList.Count(); ++place) {
        const auto& member = *m_Reached->UserList[place];
        // Both the member's attack and the heap of cakes use the tokens from before the news, so
        // they agree until the new ones are counted up.
        MewkinList[place]->Setup(member, m_Reached->GetAttackUpBeforeToken(place));
        m_Field->ShowCakes(place, member.BeforeTokenNum);
    }
}

void CoopMonsterBattleESPopup::ShowAll() {
    const auto monster = m_Battle->Standing();
    m_Field->ShowMonster(*monster);
    ShowMonster(*monster, m_Reached->Monster->Hp);
    m_Field->Sky()->ShowColors(ColorsFor(m_Reached->CurrentLevel));
    ShowMission();
    ShowGauges();
    ShowTeam();
    StageDispIdText->SetText(ToText(m_Reached->CurrentStageDispID));
}

void CoopMonsterBattleESPopup::ButtonShow(bool enable) {
    for (const Ref<SceneObject>& part : Board) part->SetActive(enable);
    // These stay hidden after the end of the event, even when the rest of the board returns.
    for (const Ref<SceneObject>& part : Plans) part->SetActive(enable && !m_Reached->IsEventEnd);
    SkipButtonObject->SetActive(!enable);
    // The field makes room for the board by this flag, and OnUpdate reads it again for the play
    // button.
    m_Field->HasBoard = enable;
    ShowBox();
    // The three parts below have conditions of their own, so ShowMission decides about them.
    // Switching them on here could offer a purchase that isn't possible.
    if (enable) ShowMission();
    else
        for (const Ref<SceneObject>& part : {AttackNowButtonObject, AttackUpButtonObject, ExtraTokenObject})
            part->SetActive(false);
}

void CoopMonsterBattleESPopup::OnUpdate() {
    HomeStageScreen::OnUpdate();
    // Nothing can be updated until Fill has made the save and the field available.
    if (!m_Field || !m_Reached) return;
    // Seconds since the screen was last busy. The view may wander from the first quiet frame on.
    m_Quiet = IsBusy() ? 0 : m_Quiet + Time::Delta();
    m_Field->IsResting = m_Quiet > 0;
    Chat();
    InviteFriends();
    const int64_t left = m_Reached->GetMissionInvalidRemainTime();
    MissionRemainTimeText->SetText(IsOver() ? LocalizeManager::GetWording("COMMON_OUTOFTERM")
                                            : Format(LocalizeManager::GetWording("COOPMONSTERBATTLE_UNTILATTACK001"),
                                                     DateTimeUtil::RemainTimeMsg(left).Message));
    // Set in every frame, because the time can run out while the screen is open.
    StagePlayButton->SetActive(!IsOver() && m_Field->HasBoard && !IsOfCity());
    TeamChangeCoverObject->SetActive(m_Team->SecondsUntilChange(m_Reached->getMaster()->BaseData->TeamEditDelayTime) >
                                     0);
}

void CoopMonsterBattleESPopup::PushBackKey() {
    // While the skip button is visible, the back key skips the scene and doesn't close the screen.
    if (SkipButtonObject->IsActiveInHierarchy()) m_IsSkipping = true;
    else HomeStageScreen::PushBackKey();
}

// --- What comes by itself

Task<> CoopMonsterBattleESPopup::Due() {
    // Each call returns one task at most, and the order is the priority. Tokens and mission
    // progress are counted before the mission is celebrated or a fight begins, so the player sees
    // the numbers that led to it. The pause is in seconds.
    constexpr int64_t Pause = 300;
    static Static<int64_t> s_AskedAt; // shared by all visits
    const LessonId lesson = IsOfCity() ? LessonId::CoopMonsterBattleNSEvent : LessonId::CoopMonsterBattleESEvent;
    const LessonId ofBox = IsOfCity() ? LessonId::CoopMonsterBattleNSRewardBox : LessonId::CoopMonsterBattleESRewardBox;
    // Without a connection, the player throws alone until it is back.
    if (!m_Team->IsFormed() && !GetService().OfflineMode) return FormTeam();
    // No value means there is nothing to count. An empty list still moves the gauge, but brings no
    // prizes.
    if (const auto won = m_Battle->CountStages()) return ShowStages(*won);
    // The end is told once per Fill. Afterwards an empty task is returned, so lessons, fights and
    // requests below are no longer reached.
    if (m_Reached->IsEventEnd) return std::exchange(m_HasToldEnd, true) ? Task<>() : TellOver();
    if (!IsOver() && !Knows(lesson)) return Teach(lesson);
    if (!IsOver() && !Knows(ofBox) && RewardBoxObject->GetSceneObject()->IsActive()) return TeachBox();
    // The news is taken out before it is shown, so it can't be shown twice.
    if (m_News) return ShowNews(std::exchange(m_News, nullptr));
    // Tokens may also have grown without news, and are then counted up from the save alone.
    for (const auto& member : m_Reached->UserList)
        if (member->BeforeTokenNum < member->TokenNum) return ShowNews(nullptr);
    if (m_Battle->Mission() && m_Reached->Mission->BeforeMissionProgress < m_Reached->Mission->MissionProgress)
        return CountMission();
    if (m_Battle->IsMissionDone()) return CelebrateMission();
    if (m_Battle->IsDue()) return Fight();
    const int64_t now = DateTimeUtil::NowSeconds();
    // Runs in the background, so other things can happen while the server is asked. The time is
    // noted before the start, which keeps a failed request from being repeated at once.
    if (!m_Refreshing.IsRunning() && s_AskedAt + Pause < now) {
        s_AskedAt = now;
        m_Refreshing = StartTask(this, Refresh());
    }
    return HomeStageScreen::Due();
}

// Counts up the tokens from the stages won since the last visit.
Task<> CoopMonsterBattleESPopup::ShowStages(List<WinEntry> won) {
    const Ref<Image> gauge = GaugeRewardClearQuestNum.Gauge;
    // ShowGauges updates the texts and sets the final fill at once. That fill is read as the
    // target, and the old one is put back so the gauge can glide from it.
    const float before = gauge->FillAmount();
    ShowGauges();
    const float now = gauge->FillAmount();
    gauge->SetFillAmount(before);
    co_await TweenTo(
        this, now, CountSeconds, [=] { return before; }, [=](float share) { gauge->SetFillAmount(share); });
    // The gauge has moved, but no step with a prize was reached.
    if (won.IsEmpty()) co_return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_201);
    co_await EventItems::Show(won, LocalizeManager::GetWording("COOPMONSTERBATTLE_GETITEM_QUEST"));
}

Task<> CoopMonsterBattleESPopup::CountMission() {
    auto& mission = *m_Reached->Mission;
    const auto before = static_cast<float>(mission.BeforeMissionProgress);
    // Saved before the animation, so leaving in the middle doesn't make it play again. The old
    // value lives on in the local copy, from which the number counts up.
    mission.BeforeMissionProgress = mission.MissionProgress;
    Data::UserData::Instance()->SaveEventData();
    TweenPunchScale(MissionIcon->GetTransform(), {0.3f, 0.3f, 0}, CountSeconds, 2);
    co_await TweenTo(
        this, static_cast<float>(mission.MissionProgress), CountSeconds, [=] { return before; },
        [this](float done) { ShowMissionProgress(done); });
}

void CoopMonsterBattleESPopup::Write(const Text& words) {
    // Puts the player's name in place of the marker in the wording.
    TalkWindowText->SetText(words.Replace("<PLAYER>", Data::UserData::Instance()->mPlayer->UserName));
    WindowTalkObject->SetActive(true);
}

Task<> CoopMonsterBattleESPopup::Say(Text words) {
    constexpr float Reading = 4;
    Write(words);
    // Cleared for each text, so that a tap on an earlier one doesn't close this one. Without a tap
    // it closes after 4 seconds.
    m_IsHeard = false;
    const double end = Time::Seconds() + Reading;
    co_await Until([=, this] { return m_IsHeard || Time::Seconds() > end; });
    WindowTalkObject->SetActive(false);
}

// The storm ends with the last monster, and the final words stay. The chest can still be bought; it is offered once.
Task<> CoopMonsterBattleESPopup::TellOver() {
    static Static<int64_t> s_OfferedIn{-1}; // the id of the battle in which it was offered
    PlayVictory();
    Monster->SetActive(false);
    Write(Format(LocalizeManager::GetWording("COOPMONSTERBATTLE_FINISHEVENTMESS"), m_Reached->CurrentLevel));
    co_await m_Field->Part();
    // Comparing the id and not a flag lets the next battle make its own offer, while another visit
    // to the same battle doesn't repeat it.
    if (!m_Box->MayBuy() || s_OfferedIn == m_Reached->ScheduleId) co_return;
    // Noted before the chest opens, so the offer counts even if the player declines.
    s_OfferedIn = m_Reached->ScheduleId;
    co_await OpenBox();
}
