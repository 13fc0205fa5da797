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

// The parts of the home. Each has a class and data of its own, and is owned by the home.
#define HOME_CONCERNS(_)                                                               \
    _(HomeRequests, Requests)         /* screens that wait to be shown */              \
    _(HomeEntry, Entry)               /* decides which screen comes next */            \
    _(HomeIdle, Rest)                 /* runs while the player may act */              \
    _(HomeExits, Exits)               /* the ways to a stage, the title or an event */ \
    _(HomeSetup, Setup)               /* updates everything at each return */          \
    _(HomeStages, Stages)             /* leads from a play button to the stage */      \
    _(HomePlayButtons, Plays)         /* decides which play buttons are shown */       \
    _(HomeOptions, Options)           /* the menu and its pages */                     \
    _(HomeSpeech, Speech)             /* speech bubbles on the island */               \
    _(HomeStories, Stories)           /* stories at home */                            \
    _(HomePurchases, Purchases)       /* purchases that were not completed */          \
    _(HomeSubscription, Subscription) /* its renewal and monthly tickets */            \
    _(HomeSales, Sales)               /* sales and offers */                           \
    _(HomeHud, Hud)                   /* the header and the footer */

#define HOME_DECLARE(Class, Name) class Class;
HOME_CONCERNS(HOME_DECLARE)
#undef HOME_DECLARE

// The home screen: the island between two stages, and everything that opens over it. Each screen is a state, whose job
// is in the table of HomeStates.cpp. After each screen the home returns to the state Enter, which looks for the next
// one, and finally to Idle, in which the player may act. Other code opens a screen like this:
//     if (HomeGame::IsExist() && !HomeGame::Instance()->IsBusy()) HomeGame::Instance()->ChangeState(STATE::Shop);
class HomeGame : public SceneSingleton<HomeGame> {
public:
    // The numbers are fixed.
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

    void ChangeState(STATE state); // does nothing if this is the current state
    STATE State() const { return mState; }
    bool IsChangeStateTrg = false; // true while the current state is handled for the first time

    // True if the home must ignore the player's taps: in all states but Idle, while it loads, and during tutorials.
    bool IsBusy() const;
    bool IsBusy_Exception() const; // like IsBusy, but false in the state Wait, for buttons over an event's dialog
    bool mLoading = false;         // true while HomeSetup updates the home
    int32_t Pauses = 0;            // how many HomePause objects there are

    // Returns a number that is the smaller the more recently the state was entered; -1 for never, and 0 for the current
    // state if it is included.
    int32_t GetLastTransitionNum(STATE state, bool contains_now_state) const;

    // Sets a function that is called once, when the home next enters the state Idle. Replaces the previous one.
    void SetCallbackToIdle(const Callback<>& callback) { mToIdleCB = callback; }
    // Sets a function that is called once, before the next introduction of a sub-quest, and selects that sub-quest.
    void SetCallbackOnEnterCBForSubQuest(const Callback<>& callback) { mOnEnterCBForSubQuest = callback; }
    bool IsRegisterCallbackOnEnterCBForSubQuest() const { return static_cast<bool>(mOnEnterCBForSubQuest); }
    Callback<> mOnEnterCBForSubQuest;

    // Set by the template
    Ref<Animator> mHeaderAnimator, mFooterAnimator;
    Ref<CockpitHeader> mHomeHeader;
    Ref<HomeButtons> mButtons;
    Ref<HomeBtnPlay> mPlayBtnNormal, mPlayBtnHard, mPlayBtnMaster;
    Ref<TavroButton> mPlayBtnDummyCommingSoon; // replaces them when all stages that exist are won
    Ref<RectTransform> Root_RightBottom;       // the parent of all these buttons
    Ref<RectTransform> TalkWindowMoveArea;     // the area in which speech bubbles stay
    Ref<SceneObject> mLabelNewQuest;           // the mark for new stages
    Ref<Joystick> MoveJoyStick;                // moves the player's cat

    void OnUpdate() override;
    void OnDestroy() override;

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

// The base class of the classes in HOME_CONCERNS.
class HomeConcern {
public:
    explicit HomeConcern(HomeGame& home) : m_Home(home) {}
    HomeConcern(const HomeConcern&) = delete;

protected:
    using STATE = HomeGame::STATE;
    HomeGame& m_Home;
};
