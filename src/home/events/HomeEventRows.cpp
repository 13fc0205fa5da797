/*
 * Connects each kind of event with the home's states, its unlocking flag, its request flags and
 * its tutorials, so that other code can treat events alike by reading a row. Events with a screen
 * of the full kind are in one table and contests in another, and no type is in both. The lookups
 * return pointers into these constant tables, or null for a type that is not listed.
 */
#include "home/events/HomeEventRows.h"

#include <algorithm>

namespace HomeEventRows {
namespace {

using F = Define::OtherFlag::Id;
using R = HomeRequests;

// The fields must stay in the order in which Row declares them, as designated initializers
// require. An omitted Play is None, which tells HomeEvents that the event has no stages of its
// own. An omitted ResultDue is null, as for BEGINNEREVENT and LOGTRIAL, so it has to be tested
// before use. StartDue is used without such a test and must be given in every row. The request
// fields are pointers to members: they name a flag, and are applied to the HomeRequests object of
// the current home.
constexpr Row Rows[] = {
    {.Event = Type::SEASONPASS_ES,
     .Start = S::ShowDialogBeginEventSeasonPassES,
     .Screen = S::SeasonPassES,
     .Play = S::SeasonPassESStagePlayPopup,
     .Unlocked = F::OpenEvent_SeasonPassES,
     .StartDue = &R::SeasonPassESStartPopupRequest,
     .ResultDue = &R::SeasonPassESResultPopupRequest,
     .Lessons = {Lesson::SeasonPassESEvent}},
    {.Event = Type::SEASONPASS_NS,
     .Start = S::ShowDialogBeginEventSeasonPassNS,
     .Screen = S::SeasonPassNS,
     .Unlocked = F::OpenEvent_SeasonPassNS,
     .StartDue = &R::SeasonPassNSStartPopupRequest,
     .ResultDue = &R::SeasonPassNSResultPopupRequest,
     .Lessons = {Lesson::SeasonPassNSEvent}},
    {.Event = Type::BINGO,
     .Start = S::ShowDialogBeginEventBingo,
     .Screen = S::Bingo,
     .Play = S::BingoStagePlayPopup,
     .Unlocked = F::OpenEvent_Bingo,
     .StartDue = &R::BingoStartPopupRequest,
     .ResultDue = &R::BingoResultPopupRequest,
     .Lessons = {Lesson::BingoEvent}},
    {.Event = Type::COOPMONSTERBATTLE_ES,
     .Start = S::ShowDialogBeginEventCoopMonsterBattleES,
     .Screen = S::CoopMonsterBattleES,
     .Play = S::CoopMonsterBattleESStagePlayPopup,
     .Unlocked = F::UnlockCoopMonsterBattleES,
     .StartDue = &R::CoopMonsterBattleESStartPopupRequest,
     .ResultDue = &R::CoopMonsterBattleESResultPopupRequest,
     .Lessons = {Lesson::CoopMonsterBattleESEvent, Lesson::CoopMonsterBattleESRewardBox}},
    {.Event = Type::COOPMONSTERBATTLE_NS,
     .Start = S::ShowDialogBeginEventCoopMonsterBattleNS,
     .Screen = S::CoopMonsterBattleNS,
     .Unlocked = F::UnlockCoopMonsterBattleNS,
     .StartDue = &R::CoopMonsterBattleNSStartPopupRequest,
     .ResultDue = &R::CoopMonsterBattleNSResultPopupRequest,
     .Lessons = {Lesson::CoopMonsterBattleNSEvent, Lesson::CoopMonsterBattleNSRewardBox}},
    {.Event = Type::SEARCHEVENT,
     .Start = S::ShowDialogBeginEventSearchEvent,
     .Screen = S::SearchEvent,
     .Unlocked = F::UnlockSearchEvent,
     .StartDue = &R::SearchEventStartPopupRequest,
     .ResultDue = &R::SearchEventResultPopupRequest,
     .Lessons = {Lesson::SearchEvent, Lesson::SearchEventFriendAdd}},
    {.Event = Type::FASHIONFORTUNE,
     .Start = S::ShowDialogBeginEventFashionFortune,
     .Screen = S::FashionFortune,
     .Unlocked = F::UnlockFashionFortune,
     .StartDue = &R::FashionFortuneStartPopupRequest,
     .ResultDue = &R::FashionFortuneResultPopupRequest,
     .Lessons = {Lesson::FashionFortune}},
    {.Event = Type::BEGINNEREVENT,
     .Start = S::ShowDialogBeginEventBeginnerEvent,
     .Screen = S::BeginnerEvent,
     .Play = S::BeginnerEventStagePlayPopup,
     .Unlocked = F::UnlockBeginnerEvent,
     .StartDue = &R::BeginnerEventStartPopupRequest,
     .Lessons = {Lesson::BeginnerEvent}},
    {.Event = Type::LOGTRIAL,
     .Start = S::ShowDialogLogTrialPopup,
     .Screen = S::ShowDialogLogTrialPopup,
     .Unlocked = F::UnlockLogTrial,
     .StartDue = &R::LogTrialStartPopupRequest,
     .Lessons = {Lesson::LogTrial}},
};

// Filled by position: the event, its state at home, and the flag for a waiting result. Unlike in
// the rows above, that flag is required, since it is cleared without a null test.
constexpr Contest Contests[] = {
    {Type::SP_RANKING, S::ShowEventSpRankingPop, &R::m_SpRankingResultPopupRequest},
    {Type::GRUNBEL_RACE, S::ShowEventGrunbelRacePop, &R::GrunbelRaceResultPopupRequest},
    {Type::EATING_CONTEST, S::ShowDialogEatingContestPop, &R::EatingContestResultPopupRequest},
};

} // namespace

// The span stays valid for the whole run, because the table is static.
std::span<const Row> All() { return Rows; }

// Compares only the Event field and takes the first match, so a second row of the same type would
// never be found. BINGO gives the third row, while SP_RANKING gives null because it is a contest.
const Row* Find(Type type) {
    const Row* found = std::ranges::find(Rows, type, &Row::Event);
    return found == std::end(Rows) ? nullptr : found;
}

// Null for the events of the larger table, such as BINGO.
const Contest* FindContest(Type type) {
    const Contest* found = std::ranges::find(Contests, type, &Contest::Event);
    return found == std::end(Contests) ? nullptr : found;
}

} // namespace HomeEventRows
