/*
 * Maps the states of the home to the functions that carry them out, and looks them up for the
 * caller. The table holds two kinds of work: a Job is a task that can wait for a dialog or a
 * story, while EachFrame is a plain function without waiting. No row has both, and two rows have
 * neither. Find takes a state and returns its row, or null if the state can't be entered now. The
 * helpers above the table build the rows that share a pattern, so a new menu page or event screen
 * needs one line. The functions themselves live in the home's parts.
 */
#include "home/HomeStates.h"

#include "core/define/Schedule.h"
#include "events/GameEvent.h"
#include "home/HomeDownloads.h"
#include "home/HomeEntry.h"
#include "home/HomeExits.h"
#include "home/HomeIdle.h"
#include "home/HomeLeads.h"
#include "home/HomeLinkTargets.h"
#include "home/HomeNotices.h"
#include "home/HomeOptions.h"
#include "home/companions/HomeDressUp.h"
#include "home/companions/HomeNewCompanions.h"
#include "home/events/HomeCollaboCodes.h"
#include "home/events/HomeEvents.h"
#include "home/island/HomeBirdview.h"
#include "home/island/HomeIslandEdit.h"
#include "home/island/HomeIslandMenu.h"
#include "home/island/HomePhoto.h"
#include "home/island/HomeTapEvents.h"
#include "home/items/HomeGains.h"
#include "home/items/HomeItems.h"
#include "home/items/HomeLoginBonus.h"
#include "home/missions/HomeSubQuests.h"
#include "home/player/HomeRirePower.h"
#include "home/puzzle/HomeMasterQuest.h"
#include "home/puzzle/HomePowerUp.h"
#include "home/puzzle/HomeStages.h"
#include "home/shop/HomeHeartShop.h"
#include "home/shop/HomePurchases.h"
#include "home/shop/HomeSales.h"
#include "home/shop/HomeShop.h"
#include "home/shop/HomeSubscription.h"
#include "home/stories/HomeMemoryStories.h"
#include "home/stories/HomeStories.h"
#include "popups/island/ComingSoonPopup.h"

#include <algorithm>

namespace HomeStates {
namespace {

using S = HomeGame::STATE;
using Home = HomeGame&;
using enum HomePause::Bars;

// Serves the Progress state, which has no work of its own: on its first frame the home moves on to
// Wait, where the daily counts are refilled. It has the plain form of an EachFrame function, so it
// can stand in the table without a lambda around it. It doesn't look at the state that it leaves,
// so it would suit another row that only passes through.
void Park(Home home) { home.ChangeState(S::Wait); }

// A page of the menu, which returns to the menu when it closes.
constexpr Row Page(S state, Task<> (*job)(Home)) { return {state, job, HideBars, S::OptionMenuPopup}; }

// A state of an event. It is available if the event's code exists.
using Event = Define::Schedule::EVENTTYPE;
// The event and its function are template arguments, not parameters, because the lambdas below
// must not capture anything: only then do they turn into plain function pointers, like the one
// that Page takes. Each pair gets lambdas of its own. For example, Of<Event::BINGO,
// HomeEvents::Begin>(S::ShowDialogBeginEventBingo) gives a row whose job calls
// HomeEvents::Begin(home, Event::BINGO). A function used here must therefore take the home and the
// event and return a task, and both arguments must be constants.
template <Event Type, Task<> (*Job)(Home, Event)>
constexpr Row Of(S state) {
    // The name on the left of .Job is the row's field, while the Job that the lambda calls is the
    // template argument. Fields that are not named here keep the defaults of Row, so unlike Page
    // this sets neither the bars nor a state to return to. IsThere looks for the event when it is
    // called, not when the table is built, so an event that is registered later still becomes
    // available.
    return {.State = state,
            .Job = [](Home home) { return Job(home, Type); },
            .IsThere = [] { return GameEvent::Find(Type) != nullptr; }};
}

// The order of the rows only groups them, as long as a state has a single row: if it had two, the
// search would stop at the upper one and the other would have no effect. A state without a row
// can't be found, so a new one needs a line here even if it does nothing, like Init and InPuzzle.
// Functions that belong to a part of the home are wrapped in lambdas, which fetch that part from
// the home they are given; the table itself keeps no home and stays constant. Other wrappers add
// an argument, such as true for the first dressing.
const Row Rows[] = {
    {S::Init},
    {.State = S::WaitFadeIn, .EachFrame = [](Home home) { home.Entry->WaitFadeIn(); }},
    {.State = S::Enter, .EachFrame = [](Home home) { home.Entry->OnEnter(); }},
    {.State = S::Wait, .EachFrame = [](Home) { HomeIdle::RefillDailyCounts(); }},
    {.State = S::Idle, .EachFrame = [](Home home) { home.Rest->IdleWait(); }},
    {.State = S::Progress, .EachFrame = Park}, // the island continues

    // Leaving the home
    {.State = S::GoToPuzzle, .EachFrame = [](Home home) { home.Exits->GoToPuzzle_Enter(); }},
    {S::InPuzzle},
    {S::GoToTitle, [](Home home) { return home.Exits->OnGotoTitle_Enter(); }, KeepBars},
    {.State = S::FriendWait, .EachFrame = [](Home home) { home.Exits->FriendWait(); }},
    {S::ShowDialogOpenNewStage, [](Home home) { return home.Exits->OnShowDialogOpenNewStage_Enter(); }, KeepBars},
    {S::ComingSoon, [](Home) { return ComingSoonPopup::Show(ComingSoonPopup::Type::Story); }},
    {S::ComingSoonPuzzle, [](Home) { return ComingSoonPopup::Show(ComingSoonPopup::Type::Puzzle); }},

    // Stories
    {S::StoryDemo, [](Home home) { return home.Stories->StoryDemo_Enter(); }, KeepBars},
    {S::EncountScorvane, [](Home home) { return home.Stories->OnEncountScorvane_Enter(); }},
    {S::StoryInputName, [](Home home) { return home.Stories->OnStoryInputName_Enter(); }},
    {S::MirelSection, [](Home home) { return home.Stories->OnMirelSection_Enter(); }, KeepBars},
    {S::StartMemoryStoryPlay, HomeMemoryStories::OnStartMemoryStoryPlay},
    {S::MemoryStoryPlay, HomeMemoryStories::OnMemoryStoryPlay},

    // The player's cat
    {S::DressUpMenuPopup, [](Home home) { return HomeDressUp::OnDressUpMenuPopup_Enter(home, false); }},
    {S::DressUpMenuFirstPopup, [](Home home) { return HomeDressUp::OnDressUpMenuPopup_Enter(home, true); }},
    {S::RirePowerRankUp, HomeRirePower::OnRirePowerRankUp_Enter, KeepBars},
    {S::ShowRireRankPopup, HomeRirePower::OnShowRireRankPopup_Enter},
    {S::ShowGetNewBonusMewkin, [](Home home) { return HomeNewCompanions::OnGetNewBonusMewkin_Enter(home); }},
    {S::Photo, [](Home home) { return HomePhoto::OnPhoto_Enter(home); }},

    // Purchases
    {S::CheckDeferredTransaction, [](Home home) { return home.Purchases->OnCheckDeferredTransaction_Enter(); },
     KeepBars},
    {S::RemainTransactionMode, [](Home home) { return home.Purchases->OnRemainTransactionMode_Enter(); }, KeepBars},
    {S::VipCheckMode, [](Home home) { return home.Subscription->OnVipCheckMode_Enter(); }, KeepBars},
    {S::VipRestoreMode, [](Home home) { return home.Subscription->OnVipRestoreMode_Enter(); }, KeepBars},

    // Events
    {S::ShowDialogBeginEventPowerUp, HomePowerUp::OnShowDialogBeginEventPowerUp_Enter},
    {S::EventPowerUp, HomePowerUp::OnEventPowerUp_Enter},
    Of<Event::SP_RANKING, HomeEvents::Invite>(S::ShowDialogBeginEventSpRanking),
    Of<Event::SP_RANKING, HomeEvents::Show>(S::ShowEventSpRankingPop),
    Of<Event::SP_RANKING, HomeEvents::ShowResult>(S::ShowEventSpRankingResultPop),
    Of<Event::GRUNBEL_RACE, HomeEvents::Invite>(S::ShowDialogBeginEventGrunbelRace),
    Of<Event::GRUNBEL_RACE, HomeEvents::Show>(S::ShowEventGrunbelRacePop),
    Of<Event::GRUNBEL_RACE, HomeEvents::ShowResult>(S::ShowEventGrunbelRaceResultPop),
    Of<Event::EATING_CONTEST, HomeEvents::Invite>(S::ShowDialogEatingContestBeginPop),
    Of<Event::EATING_CONTEST, HomeEvents::Show>(S::ShowDialogEatingContestPop),
    Of<Event::EATING_CONTEST, HomeEvents::ShowResult>(S::ShowDialogEatingContestResultPop),
    Of<Event::EATING_CONTEST, HomeEvents::Remind>(S::EatingContestBoostCheck),
    {S::ShowDialogBeginMasterRanking, HomeMasterQuest::OnShowDialogBeginMasterRanking_Enter},
    {S::ShowMasterRankingPop, HomeMasterQuest::OnShowMasterRankingPop_Enter},
    {S::ShowMasterRankingResultPop, HomeMasterQuest::OnShowMasterRankingResultPop_Enter},
    {.State = S::ShowDialogEndEventPowerUp, .EachFrame = HomePowerUp::OnShowDialogEndEventPowerUp_Enter},

    // Items that the player has got, and expired ones
    {S::DeepLinkTargetClearPopup, HomeLinkTargets::OnDeepLinkTargetClearPopup_Enter, KeepBars},
    {S::ShowDialogNewMaterialPopup, HomeItems::OnShowDialogNewMaterialPopup_Enter},
    {.State = S::ShowLostItems, .EachFrame = HomeItems::OnShowLostItems_Enter},

    // News about the game itself
    {S::Notice, HomeNotices::OnNotice_Enter, KeepBars},
    {S::ShowAppUpdate, HomeNotices::OnShowAppUpdate_Enter, KeepBars},
    {S::MaintenanceGoToTitle, HomeNotices::OnMaintenanceGoToTitle_Enter, KeepBars},
    {S::NeedResourceUpdateGoToTitle, HomeNotices::OnResourceNeedUpdateGoToTitle_Enter, KeepBars},
    {S::NeedUpdateGoToTitle, HomeNotices::OnNeedUpdateGoToTitle_Enter, KeepBars},
    {S::ShowDialogReviewOffer, HomeNotices::OnShowReviewOfferPopup_Enter},

    // Friends
    {S::LeadInviteFriends, HomeLeads::OnLeadInviteFriends_Enter},
    {S::LeadBackup, HomeLeads::OnLeadBackup_Enter},
    {S::AutoFriendRequestPopup, HomeLeads::OnAutoFriendRequest_Enter},

    // Codes for partners' products
    {S::ShowDialogStartCollaboCode, HomeCollaboCodes::OnShowDialogStartCollaboCode_Enter},
    {S::ShowDialogClearCollaboCode, HomeCollaboCodes::OnShowDialogClearCollaboCode_Enter},
    Page(S::Option_ConfirmCode, HomeCollaboCodes::OnOptionConfirmCode_Enter),

    // Downloads
    {S::ForceDownLoad, HomeDownloads::OnForceDownLoad_Enter},
    {S::DownloadingProgress, HomeDownloads::OnDownloadingProgress_Enter},
    {S::FirstDownloadAfterReload, HomeDownloads::OnFirstDownloadAfterReload_Enter, KeepBars},

    // Log-in bonuses
    {S::PutLoginBonusAct, HomeLoginBonus::OnPutLoginBonusAct_Enter, KeepBars},
    {S::GetLoginBonusActivate, HomeLoginBonus::OnGetLoginBonusActivate_Enter, KeepBars},
    {S::GetLoginBonusApiRequest, HomeLoginBonus::OnGetLoginBonusApiRequest_Enter, KeepBars},
    {S::ShowDialogComebackLoginBonus, HomeLoginBonus::OnShowDialogComebackLoginBonus_Enter},
    {S::ShowDialogBeginnerLoginBonus, HomeLoginBonus::OnShowDialogBeginnerLoginBonus_Enter},
    {S::ShowDialogBeginnerLoginBonusAgain, HomeLoginBonus::OnShowDialogBeginnerLoginBonusAgain_Enter},
    {S::ShowDialogIndividualLoginBonus, HomeLoginBonus::OnShowDialogIndividualLoginBonus_Enter},
    {S::ShowDialogPeriodLimitedLoginBonus, HomeLoginBonus::OnShowDialogPeriodLimitedLoginBonus_Enter},
    {S::ShowDialogLoginBonus, HomeLoginBonus::OnShowDialogLoginBonus_Enter},
    {S::IslandUI_LoginBonusBeginner1, HomeLoginBonus::OnIslandUI_LoginBonusBeginner1_Enter},
    {S::IslandUI_LoginBonusBeginner2, HomeLoginBonus::OnIslandUI_LoginBonusBeginner2_Enter},
    Page(S::Option_DailyLoginBonus, HomeLoginBonus::OnOptionDailyLoginBonus_Enter),
    Page(S::Option_SelectLoginBonus, HomeLoginBonus::OnOptionSelectLoginBonus_Enter),
    Page(S::Option_IndividualLoginBonus, HomeLoginBonus::OnOptionIndividualLoginBonus_Enter),

    // Stages
    {S::StagePlayPopup, [](Home home) { return home.Stages->OnStagePlayPopup_Enter(); }},
    {S::ToDo, HomeSubQuests::OnToDo_Enter},
    {S::SubQuest, HomeSubQuests::OnSubQuestPopup_Enter},
    {S::SubQuestIntroductionStory, HomeSubQuests::OnSubQuestIntroductionStory_Enter},

    {S::HeartShop, HomeHeartShop::OnHeartShop_Enter},
    {S::Shop, HomeShop::OnShop_Enter},
    {S::Sale, [](Home home) { return home.Sales->OnSale_Enter(); }},
    {S::Offer, [](Home home) { return home.Sales->OnOffer_Enter(); }},
    {S::GiveJewelHeart, HomeGains::OnGiveJewelHeart_Enter, KeepBars},
    {S::SaleDiscount, [](Home home) { return home.Sales->OnSaleDiscount_Enter(); }},
    {S::JemBox, [](Home home) { return home.Sales->OnJemBox_Enter(); }},
    {S::IslandManagementPopup, HomeIslandMenu::OnIslandManagementPopup_Enter},
    {S::NextMewkinSelectPopup, HomeIslandMenu::OnNextMewkinSelectPopup_Enter},
    {S::IslandEdit, HomeIslandEdit::OnIslandEdit_Enter},
    {S::Birdview, HomeBirdview::OnBirdview_Enter},

    // Things to find on the island
    {S::TapEvent, HomeTapEvents::OnTapEvent_Enter, KeepBars},
    {S::TapStrayBossQuest, HomeTapEvents::OnTapStrayBossQuest_Enter},
    {S::TapEventAllGet, HomeTapEvents::OnTapEventAllGet_Enter},

    // Events
    Of<Event::SEASONPASS_ES, HomeEvents::Begin>(S::ShowDialogBeginEventSeasonPassES),
    Of<Event::SEASONPASS_ES, HomeEvents::Open>(S::SeasonPassES),
    Of<Event::SEASONPASS_ES, HomeEvents::PlayStage>(S::SeasonPassESStagePlayPopup),
    Of<Event::SEASONPASS_NS, HomeEvents::Begin>(S::ShowDialogBeginEventSeasonPassNS),
    Of<Event::SEASONPASS_NS, HomeEvents::Open>(S::SeasonPassNS),
    Of<Event::BINGO, HomeEvents::Begin>(S::ShowDialogBeginEventBingo),
    Of<Event::BINGO, HomeEvents::Open>(S::Bingo),
    Of<Event::BINGO, HomeEvents::PlayStage>(S::BingoStagePlayPopup),
    Of<Event::COOPMONSTERBATTLE_ES, HomeEvents::Begin>(S::ShowDialogBeginEventCoopMonsterBattleES),
    Of<Event::COOPMONSTERBATTLE_ES, HomeEvents::Open>(S::CoopMonsterBattleES),
    Of<Event::COOPMONSTERBATTLE_ES, HomeEvents::PlayStage>(S::CoopMonsterBattleESStagePlayPopup),
    Of<Event::COOPMONSTERBATTLE_ES, HomeEvents::SellBox>(S::CoopMonsterBattleESRewardBox),
    Of<Event::COOPMONSTERBATTLE_NS, HomeEvents::SellBox>(S::CoopMonsterBattleNSRewardBox),
    Of<Event::COOPMONSTERBATTLE_NS, HomeEvents::Begin>(S::ShowDialogBeginEventCoopMonsterBattleNS),
    Of<Event::COOPMONSTERBATTLE_NS, HomeEvents::Open>(S::CoopMonsterBattleNS),
    Of<Event::SEARCHEVENT, HomeEvents::Begin>(S::ShowDialogBeginEventSearchEvent),
    Of<Event::SEARCHEVENT, HomeEvents::Open>(S::SearchEvent),
    Of<Event::FASHIONFORTUNE, HomeEvents::Begin>(S::ShowDialogBeginEventFashionFortune),
    Of<Event::FASHIONFORTUNE, HomeEvents::Open>(S::FashionFortune),
    Of<Event::BEGINNEREVENT, HomeEvents::Begin>(S::ShowDialogBeginEventBeginnerEvent),
    Of<Event::BEGINNEREVENT, HomeEvents::Open>(S::BeginnerEvent),
    Of<Event::BEGINNEREVENT, HomeEvents::PlayStage>(S::BeginnerEventStagePlayPopup),
    Of<Event::LOGTRIAL, HomeEvents::BeginAndOpen>(S::ShowDialogLogTrialPopup),

    // The menu
    {S::OptionMenuPopup, [](Home home) { return home.Options->OnOptionMenuPopup_Enter(); }},
    Page(S::Option_Profile, [](Home home) { return home.Options->OnOptionProfile_Enter(); }),
    Page(S::Option_Present, [](Home home) { return home.Options->OnOptionPresent_Enter(); }),
    Page(S::Option_Friend, [](Home home) { return home.Options->OnOptionFriend_Enter(); }),
    Page(S::Option_Notice, [](Home home) { return home.Options->OnOptionNotice_Enter(); }),
    Page(S::Option_Help, [](Home home) { return home.Options->OnOptionHelp_Enter(); }),
    Page(S::Option_Setting, [](Home home) { return home.Options->OnOptionSetting_Enter(); }),
    Page(S::Option_Save, [](Home home) { return home.Options->OnOptionSetting_Save(); }),
    Page(S::Option_Jem_Info, [](Home home) { return home.Options->OnOptionJemInfo_Enter(); }),
    Page(S::Option_Infomation, [](Home home) { return home.Options->OnOptionInfomation_Enter(); }),
    Page(S::Option_SupportID, [](Home home) { return home.Options->OnOptionSupportId_Enter(); }),
    Page(S::Option_GoToTitle, [](Home home) { return home.Options->OnOptionGoToTitle_Enter(); }),
};

} // namespace

// Callers have to expect null, which has two meanings here: the state has no row, or its event
// isn't there. The answer for an event holds only for the moment, since it is looked up again at
// each call, so it is better not kept. The row itself belongs to the constant table: the pointer
// stays valid, and the caller must not delete it.
const Row* Find(HomeGame::STATE state) {
    // Compares just the State field of the rows, from the top down, and stops at the first match.
    // In an array the result is a plain pointer; if nothing matches, it points behind the last row
    // and must not be read. The search walks through the whole table in the worst case, which is
    // little work for a table of this size.
    const Row* found = std::ranges::find(Rows, state, &Row::State);
    // The end has to be tested first, because found may be read only after that. A row without
    // IsThere counts as available. Wait has a row and no IsThere, so its row is returned. Bingo
    // has one: if GameEvent::Find gives null for it, IsThere returns false and the result is null,
    // though the row exists. For a state that isn't listed, the first test already decides, and
    // IsThere is not touched.
    return found == std::end(Rows) || (found->IsThere && !found->IsThere()) ? nullptr : found;
}

} // namespace HomeStates
