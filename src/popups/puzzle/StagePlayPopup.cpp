/*
 * Builds the dialog that offers a stage and leads the player through what comes up before play.
 * Open starts Offer, which refreshes the launch data and picks a template; InitPopup then fills
 * the parts from the stage context, so the stage must be set there beforehand. Once the dialog has
 * opened, Opened runs the steps that need waiting: a booster lesson, or else the extra prize and
 * the bonuses. Holding objects mark the dialog as busy during these steps. When it closes, the
 * cancel callback runs if it is still set.
 */
#include "popups/puzzle/StagePlayPopup.h"

#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "design/missions/SubQuestData.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/GameEvent.h"
#include "events/ScheduleManager.h"
#include "popups/events/PowUpBonusBlock.h"
#include "popups/items/RewardUnit.h"
#include "popups/missions/SubQuestUnitController.h"
#include "popups/puzzle/ConditionIcons.h"
#include "popups/puzzle/EmergencyQuestFrame.h"
#include "popups/puzzle/HeartChance.h"
#include "popups/puzzle/PuzzleCampaignBlock.h"
#include "popups/puzzle/StagePlayBonuses.h"
#include "popups/puzzle/StagePlayBoosters.h"
#include "popups/puzzle/StagePlayCat.h"
#include "popups/puzzle/StagePlayChance.h"
#include "popups/puzzle/StagePlayHearts.h"
#include "popups/puzzle/StagePlayLesson.h"
#include "puzzle/hud/StageSign.h"
#include "puzzle/stage/StageLaunch.h"
#include "save/UserData.h"
#include "save/events/EventBeginnerEventSave.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/puzzle/StageSaves.h"
#include "save/shop/Ad.h"
#include "session/StageContext.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/header/CockpitHeader.h"

COMPONENT(StagePlayPopup, BASE(PopupBase), FIELD(Number), FIELD(SubQuestTitle), FIELD(StageTitleText),
          FIELD(StageNumber), FIELD(TitleStage), FIELD(TitleMaster), FIELD(WindowNormal), FIELD(WindowHard),
          FIELD(WindowMaster), FIELD(WindowMonster), FIELD(Peeking), FIELD(Cat), FIELD(Monster), FIELD(Goals),
          FIELD(RewardRow), FIELD(QuestRow), FIELD(HeartChance), FIELD(ToBeginnerEvent), FIELD(ThinkMewkinHeart),
          FIELD(Rewards), FIELD(SubQuest), FIELD(Header), FIELD(Quest), FIELD(Lessons), FIELD(Boosters), FIELD(Hearts),
          FIELD(Bonuses), FIELD(Prize), FIELD(Campaign), FIELD(PowerUp), OPERATION(OnClick_Play),
          OPERATION(OnClick_HeartChance), OPERATION(OnClick_EmergencyQuestCancel), OPERATION(OnClickToBeginnerEvent),
          OPERATION(OnClick_PowUp));

using Define::Stage::StageType;

namespace {

// Counted over all plays of the player, not just those of this stage.
constexpr int32_t PlaysBeforeBeginnerEvent = 5;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Returns the text that replaces the stage's number, or an empty text.
Text SpecialTitle() {
    const StageContext& stage = GetStageContext();
    if (stage.mStageType == StageType::Boss) return LocalizeManager::GetWording("STAGEPLAY_REPEL");
    if (stage.mStageType == StageType::Emergency) return LocalizeManager::GetWording("EMERGENCYQUEST_TITLE");
    if (stage.mStageType != StageType::Sub) return "";
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    const auto set = quests ? quests->GetSubQuestSet(stage.SubQuestSectionId, 0) : nullptr;
    static constexpr const char* Tabs[] = {"SUBQUESTPOPUP_TAB_ISLAND", "SUBQUESTPOPUP_TAB_EXPLORATION",
                                           "SUBQUESTPOPUP_TAB_MONSTER", "SUBQUESTPOPUP_TAB_DAILY"};
    // The larger of the two values picks the tab. A set with type 0 and tourtype 2 gets Tabs[2],
    // SUBQUESTPOPUP_TAB_MONSTER. Without a set, -1 leads to the stage's displayid below.
    const int32_t type = set ? std::max(static_cast<int32_t>(set->type()), set->tourtype) : -1;
    if (type >= 0 && type < std::ssize(Tabs)) return LocalizeManager::GetWording(Tabs[type]);
    return stage.mStage ? Format("{0}", stage.mStage->displayid) : "";
}

// Returns the address of the dialog's template. Events have their own ones for their stages.
Text Address() {
    const StageContext& stage = GetStageContext();
    // An event that is no longer running falls back to the common template.
    const GameEvent* event = stage.mStageType == StageType::Event ? GameEvent::Find(stage.mEventType) : nullptr;
    return event && event->Running().HasValue() ? event->AddressOf("StagePlayPopup") : "StagePlayPopup";
}

} // namespace

void StagePlayPopup::Open(bool isRetry, const Callback<>& play, const Callback<>& cancel) {
    StartProcessTask(Offer(isRetry, play, cancel));
}

// The callbacks are taken by value, because the coroutine outlives the call in Open and references
// could dangle after the first wait.
Task<> StagePlayPopup::Offer(bool isRetry, Callback<> play, Callback<> cancel) {
    co_await StageLaunch::Refresh();
    // Not awaited, so the dialog appears without waiting for this preparation.
    StartProcessTask(StageLaunch::PrepareNext());
    // Captures by value, since it is called when the dialog is created, which may be after this
    // coroutine has ended.
    const auto fill = [=](const Ref<StagePlayPopup>& popup) { popup->InitPopup(isRetry, play, cancel); };
    // If the dialog was opened from an event's screen, that stays open below.
    const auto below =
        GetStageContext().PushStagePlayLocation == 1 ? PopupManager::CloseType::Back : PopupManager::CloseType::Close;
    PopupManager::Instance()->Show<StagePlayPopup>(Address(), below, {Process, fill}, cancel);
}

void StagePlayPopup::InitPopup(bool isRetry, const Callback<>& play, const Callback<>& cancel) {
    StageContext& stage = GetStageContext();
    m_Play = play;
    m_Cancel = cancel;
    m_Busy = 0;
    m_HasHeartChance = false;
    // The opener continues however the dialog closes. Set first, so that the dialog can be closed even if something
    // below fails.
    OnClose.Append(this, [this] {
        // Once m_Cancel has been emptied, closing leaves the cat on the screen.
        if (m_Cancel) StagePlayCat::Leave();
        // The member is emptied before the call, so that the callback can't run twice, even if it
        // causes another close.
        std::exchange(m_Cancel, {})();
    });
    // Decided when the dialog opens, not while it is filled. The leading :: is needed because a
    // member has the same name as the namespace.
    OnOpen.Append(this, [this] { HeartChance->SetActive(!m_HasHeartChance && ::HeartChance::IsOffered()); });
    OnOpend.Append(this, [this] { StartRoutine(Opened()); });
    // Clears what a campaign left in the context for an earlier stage. The campaign block stays
    // hidden until Opened updates it.
    stage.PuzzleCampaignValidStage = false;
    stage.PuzzleCampaignZozorefullTime = stage.PuzzleCampaignMaterialUpRatio = stage.PuzzleCampaignGemUpRatio = -1;
    Campaign->SetActive(false);
    Prize->Hide();
    ShowTitle();
    ShowSubQuest();
    ShowFrame();
    // The two saves are written only if BeginCounts reports true.
    if (StageLaunch::BeginCounts()) {
        Save().SavePlayerData();
        Save().SaveEventData();
    }
    Bonuses->Setup();
    ConditionIcons::ShowStage(Goals, stage.mPuzzleStageParData);
    ShowRewards();
    ShowPowerUp();
    // Comes before the lessons, boosters and hearts, as these read the items and should no longer
    // find expired ones.
    if (!Save().mItem->CheckAllItemDeadline().IsEmpty()) Save().SaveItemData();
    Lessons->Setup();
    Boosters->Setup();
    Hearts->Setup();
    const bool isPlayedForHearts = stage.mStageType == StageType::Normal ||
                                   stage.mStageType == StageType::EndContents || stage.mStageType == StageType::Event;
    // Only a retry brings up this hint, and only where hearts matter: the stage is of one of the
    // three types above and lives aren't unlimited.
    ThinkMewkinHeart->SetActive(isRetry && isPlayedForHearts && !Save().mItem->IsInfinityLifeEnable());
    const auto event = ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSave_BeginnerEvent() : nullptr;
    // For example, a player with 4 plays doesn't see the button yet, while one with 5 does if the
    // event is open and the stage is a normal one. Without a schedule manager there is no event,
    // and the button stays hidden.
    ToBeginnerEvent->SetActive(event && event->IsOpen() && stage.mStageType == StageType::Normal &&
                               Save().mPlayer->mStatsPlayCnt >= PlaysBeforeBeginnerEvent);
    StagePlayCat::Enter(this);
}

void StagePlayPopup::ShowTitle() {
    const Text special = SpecialTitle();
    const int32_t number = StageSign::NumberOfStage();
    // A number of 0 or less means that there is none, and the label stays empty.
    Number->SetText(number > 0 ? Format("{0}", number) : "");
    SubQuestTitle->SetText(special);
    SubQuestTitle->GetSceneObject()->SetActive(!special.IsEmpty());
    // The special title and the number replace each other: a boss stage shows only the title, an
    // ordinary stage only the number.
    StageNumber->SetActive(special.IsEmpty());
    TitleMaster->SetActive(GetStageContext().IsMasterQuestStage);
    TitleStage->SetActive(!GetStageContext().IsMasterQuestStage);
    const Text name = StageSign::NameOfStage();
    StageTitleText->SetText(name);
    StageTitleText->GetSceneObject()->SetActive(!name.IsEmpty());
}

void StagePlayPopup::ShowSubQuest() {
    const StageContext& stage = GetStageContext();
    // Removes the counters of an earlier stage first; one is added again below only for a material
    // tour.
    Header->AllHideMaterialNumArea();
    QuestRow->SetActive(stage.IsSubQuestStage && GetTables().SubQuestMasterData);
    // From here on the quest table is known to exist, since the row is active only with it.
    if (!QuestRow->IsActive()) return;
    SubQuest->Setup(stage.SubQuestSectionId, {});
    const auto set = GetTables().SubQuestMasterData->GetSubQuestSet(stage.SubQuestSectionId, 0);
    // The list must be checked before First is used, as a set may have no items.
    if (set && set->type() == SubQuestData::Set::SubQuestType::MaterialTour && !set->itemlist.IsEmpty())
        Header->AddShowMaterialNumArea(set->itemlist.First()->rewarditemid, false);
}

void StagePlayPopup::ShowFrame() {
    using Stage = PuzzleStageData;
    const StageContext& stage = GetStageContext();
    const Shared<Stage> data = stage.mPuzzleStageParData;
    const bool isQuest = stage.PuzzleEmergencyValidStage;
    // An emergency quest turns off all four windows in favour of its own frame. Of the others, a
    // monster battle rules out the master window, and the master window rules out the hard one. A
    // stage without data gets the normal window.
    const bool isHard = !isQuest && data && data->Difficulty == Stage::eDifficluty::HARD;
    const bool isMonster = !isQuest && data && data->mQuestKind == Stage::eQuestKind::MONSTER_BATTLE;
    const bool isMaster = !isQuest && !isMonster && data && stage.IsMasterQuestStage;
    WindowMonster->SetActive(isMonster);
    WindowMaster->SetActive(isMaster);
    WindowHard->SetActive(isHard && !isMaster);
    WindowNormal->SetActive(!isQuest && !isHard && !isMonster && !isMaster);
    Peeking->SetSprite(isQuest || isMonster ? Monster : Cat);
    Quest->GetSceneObject()->SetActive(isQuest);
    if (isQuest) Quest->Setup();
}

// Shows the rewards for the first win of the stage.
void StagePlayPopup::ShowRewards() {
    const StageContext& stage = GetStageContext();
    // A stage without a saved result counts as not won yet, so its rewards are shown.
    const auto result = stage.mStage ? Save().mStages->GetPuzzleStageSave(stage.mStage->stageid) : nullptr;
    const bool isShown = stage.mPuzzleStage && !stage.PuzzleEmergencyValidStage && !(result && result->IsClear());
    bool hasAny = false;
    // Runs over the slots of the dialog, not over the rewards, so that spare slots are turned off.
    // With 4 slots and 2 rewards, slots 2 and 3 disappear. Rewards beyond the last slot aren't
    // shown.
    for (int i = 0; i < Rewards.Count(); ++i) {
        const auto reward =
            isShown && i < stage.mPuzzleStage->rewarddatas.Count() ? stage.mPuzzleStage->rewarddatas[i] : nullptr;
        const bool isThere = reward && reward->itemid > 0;
        Rewards[i]->GetSceneObject()->SetActive(isThere);
        if (!isThere) continue;
        // The reward is passed along with its replacement, and the slot shows the item and number
        // that come back.
        const auto [id, num] = ItemHelper::CalRewardValues(reward->itemid, reward->itemvalue, reward->insteaditemid,
                                                           reward->insteaditemvalue);
        Rewards[i]->Show(id, num);
        // showreward is an index into the list of rewards, which is the same as the slot's index.
        Rewards[i]->Highlight(i == stage.mPuzzleStage->showreward);
        hasAny = true;
    }
    RewardRow->SetActive(hasAny);
}

void StagePlayPopup::ShowPowerUp() {
    const int32_t level = StageLaunch::PowerUpLevel();
    PowerUp->GetSceneObject()->SetActive(level >= 0);
    // Init runs only when the level has changed, so the method can be called again cheaply. Going
    // from -1 to 2 calls it, from 2 to 2 doesn't, and from 2 to -1 only hides the block and
    // remembers the level.
    if (std::exchange(m_PowerUpLevel, level) != level && level >= 0) PowerUp->Init(level);
}

Routine StagePlayPopup::Opened() {
    bool isTaught = false;
    {
        // Ends with the inner block, so that the lesson's hold is released before the next step
        // takes its own.
        const Holding holding(*this, Lesson);
        isTaught = co_await Lessons->Teach(Boosters);
    }
    Campaign->UpdateCampaign();
    if (isTaught) {
        Prize->Skip(); // its animation would cover the lesson
    } else {
        const Holding holding(*this, Chance);
        // The prize comes first, and the bonuses are announced only after its dialogs have closed.
        co_await Prize->Settle();
        co_await Bonuses->Announce();
    }
    // The ticket gives way to a prize on offer. After a lesson the prize is hidden, so the ticket
    // can be shown then too.
    if (!Prize->IsShown()) Bonuses->ShowTicket(this);
    Save().mAd->UpdateViewCountDay(); // the dialog may have been open since yesterday
    // Comes last, when the lesson and the dialogs of the prize no longer cover the icons.
    Boosters->PlayBoosterIconTimerEffect();
}

// Lets the dialog bounce in.
Tween StagePlayPopup::Move(bool isOpening) {
    constexpr float Seconds = 0.3f;
    // Only opening has its own animation; closing uses the one of the base class.
    if (!isOpening) return PopupBase::Move(false);
    const Ref<Transform> place = GetTransform();
    // Shrunk before the tween is made, since the dialog would otherwise stand there in full size
    // during the opening delay.
    place->SetLocalScale({0.001f, 0.001f, 1});
    // OutBack goes a little beyond the full scale and then returns to it, which makes the bounce.
    return TweenScale(place, FullScale(), Seconds).SetEase(Ease::OutBack).SetDelay(OpenDelay());
}
