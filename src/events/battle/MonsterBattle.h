#pragma once

#include "design/events/EventCoopMonsterBattleESData.h"
#include "puzzle/results/WinEntries.h"
#include "save/events/EventCoopMonsterBattleESSave.h"

#include <array>
#include <optional>

// The rules of the fights: four cats throw their tokens at one monster after another, whenever a mission's time is
// over. Rewards are granted and saved before the screen shows them.
class MonsterBattle {
public:
    using Design = EventCoopMonsterBattleESData;
    using Reached = Data::User::EventCoopMonsterBattleESSave;
    using MonsterRow = Design::RewardDataModel;

    static constexpr size_t Places = 4; // in the team
    using Tokens = std::array<int32_t, Places>;

    // In a new event, the first visit brings the first monster.
    MonsterBattle(Shared<Design> design, Shared<Reached> reached);

    // --- The mission. If it is completed, the monster takes no tokens.
    Shared<Design::MissionDataModel> Mission() const; // null if there is none
    bool IsMissionDone() const;                       // true if it is completed and the player hasn't been told
    void CompleteMission() const;

    // Returns the current monster. After the last one has been fed, it comes again.
    Shared<MonsterRow> Standing() const;
    bool IsDue() const;
    struct Hit {
        size_t Place = 0;
        int32_t Damage = 0, TokensLeft = 0, HpLeft = 0;
    };
    struct Round { // an attack on one monster
        Shared<MonsterRow> Monster;
        int32_t Hp = 0; // before the attack
        List<Hit> Hits;
        bool IsWon = false;
        List<WinEntry> Prizes, Extra, OfGauge;
    };
    struct Fight {
        bool IsDodged = false; // whether the monster's blow misses
        Tokens Before{}, After{};
        List<Round> Rounds; // empty if nobody has tokens
        bool IsEnd = false; // whether the event ends with this fight
    };
    Fight Attack() const;

    // --- Sold for jewels; the dialogs take the payment
    int32_t AttacksLeft() const; // how many immediate attacks can still be bought today
    bool MayAttackNow() const;
    void AttackNow() const;
    bool MayRaiseAttack() const;
    void RaiseAttack() const;

    // --- Counters for the whole event
    enum class Gauge : int32_t { Monsters = 1, Stages = 2 };
    struct Progress {
        int32_t Done = 0, Needed = 0;
        bool IsFull = false;
    };
    Progress Of(Gauge gauge) const;
    // Counts the stages won since the last call. Returns the rewards of the gauge, or nothing if no stage was won.
    std::optional<List<WinEntry>> CountStages() const;
    List<WinEntry> PrizesOf(int32_t table) const;
    List<WinEntry> PrizesOf(Gauge gauge) const;

private:
    // The source of a reward, for the analytics.
    enum class From : int32_t { Monster = 1, Extra = 2, MonsterGauge = 101, StageGauge = 102 };

    Shared<Design::GaugeRewardDataModel> RowOf(Gauge gauge) const;
    List<WinEntry> Give(int32_t table, From from, int32_t level) const;
    List<WinEntry> FillGauge(Gauge gauge, int32_t reached) const;
    Tokens Strength() const;
    void MeetMonster() const;
    void Win(Round& round) const;
    void GoOn() const;

    const Shared<Design> m_Design;
    const Shared<Reached> m_Reached;
};
