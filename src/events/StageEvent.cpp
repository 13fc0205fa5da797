/*
 * Connects each kind of stage event with its save and design in ScheduleManager through a constant
 * table. A row consists of plain values and function pointers, which the template Of generates
 * from two members of the manager. The pointers read the manager anew at each call, so the rows
 * hold no state and follow whatever event is loaded. Callers get a row from Find, Current or All
 * and call its pointers without knowing the design's type.
 */
#include "events/StageEvent.h"

#include "design/events/EventBeginnerEventData.h"
#include "design/events/EventBingoData.h"
#include "design/events/EventCoopMonsterBattleNSData.h"
#include "design/events/EventEmergencyQuestData.h"
#include "design/events/EventFashionFortuneData.h"
#include "design/events/EventSearchEventData.h"
#include "design/events/EventSeasonPassNSData.h"
#include "events/ScheduleManager.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/events/EventBingoSave.h"
#include "save/events/EventCoopMonsterBattleNSSave.h"
#include "save/events/EventEmergencyQuestSave.h"
#include "save/events/EventFashionFortuneSave.h"
#include "save/events/EventSearchEventSave.h"
#include "save/events/EventSeasonPassNSSave.h"
#include "session/StageContext.h"

namespace {

using Define::Item::Id;
using Type = StageEvent::Type;
using M = ScheduleManager;

// Designs store the same data under different names, or lack them.
auto BaseOf(const auto& design) {
    // The test is made at compile time for each design type, and the branch that isn't taken
    // needn't compile for it.
    if constexpr (requires { design.SeasonPassBaseData; }) return design.SeasonPassBaseData;
    else return design.BaseData;
}
// Returns a reference into the design, so the caller has to hold the design while using the list.
const auto& StagesOf(const auto& design) {
    if constexpr (requires { design.SeasonPassStageDataList; }) return design.SeasonPassStageDataList;
    else return design.StageDataList;
}
// The first name that the type has decides; a type with none of them gives an empty list.
List<Text> SongsOf(const auto& base) {
    if constexpr (requires { base.SeasonPassPuzzleBGM; }) return base.SeasonPassPuzzleBGM;
    else if constexpr (requires { base.BingoPuzzleBGM; }) return base.BingoPuzzleBGM;
    else if constexpr (requires { base.PuzzleBGM; }) return base.PuzzleBGM;
    else return {};
}

template <auto SaveField, auto DesignField>
struct Of {
    static auto Design() {
        using T = std::remove_cvref_t<decltype((*M::Instance()).*DesignField)>;
        // Without a manager the result is an empty T, so callers have to test only for a missing
        // design.
        return M::IsExist() ? (*M::Instance()).*DesignField : T();
    }
    static auto Base() {
        const auto design = Design();
        // BaseOf is only named for its type in the second branch, not called, so a null design
        // isn't dereferenced there.
        return design ? BaseOf(*design) : decltype(BaseOf(*design))();
    }
    static Shared<Data::User::IEventSave> Save() { return M::IsExist() ? ((*M::Instance()).*SaveField)() : nullptr; }
    static Nullable<int32_t> DataId() {
        const auto base = Base();
        // Null keeps a design that isn't loaded apart from one whose id is 0.
        return base ? Nullable<int32_t>(base->DataId) : nullptr;
    }
    static int32_t Count() {
        const auto design = Design();
        return design ? StagesOf(*design).Count() : 0;
    }
    static StageEvent::Stage At(int32_t index) {
        const auto design = Design();
        const auto stage = design ? design->GetStageData(index) : nullptr;
        return stage ? StageEvent::Stage{stage->StageID, stage->Move} : StageEvent::Stage();
    }
    static List<Text> Songs() {
        const auto base = Base();
        return base ? SongsOf(*base) : List<Text>();
    }
    // Without a base or a save the result has a rate of 0. Designs with their own chance supply
    // the least number and the rate, and keep the default of two times. All others get {3, 10000,
    // 3}: from three tokens on, with certainty, three times as many.
    static StageEvent::Again More() {
        const auto base = Base();
        constexpr int32_t Lucky = 3, Always = 10000, Times = 3; // only a lucky stage gives three tickets
        if (!base || !Save()) return {};
        if constexpr (requires { base->DoubleUpChanceRate; })
            return {base->DoubleUpChanceConditionNum, base->DoubleUpChanceRate};
        else return {Lucky, Always, Times};
    }
};

// Returns a stage from the event's own list.
template <class T, int32_t Product = 0>
constexpr StageEvent Own(Type type, Id token, const char* atlas) {
    // The values are assigned by position, so their order must match the fields of StageEvent,
    // here and in City.
    return {type, true, token, atlas, &T::Save, &T::DataId, &T::Count, &T::At, &T::Songs, &T::More, Product};
}
// Returns a row for an event that counts the city's stages. Its count of 0 and its empty stages
// let callers go through the list of any row without asking which kind it is.
template <class T, int32_t Product = 0>
constexpr StageEvent City(Type type, Id token, const char* atlas = "") {
    return {type,
            false,
            token,
            atlas,
            &T::Save,
            &T::DataId,
            [] { return 0; },
            [](int32_t) { return StageEvent::Stage(); },
            &T::Songs,
            &T::More,
            Product};
}

// Builds both member names from one word, so a row can't combine the save of one event with the
// design of another.
#define EVENT(name) Of<&M::mCurrentSave_##name, &M::mCurrentSchedule_##name##Data>
// The order matters for the rows made by City: the first playable one gets the city's stages, so
// SearchEvent goes before FashionFortune.
constexpr StageEvent Rows[] = {
    Own<EVENT(SeasonPassES), 110003002>(Type::SeasonPassES, Id::SeasonPassESEventToken, "SeasonPass_{0:D5}Atlas"),
    Own<EVENT(Bingo), 110000407>(Type::Bingo, Id::BingoEventTicket, "Bingo_{0:D5}Atlas"),
    Own<EVENT(CoopMonsterBattleES), 110003006>(Type::CoopMonsterBattleES, Id::CoopMonsterBattleESEventToken,
                                               "CoopMonsterBattle_{0:D5}Atlas"),
    Own<EVENT(BeginnerEvent)>(Type::BeginnerEvent, Id::None, "BeginnerEvent_{0:D5}Atlas"),
    City<EVENT(SearchEvent), 110003007>(Type::SearchEvent, Id::SearchEventFreePickaxe),
    City<EVENT(FashionFortune), 110003008>(Type::FashionFortune, Id::FashionFortunePoint),
    City<EVENT(SeasonPassNS), 110003009>(Type::SeasonPassNS, Id::SeasonPassNSEventToken),
    City<EVENT(CoopMonsterBattleNS), 110003010>(Type::CoopMonsterBattleNS, Id::CoopMonsterBattleNSEventToken),
    City<EVENT(EmergencyQuest)>(Type::EmergencyQuest, Id::None, "EmergencyQuest_{0:D5}Atlas"),
};
#undef EVENT

} // namespace

std::span<const StageEvent> StageEvent::All() { return Rows; }

// Returns null for a type without a row. The rows are constants, so a pointer to one stays valid
// for the whole run.
const StageEvent* StageEvent::Find(Type type) {
    for (const StageEvent& event : Rows)
        if (event.Event == type) return &event;
    return nullptr;
}

const StageEvent* StageEvent::Current() { return Find(GetStageContext().mEventType); }

// The flag is tested first, so the save of a city event is never cast to a type meant for events
// with their own stages.
Shared<Data::User::EventStageSave> StageEvent::Reached() const {
    return HasOwnStages ? Save().As<Data::User::EventStageSave>() : nullptr;
}
