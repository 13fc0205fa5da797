#pragma once

#include "design/events/EventCoopMonsterBattleESData.h"
#include "puzzle/results/WinEntries.h"
#include "save/events/EventCoopMonsterBattleESSave.h"

#include <array>
#include <optional>

// The fights of the running event: four cats throw their tokens at one monster after the other, whenever the time of a
// mission is over. What a fight brings is the player's, and saved, before the screen shows it.
class MonsterBattle {
public:
    using Design = EventCoopMonsterBattleESData;
    using Reached = Data::User::EventCoopMonsterBattleESSave;
    using MonsterRow = Design::RewardDataModel;

    static constexpr size_t Places = 4; // in the team
    using Tokens = std::array<int32_t, Places>;

    // A new event has no monster yet. The first visit brings it.
    MonsterBattle(Shared<Design> design, Shared<Reached> reached);

    // --- The mission. Whoever completes it loses nothing to the monster.
    Shared<Design::MissionDataModel> Mission() const; // or none
    bool IsMissionDone() const;                       // and the player hasn't heard of it
    void CompleteMission() const;

    // --- The fight
    Shared<MonsterRow> Standing() const; // the last one comes again and again
    bool IsDue() const;
    struct Hit {
        size_t Place = 0;
        int32_t Damage = 0, TokensLeft = 0, HpLeft = 0;
    };
    struct Round { // against one monster
        Shared<MonsterRow> Monster;
        int32_t Hp = 0; // before
        List<Hit> Hits;
        bool IsWon = false;
        List<WinEntry> Prizes, Extra, OfGauge;
    };
    struct Fight {
        bool IsDodged = false; // what the monster does first
        Tokens Before{}, After{};
        List<Round> Rounds; // none when nobody has tokens
        bool IsEnd = false; // of the event
    };
    Fight Attack() const;

    // --- For jewels, which the dialogs take
    int32_t AttacksLeft() const; // at once, today
    bool MayAttackNow() const;
    void AttackNow() const;
    bool MayRaiseAttack() const;
    void RaiseAttack() const;

    // --- What counts through the whole event
    enum class Gauge : int32_t { Monsters = 1, Stages = 2 };
    struct Progress {
        int32_t Done = 0, Needed = 0;
        bool IsFull = false;
    };
    Progress Of(Gauge gauge) const;
    // Won since the last time, if any were, and what the gauge gives for them.
    std::optional<List<WinEntry>> CountStages() const;
    List<WinEntry> PrizesOf(int32_t table) const;
    List<WinEntry> PrizesOf(Gauge gauge) const;

private:
    enum class From : int32_t { Monster = 1, Extra = 2, MonsterGauge = 101, StageGauge = 102 }; // for the analytics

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
