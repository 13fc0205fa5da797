#include "core/define/Schedule.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "events/battle/CoopMonsterBattleESRewardBoxPopup.h"
#include "events/battle/MonsterBattle.h"
#include "events/battle/RewardBox.h"
#include "events/frame/EventItems.h"
#include "events/frame/ScreenEvent.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"

// Players throw cakes at a monster, together with friends. They get the cakes in stages: the event's own, or in the
// other kind of battle the city's.

namespace {

using enum Define::Stage::EventType;

template <auto Design, auto Save>
struct Battle : ScreenEvent<Design, Save> {
    using Base = ScreenEvent<Design, Save>;
    Battle(Define::Schedule::EVENTTYPE type, const char* name, Define::Stage::EventType stages)
        : Base(type, name, stages) {}

    void Begin() const override {
        Base::Reached()->Init();
        RewardBox(Base::Reached()).Clear();
    }
    // The event is done after its last fight.
    bool IsDone(const typename Base::Reach& reached) const override { return reached.IsEventEnd; }
    List<WinEntry> GiveRest(const Shared<typename Base::Plan>& design,
                            const Shared<typename Base::Reach>& reached) const override {
        const MonsterBattle battle(design, reached);
        List<WinEntry> won = battle.CountStages().value_or(List<WinEntry>());
        if (reached->IsEventEnd) return won;
        if (battle.IsMissionDone()) battle.CompleteMission(); // otherwise the monster would take most of the tokens
        for (const MonsterBattle::Round& round : battle.Attack().Rounds)
            for (const List<WinEntry>& prizes : {round.Prizes, round.Extra, round.OfGauge})
                for (const WinEntry& prize : prizes) EventItems::Merge(won, prize);
        return won;
    }
    Task<> SellBox() const override {
        co_await CoopMonsterBattleESRewardBoxPopup::Show(New<RewardBox>(Base::Reached()),
                                                         Define::ActionLog::CHARGE_LIST_TYPE::Manual);
    }
};

const Battle<&ScheduleManager::mCurrentSchedule_CoopMonsterBattleESData,
             &ScheduleManager::mCurrentSave_CoopMonsterBattleES>
    s_Event(Define::Schedule::EVENTTYPE::COOPMONSTERBATTLE_ES, "CoopMonsterBattle", CoopMonsterBattleES);
const Battle<&ScheduleManager::mCurrentSchedule_CoopMonsterBattleNSData,
             &ScheduleManager::mCurrentSave_CoopMonsterBattleNS>
    s_OfCity(Define::Schedule::EVENTTYPE::COOPMONSTERBATTLE_NS, "CoopMonsterBattleNS", CoopMonsterBattleNS);

} // namespace
