#include "home/HomeStates.h"

#include "home/HomeBirdview.h"
#include "home/HomeDownloads.h"
#include "home/HomeDressUp.h"
#include "home/HomeEntry.h"
#include "home/HomeExits.h"
#include "home/HomeHeartShop.h"
#include "home/HomeIdle.h"
#include "home/HomeIslandEdit.h"
#include "home/HomeIslandMenu.h"
#include "home/HomeItems.h"
#include "home/HomeLoginBonus.h"
#include "home/HomeMemoryStories.h"
#include "home/HomeNotices.h"
#include "home/HomeOptions.h"
#include "home/HomeNewCompanions.h"
#include "home/HomePhoto.h"
#include "home/HomeRirePower.h"
#include "home/HomeStages.h"
#include "home/HomeStories.h"
#include "home/HomeSubQuests.h"
#include "home/HomeTapEvents.h"

#include <algorithm>

namespace HomeStates {
namespace {

using S = HomeGame::STATE;
using Home = HomeGame&;

void Park(Home home) { home.ChangeState(S::Wait); }

const Row Rows[] = {
    {S::Init},
    {S::WaitFadeIn, [](Home home) { home.Entry->WaitFadeIn(); }},
    {S::Enter, [](Home home) { home.Entry->OnEnter(); }},
    {S::Wait, [](Home) { HomeIdle::RefillDailyCounts(); }},
    {S::Idle, [](Home home) { home.Rest->IdleWait(); }},
    {S::Progress, Park}, // the island goes on

    // Ways out
    {S::GoToPuzzle, [](Home home) { home.Exits->GoToPuzzle_Enter(); }},
    {S::InPuzzle},
    {S::GoToTitle, nullptr, [](Home home) { return home.Exits->OnGotoTitle_Enter(); }},
    {S::FriendWait, [](Home home) { home.Exits->FriendWait(); }},
    {S::ShowDialogOpenNewStage, nullptr, [](Home home) { return home.Exits->OnShowDialogOpenNewStage_Enter(); }},
    {S::ComingSoon, nullptr, [](Home home) { return home.Exits->OnComingSoon_Enter("COMMON_COMING_SOON_ISLAND"); }},
    {S::ComingSoonPuzzle, nullptr,
     [](Home home) { return home.Exits->OnComingSoon_Enter("COMMON_COMING_SOON_PUZZLE"); }},

    // Stories
    {S::StoryDemo, nullptr, [](Home home) { return home.Stories->StoryDemo_Enter(); }},
    {S::EncountScorvane, nullptr, [](Home home) { return home.Stories->OnEncountScorvane_Enter(); }},
    {S::StoryInputName, nullptr, [](Home home) { return home.Stories->OnStoryInputName_Enter(); }},
    {S::MirelSection, nullptr, [](Home home) { return home.Stories->OnMirelSection_Enter(); }},
    {S::StartMemoryStoryPlay, nullptr, HomeMemoryStories::OnStartMemoryStoryPlay},
    {S::MemoryStoryPlay, nullptr, HomeMemoryStories::OnMemoryStoryPlay},

    // The player's cat
    {S::DressUpMenuPopup, nullptr, [](Home home) { return HomeDressUp::OnDressUpMenuPopup_Enter(home, false); }},
    {S::DressUpMenuFirstPopup, nullptr, [](Home home) { return HomeDressUp::OnDressUpMenuPopup_Enter(home, true); }},
    {S::RirePowerRankUp, nullptr, HomeRirePower::OnRirePowerRankUp_Enter},
    {S::ShowRireRankPopup, nullptr, HomeRirePower::OnShowRireRankPopup_Enter},
    {S::ShowGetNewBonusMewkin, nullptr, [](Home home) { return HomeNewCompanions::OnGetNewBonusMewkin_Enter(home); }},
    {S::Photo, nullptr, [](Home home) { return HomePhoto::OnPhoto_Enter(home); }},

    // What the player has got, and what was not used in time
    {S::ShowDialogNewMaterialPopup, nullptr, HomeItems::OnShowDialogNewMaterialPopup_Enter},
    {S::ShowLostItems, HomeItems::OnShowLostItems_Enter},

    // What the game tells of itself
    {S::Notice, nullptr, HomeNotices::OnNotice_Enter},
    {S::ShowAppUpdate, nullptr, HomeNotices::OnShowAppUpdate_Enter},
    {S::MaintenanceGoToTitle, nullptr, HomeNotices::OnMaintenanceGoToTitle_Enter},
    {S::NeedResourceUpdateGoToTitle, nullptr, HomeNotices::OnResourceNeedUpdateGoToTitle_Enter},
    {S::NeedUpdateGoToTitle, nullptr, HomeNotices::OnNeedUpdateGoToTitle_Enter},
    {S::ShowDialogReviewOffer, nullptr, HomeNotices::OnShowReviewOfferPopup_Enter},

    // Downloads
    {S::ForceDownLoad, nullptr, HomeDownloads::OnForceDownLoad_Enter},
    {S::DownloadingProgress, nullptr, HomeDownloads::OnDownloadingProgress_Enter},
    {S::FirstDownloadAfterReload, nullptr, HomeDownloads::OnFirstDownloadAfterReload_Enter},

    // Log-in bonuses
    {S::PutLoginBonusAct, nullptr, HomeLoginBonus::OnPutLoginBonusAct_Enter},
    {S::GetLoginBonusActivate, nullptr, HomeLoginBonus::OnGetLoginBonusActivate_Enter},
    {S::GetLoginBonusApiRequest, nullptr, HomeLoginBonus::OnGetLoginBonusApiRequest_Enter},
    {S::ShowDialogComebackLoginBonus, nullptr, HomeLoginBonus::OnShowDialogComebackLoginBonus_Enter},
    {S::ShowDialogBeginnerLoginBonus, nullptr, HomeLoginBonus::OnShowDialogBeginnerLoginBonus_Enter},
    {S::ShowDialogBeginnerLoginBonusAgain, nullptr, HomeLoginBonus::OnShowDialogBeginnerLoginBonusAgain_Enter},
    {S::ShowDialogIndividualLoginBonus, nullptr, HomeLoginBonus::OnShowDialogIndividualLoginBonus_Enter},
    {S::ShowDialogPeriodLimitedLoginBonus, nullptr, HomeLoginBonus::OnShowDialogPeriodLimitedLoginBonus_Enter},
    {S::ShowDialogLoginBonus, nullptr, HomeLoginBonus::OnShowDialogLoginBonus_Enter},
    {S::Option_DailyLoginBonus, nullptr, HomeLoginBonus::OnOptionDailyLoginBonus_Enter},

    // Stages
    {S::StagePlayPopup, nullptr, [](Home home) { return home.Stages->OnStagePlayPopup_Enter(); }},
    {S::ToDo, nullptr, HomeSubQuests::OnToDo_Enter},
    {S::SubQuest, nullptr, HomeSubQuests::OnSubQuestPopup_Enter},
    {S::SubQuestIntroductionStory, nullptr, HomeSubQuests::OnSubQuestIntroductionStory_Enter},

    {S::HeartShop, nullptr, HomeHeartShop::OnHeartShop_Enter},
    {S::IslandManagementPopup, nullptr, HomeIslandMenu::OnIslandManagementPopup_Enter},
    {S::NextMewkinSelectPopup, nullptr, HomeIslandMenu::OnNextMewkinSelectPopup_Enter},
    {S::IslandEdit, nullptr, HomeIslandEdit::OnIslandEdit_Enter},
    {S::Birdview, nullptr, HomeBirdview::OnBirdview_Enter},

    // What the player finds on the island
    {S::TapEvent, nullptr, HomeTapEvents::OnTapEvent_Enter},
    {S::TapStrayBossQuest, nullptr, HomeTapEvents::OnTapStrayBossQuest_Enter},
    {S::TapEventAllGet, nullptr, HomeTapEvents::OnTapEventAllGet_Enter},

    // The menu
    {S::OptionMenuPopup, nullptr, [](Home home) { return home.Options->OnOptionMenuPopup_Enter(); }},
    {S::Option_Profile, nullptr, [](Home home) { return home.Options->OnOptionProfile_Enter(); }},
    {S::Option_Present, nullptr, [](Home home) { return home.Options->OnOptionPresent_Enter(); }},
    {S::Option_Notice, nullptr, [](Home home) { return home.Options->OnOptionNotice_Enter(); }},
    {S::Option_Help, nullptr, [](Home home) { return home.Options->OnOptionHelp_Enter(); }},
    {S::Option_Setting, nullptr, [](Home home) { return home.Options->OnOptionSetting_Enter(); }},
    {S::Option_Save, nullptr, [](Home home) { return home.Options->OnOptionSetting_Save(); }},
    {S::Option_Infomation, nullptr, [](Home home) { return home.Options->OnOptionInfomation_Enter(); }},
    {S::Option_SupportID, nullptr, [](Home home) { return home.Options->OnOptionSupportId_Enter(); }},
    {S::Option_GoToTitle, nullptr, [](Home home) { return home.Options->OnOptionGoToTitle_Enter(); }},
};

} // namespace

const Row* Find(HomeGame::STATE state) {
    const Row* found = std::ranges::find(Rows, state, &Row::State);
    return found == std::end(Rows) ? nullptr : found;
}

} // namespace HomeStates
