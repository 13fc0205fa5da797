#pragma once

#include "core/SceneSingleton.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/describe/Enum.h"
#include "engine/values/Dict.h"

#include <functional>
#include <memory>

namespace engine {
class Animator;
class Joystick;
} // namespace engine
class CockpitHeader;
class HomeBtnPlay;
class HomeButtons;
class TavroButton;
namespace HomeStates {
struct Row;
}

// What the home is made of: each concern has a class of its own, with its own data, which the home owns.
#define HOME_CONCERNS(_)                                                               \
    _(HomeRequests, Requests)         /* what waits to be shown, for anybody to ask */ \
    _(HomeEntry, Entry)               /* decides what comes next */                    \
    _(HomeIdle, Rest)                 /* what goes on while the player may act */      \
    _(HomeExits, Exits)               /* ways out: to a stage, the title, an event */  \
    _(HomeSetup, Setup)               /* what is brought up to date at each return */  \
    _(HomeStages, Stages)             /* from a wish to play to the stage */           \
    _(HomePlayButtons, Plays)         /* which of them there are */                    \
    _(HomeOptions, Options)           /* the menu and its pages */                     \
    _(HomeSpeech, Speech)             /* what those on the island say */               \
    _(HomeStories, Stories)           /* what leads a new player on */                 \
    _(HomePurchases, Purchases)       /* what was paid for and has not arrived */      \
    _(HomeSubscription, Subscription) /* whether it goes on, and its tickets */        \
    _(HomeSales, Sales)               /* what the market offers */                     \
    _(HomeHud, Hud)                   /* header and footer come and go */

#define HOME_DECLARE(Class, Name) class Class;
HOME_CONCERNS(HOME_DECLARE)
#undef HOME_DECLARE

// The home screen: the island between two stages, and everything that opens over it. Each screen is a state, with its
// job in the table of HomeStates.cpp. After it comes Enter, which looks for what comes next and at last lets the player
// act:
//     if (HomeGame::IsExist() && !HomeGame::Instance()->IsBusy()) HomeGame::Instance()->ChangeState(STATE::Shop);
class HomeGame : public SceneSingleton<HomeGame> {
public:
    // Others know these numbers.
    ENUM(STATE, int32_t, None = -1, Init, InitNextCity, WaitFadeIn, Enter, Wait, Idle, GoToPuzzle, InPuzzle, GoToTitle,
         ShowCityName, StoryDemo, GetFirstDLReward, ShowRemainRewards, ShowLostItems, ShowEndInfinityHeart,
         VipCheckMode, VipRestoreMode, GiveJewelHeart, Notice, NeedUpdateGoToTitle, MaintenanceGoToTitle,
         NeedResourceUpdateGoToTitle, ShowDialogStartCollaboCode, ShowDialogClearCollaboCode,
         ShowDialogBeginEventPowerUp, ShowDialogEndEventPowerUp, EventPowerUp, ShowAppUpdate, CheckDeferredTransaction,
         RemainTransactionMode, OfferCheckMode, ShowDialogReviewOffer = 32, ShowDialogShareOffer, ShowWelcomeBackPopup,
         ShowResourceDLRewardPopup, ShowDialogComebackLoginBonus, ShowDialogBeginnerLoginBonus,
         ShowDialogBeginnerLoginBonusAgain, ShowDialogIndividualLoginBonus, ShowDialogPeriodLimitedLoginBonus,
         ShowDialogLoginBonus, ShowDialogLoginBonusDirect, PutLoginBonusAct, IslandUI_LoginBonusBeginner1,
         IslandUI_LoginBonusBeginner2, GetLoginBonusActivate, GetLoginBonusApiRequest, EventStartTransition,
         ForceInfinityHeartEffect, DailySale, ForceGotoPuzzle, TutorialImagePopup, InterstitialBeforeStagePlay,
         StagePlayPopup, HeartShop, StarTrunk, Shop, Sale, Offer, SaleDiscount, Camera, Globe, ToDo, Progress,
         IslandManagementPopup, OptionMenuPopup, DressUpMenuPopup, DressUpMenuFirstPopup, IslandEdit,
         IslandSelectObjectFromProgress, JemBox, CoopMonsterBattleESRewardBox, AcornBoosterHelpPopup,
         NextMewkinSelectPopup, SubQuest, ShowGetNewBonusMewkin, ShowDialogBeginEventSpRanking, ShowEventSpRankingPop,
         ShowEventSpRankingResultPop, ShowDialogBeginMasterRanking, ShowMasterRankingPop, ShowMasterRankingResultPop,
         SubQuestIntroductionStory, FirstDownloadAfterReload, DownloadingProgress, ForceDownLoad, Option_Profile,
         Option_Present, Option_Notice, Option_Help, Option_Setting, Option_Save, Option_Friend, Option_Jem_Info,
         Option_Infomation, Option_SupportID, Option_GoToTitle, Option_DailyLoginBonus, Option_SelectLoginBonus,
         Option_IndividualLoginBonus, Option_ConfirmCode, MasterQuestPlayTutorial, ShowDialogOpenNewStage, ComingSoon,
         ComingSoonPuzzle, FirstDownloadFromStagePlay, Photo, FriendWait, MirelSection, EncountScorvane, StoryInputName,
         ShowDialogBeginEventSeasonPassES, SeasonPassES, SeasonPassESStagePlayPopup, ShowDialogBeginEventBingo, Bingo,
         BingoStagePlayPopup, Birdview, TapEvent, TapStrayBossQuest, TapEventAllGet, DeepLinkTargetClearPopup,
         ShowDialogNewMaterialPopup, LeadInviteFriends, LeadBackup, ShowDialogBeginEventGrunbelRace,
         ShowEventGrunbelRacePop, ShowEventGrunbelRaceResultPop, RirePowerTutorial, RirePowerRankUp, ShowRireRankPopup,
         ShowDialogEatingContestBeginPop, ShowDialogEatingContestPop, ShowDialogEatingContestResultPop,
         EatingContestBoostCheck, ShowDialogBeginEventCoopMonsterBattleES, CoopMonsterBattleES,
         CoopMonsterBattleESStagePlayPopup, ShowDialogBeginEventSearchEvent, SearchEvent,
         ShowDialogBeginEventFashionFortune, FashionFortune, ShowDialogBeginEventSeasonPassNS, SeasonPassNS,
         ShowDialogBeginEventCoopMonsterBattleNS, CoopMonsterBattleNS, StartMemoryStoryPlay, MemoryStoryPlay,
         ShowDialogBeginEventBeginnerEvent, BeginnerEvent, BeginnerEventStagePlayPopup, AutoFriendRequestPopup,
         CoopMonsterBattleNSRewardBox, ShowDialogLogTrialPopup, AchievementTutorial);

    HomeGame();
    ~HomeGame() override;

#define HOME_MEMBER(Class, Name) const std::unique_ptr<Class> Name;
    HOME_CONCERNS(HOME_MEMBER)
#undef HOME_MEMBER

    void ChangeState(STATE state); // to the present one changes nothing
    STATE State() const { return mState; }
    bool IsChangeStateTrg = false; // the present state is handled for the first time

    // The player's taps are not for the home now.
    bool IsBusy() const;
    bool IsBusy_Exception() const; // for buttons that an event's dialog shows
    bool mLoading = false;         // it is being brought up to date
    int32_t Pauses = 0;            // screens and the like that it waits for

    // The more recently a state was entered the smaller it is; -1 for never.
    int32_t GetLastTransitionNum(STATE state, bool contains_now_state) const;

    // Called once, when the home rests again. The last one given counts.
    void SetCallbackToIdle(const Callback<>& callback) { mToIdleCB = callback; }
    // Called once, before the introduction of a sub-quest.
    void SetCallbackOnEnterCBForSubQuest(const Callback<>& callback) { mOnEnterCBForSubQuest = callback; }
    bool IsRegisterCallbackOnEnterCBForSubQuest() const { return static_cast<bool>(mOnEnterCBForSubQuest); }
    Callback<> mOnEnterCBForSubQuest;

    // What its template has
    Ref<Animator> mHeaderAnimator, mFooterAnimator;
    Ref<CockpitHeader> mHomeHeader;
    Ref<HomeButtons> mButtons;
    Ref<HomeBtnPlay> mPlayBtnNormal, mPlayBtnHard, mPlayBtnMaster;
    Ref<TavroButton> mPlayBtnDummyCommingSoon; // in place of a stage that is not open yet
    Ref<RectTransform> Root_RightBottom;       // with all of these buttons
    Ref<RectTransform> TalkWindowMoveArea;     // in which speech bubbles stay
    Ref<SceneObject> mLabelNewQuest;           // stages have opened that the player has not looked at
    Ref<Joystick> MoveJoyStick;                // leads the player's cat

    void OnUpdate() override;

private:
    void OnClick_StagePlayButton();
    void OnClick_MasterStagePlayButton();
    void OnClick_DisableStagePlayButtonCommingSoon();

    bool Handle();
    Task<> Run(const HomeStates::Row& row);
    void Try(const HomeStates::Row& row);
    void Fail(STATE state, const std::exception& error);

    STATE mState;
    bool mStateChange = false;
    int32_t mStateChangeCounter = 0;
    Dict<STATE, int32_t> m_StateHistory = Dict<STATE, int32_t>::Empty();
    Callback<> mToIdleCB;
    DESCRIBED(HomeGame);
};

// What all concerns of the home have.
class HomeConcern {
public:
    explicit HomeConcern(HomeGame& home) : m_Home(home) {}
    HomeConcern(const HomeConcern&) = delete;

protected:
    using STATE = HomeGame::STATE;
    HomeGame& m_Home;
};
