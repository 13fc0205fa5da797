/*
 * Runs a team battle against a monster, with a mission drawn by weight, gauges and immediate
 * attacks. Init builds this state from the design that getMaster returns, and the methods that
 * index UserList need it to have run. getMaster is virtual, so a derived battle can use the same
 * code with another design. Times are in seconds, and the mission's end is limited by the end of
 * the event.
 */
#include "save/events/EventCoopMonsterBattleESSave.h"

#include "core/DateTimeUtil.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/EventCoopMonsterBattleESData.h"
#include "engine/values/Numbers.h"
#include "engine/values/Random.h"
#include "events/ScheduleManager.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(EventCoopMonsterBattleESSave::UserData, FIELD(FriendID), FIELD(UserType), FIELD(Name), FIELD(TokenNum),
         FIELD(BeforeTokenNum), FIELD(UserMewkinData));
DESCRIBE(EventCoopMonsterBattleESSave::MonsterData, FIELD(Hp), FIELD(ViewHp));
DESCRIBE(EventCoopMonsterBattleESSave::MissionData, FIELD(MissionId), FIELD(Type), FIELD(MissionProgress),
         FIELD(BeforeMissionProgress), FIELD(FinishTime, Anytime), FIELD(IsClear));
DESCRIBE(EventCoopMonsterBattleESSave::GaugeData, FIELD(Type), FIELD(GaugeProgress), FIELD(IsClear));
DESCRIBE(EventCoopMonsterBattleESSave::AttackNowData, FIELD(Count), FIELD(TodayCount),
         FIELD(KeepMissionFinishTime, Anytime), FIELD(UntoldEnd, Anytime));
DESCRIBE(EventCoopMonsterBattleESSave, BASE(EventStageSave), FIELD(ResultForceOpenCount), FIELD(CurrentLevel),
         FIELD(CurrentDataLevel), FIELD(IsTokenBoost), FIELD(UserList), FIELD(MyUserIndex), FIELD(IsEventEnd),
         FIELD(EnableFirstTwiceChance), FIELD(ChangeTeamCount), FIELD(AllPointTotal), FIELD(LastTeamEditTime, Anytime),
         FIELD(Monster), FIELD(Mission), FIELD(GaugeList), FIELD(AttackNow), FIELD(AttackUpRate),
         FIELD(CompetitionPuzzleFinishRequestList), FIELD(JemBoxFullLastAppealTime, Past));

namespace {

constexpr int64_t Hour = 3600, Day = 24 * Hour;

// Returns the next time at which it is this hour in Japan.
int64_t NextHourInJapan(int32_t hour) {
    const int64_t now = DateTimeUtil::NowSeconds();
    const int64_t today = now / Day * Day + (hour - 9) * Hour;
    return today + (now - today + Day - 1) / Day * Day;
}

} // namespace

EventCoopMonsterBattleESSave::UserData::UserData() : UserMewkinData(New<VisitMyMewkinData>()) {}

void EventCoopMonsterBattleESSave::InitWork() {
    MakeMissing(CompetitionPuzzleFinishRequestList);
    // GetCurrentGaugeRewardData reads each entry without a null check, so null entries must go
    // here.
    GaugeList.RemoveIf([](const auto& gauge) { return !gauge; });
}

Shared<EventCoopMonsterBattleESData> EventCoopMonsterBattleESSave::getMaster() const {
    return ScheduleManager::Instance()->mCurrentSchedule_CoopMonsterBattleESData;
}

// Replaces the team, monster, mission, gauges and attacks of any previous battle. Without a design
// it returns before it changes anything.
void EventCoopMonsterBattleESSave::Init() {
    const Shared<EventCoopMonsterBattleESData> data = getMaster();
    if (!data) return;
    const int32_t hp = data->RewardDataList.First()->MonsterHp;

    UserList = List<Shared<UserData>>::Empty();
    for (int i = 0; i < 4; ++i) {
        const auto slot = New<UserData>();
        slot->UserType = EmptySlot;
        UserList.Add(slot);
    }
    // The player takes the last of the four places; 0 to 2 are for the teammates.
    MyUserIndex = 3;
    LastTeamEditTime = -1;
    // Both values start at the full hit points, so there is no damage left to show.
    Monster = New<MonsterData>(MonsterData{hp, hp});

    BeginMission();

    GaugeList = List<Shared<GaugeData>>::Empty();
    for (const auto& reward : data->GaugeRewardList) GaugeList.Add(New<GaugeData>(GaugeData{reward->Type}));
    AttackNow = New<AttackNowData>();
}

// Draws a mission with a chance by its Rate, and resets the progress by replacing the whole
// object. If the design has no missions, the new one keeps id and type 0 but still gets a finish
// time.
void EventCoopMonsterBattleESSave::BeginMission() {
    const Shared<EventCoopMonsterBattleESData> data = getMaster();
    if (!data) return;
    Mission = New<MissionData>();
    int32_t total = 0;
    for (const auto& mission : data->MissionList) total += mission->Rate;
    int32_t draw = total > 0 ? Random::Range(0, total) : 0;
    // Each rate is taken off the draw until nothing is left. With rates 30 and 70, a draw of 50
    // leaves 20 after the first and -50 after the second, which picks the second.
    const auto* drawn = data->MissionList.Find([&](const auto& mission) { return (draw -= mission->Rate) <= 0; });
    if (drawn) {
        Mission->MissionId = (*drawn)->MissionId;
        Mission->Type = (*drawn)->Type;
    }
    Mission->FinishTime = std::min(NextHourInJapan(data->BaseData->LimitTime), InValidAt);
}

int32_t EventCoopMonsterBattleESSave::CurrentPointTotal() const { return UserList[MyUserIndex]->TokenNum; }
void EventCoopMonsterBattleESSave::SetCurrentPointTotal(int32_t value) { UserList[MyUserIndex]->TokenNum = value; }

// Looks at the first three places at most, because Init puts the player in the fourth. Null places
// count as empty.
int32_t EventCoopMonsterBattleESSave::TeamMemberNum() const {
    int32_t members = 0;
    for (int i = 0; i < std::min(UserList.Count(), 3); ++i)
        if (UserList[i] && UserList[i]->UserType != EmptySlot) ++members;
    return members;
}

int32_t EventCoopMonsterBattleESSave::GetAttackUpToken(int32_t index) { return AttackUp(UserList[index]->TokenNum); }
int32_t EventCoopMonsterBattleESSave::GetAttackUpBeforeToken(int32_t index) {
    return AttackUp(UserList[index]->BeforeTokenNum);
}

// Raises AttackUpRate to 100 first, since it starts at 0 and would wipe out the tokens; this write
// is why the callers aren't const. The result is rounded up: 5 tokens at 150 percent give 7.5, so
// 8. The product is taken in 64 bits so that it can't overflow.
int32_t EventCoopMonsterBattleESSave::AttackUp(int32_t tokens) {
    AttackUpRate = std::max(AttackUpRate, 100);
    return CeilToInt(static_cast<float>(int64_t{AttackUpRate} * tokens) / 100.0f);
}

Shared<EventCoopMonsterBattleESSave::GaugeData> EventCoopMonsterBattleESSave::GetCurrentGaugeRewardData(
    int32_t type) const {
    const auto* gauge = GaugeList.Find([&](const auto& entry) { return entry->Type == type && !entry->IsClear; });
    return gauge ? *gauge : nullptr;
}

// Types start at 1 and piece kinds at 0, so type 3 gives kind 2. A mission of type 0, as when none
// was drawn, also gives -1.
int32_t EventCoopMonsterBattleESSave::GetMissionPieceKind() const {
    return !Mission || Mission->IsClear || Mission->Type == SpecialPieceMission ? -1 : Mission->Type - 1;
}
bool EventCoopMonsterBattleESSave::IsSpecialPieceMission() const {
    return Mission && !Mission->IsClear && Mission->Type == SpecialPieceMission;
}

// The added second counts FinishTime itself as part of the mission: at that moment 1 is left, and
// a second later 0.
int64_t EventCoopMonsterBattleESSave::GetMissionInvalidRemainTime() const {
    return Mission ? std::max<int64_t>(Mission->FinishTime - DateTimeUtil::NowSeconds() + 1, 0) : 0;
}

// The subtracted second keeps a mission that ends exactly 24 hours after ValidAt on day 1; one
// second more makes it day 2. Mission must not be null here.
int32_t EventCoopMonsterBattleESSave::GetMissionDayNum() const {
    return static_cast<int32_t>((Mission->FinishTime - ValidAt - 1) / Day + 1);
}

int64_t EventCoopMonsterBattleESSave::GetInvalidRemainTime(bool checkAttackNowFlg) const {
    const int64_t left = GetInvalidRemainTime();
    const bool isResultToShow = checkAttackNowFlg && AttackNow && AttackNow->KeepMissionFinishTime != 0;
    return isResultToShow ? std::max<int64_t>(left, 1) : left;
}

void EventCoopMonsterBattleESSave::GoOn() {
    EventStageSave::GoOn();
    // Without a design BeginMission would do nothing, so IsEventEnd then stays set.
    if (!IsEventEnd || !getMaster()) return;
    IsEventEnd = false;
    BeginMission(); // the previous mission would last until the end
}

} // namespace Data::User
