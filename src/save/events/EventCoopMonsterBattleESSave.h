#pragma once

#include "save/events/EventStageSave.h"

struct EventCoopMonsterBattleESData;
struct VisitMyMewkinData;
#include "save/events/SavedRaidFinish.h"

namespace Data::User {

// The monster battle. Four players fight a monster with tokens from the event's stages.
class EventCoopMonsterBattleESSave : public EventStageSave {
public:
    static constexpr int32_t EmptySlot = 1;           // a UserData::UserType
    static constexpr int32_t SpecialPieceMission = 6; // a MissionData::Type

    // A place in the team.
    struct UserData {
        Text FriendID;
        int32_t UserType = 0;
        Text Name;
        int32_t TokenNum = 0;
        int32_t BeforeTokenNum = 0; // as last shown
        Shared<VisitMyMewkinData> UserMewkinData;
        bool IsChangeMewkinDress = false; // not stored

        UserData();
        DESCRIBED(UserData);
    };
    struct MonsterData {
        int32_t Hp = 0;
        int32_t ViewHp = 0; // as last shown
        DESCRIBED(MonsterData);
    };
    struct MissionData {
        int32_t MissionId = 0;
        int32_t Type = 0; // the kind of pieces to clear, plus 1
        int32_t MissionProgress = 0;
        int32_t BeforeMissionProgress = 0;
        int64_t FinishTime = 0;
        bool IsClear = false;
        DESCRIBED(MissionData);
    };
    struct GaugeData {
        int32_t Type = 0;
        int32_t GaugeProgress = 0;
        bool IsClear = false;
        DESCRIBED(GaugeData);
    };
    // Immediate attacks, which the player pays for.
    struct AttackNowData {
        int32_t Count = 0;
        int32_t TodayCount = 0;
        int64_t KeepMissionFinishTime = 0; // not 0 until the result of an attack was shown
        int64_t UntoldEnd = 0;             // the end of the mission, if the server must still be told; else 0
        DESCRIBED(AttackNowData);
    };

    int32_t CurrentLevel = 0;     // the monster's level
    int32_t CurrentDataLevel = 0; // the level in the event's design, which stops at the last monster
    bool IsTokenBoost = false;
    List<Shared<UserData>> UserList; // absent until Init is called
    int32_t MyUserIndex = 0;
    bool IsEventEnd = false;            // the event's end was shown
    int32_t EnableFirstTwiceChance = 0; // not 0 if the first try of a stage counts twice
    int32_t ChangeTeamCount = 0;
    int32_t AllPointTotal = 0;    // tokens won in total
    int64_t LastTeamEditTime = 0; // -1 for never
    Shared<MonsterData> Monster;
    Shared<MissionData> Mission;
    List<Shared<GaugeData>> GaugeList;
    Shared<AttackNowData> AttackNow;
    int32_t AttackUpRate = 0; // percent, at least 100
    List<PostRaidPuzzleFinishRequest> CompetitionPuzzleFinishRequestList = List<PostRaidPuzzleFinishRequest>::Empty();
    int32_t JemBoxFullLastAppealTime = 0;

    virtual Shared<EventCoopMonsterBattleESData> getMaster() const; // the design of the current battle, or null
    void Init();         // starts the battle against the first monster; does nothing without a design
    void BeginMission(); // draws a new mission, which lasts until its hour or the end of the event

    int32_t CurrentPointTotal() const; // the player's tokens
    void SetCurrentPointTotal(int32_t value);
    int32_t TeamMemberNum() const; // without the player
    // These return the tokens of a team member, with the attack bonus.
    int32_t GetAttackUpToken(int32_t index);
    int32_t GetAttackUpBeforeToken(int32_t index);

    Shared<GaugeData> GetCurrentGaugeRewardData(int32_t type) const; // the first open one of this type, or null
    int32_t GetMissionPieceKind() const;                             // -1 if it is done or about something else
    bool IsSpecialPieceMission() const;
    int64_t GetMissionInvalidRemainTime() const; // seconds, at least 0
    int32_t GetMissionDayNum() const;            // the day of the event, from 1

    using IEventSave::GetInvalidRemainTime;
    // Returns the remaining seconds. With the flag it is at least 1 until the result of an immediate attack was shown.
    int64_t GetInvalidRemainTime(bool checkAttackNowFlg) const;

    void InitWork() override;

protected:
    void GoOn() override;

private:
    int32_t AttackUp(int32_t tokens);

    DESCRIBED(EventCoopMonsterBattleESSave);
};

} // namespace Data::User
