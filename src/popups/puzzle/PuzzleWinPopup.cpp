/*
 * Presents the result of a won stage and leads on to the next stage or the map. When the dialog
 * has opened, Perform plays the steps one after another: chance rewards, reward items, flying
 * gains, ranking, event, power-up and the double-up offer. OnUpdate watches that routine and sets
 * up the buttons as soon as it has ended. Both buttons go through Leave, which lets only the first
 * accepted tap pass, shows quest progress and filled boxes, and then runs the callback and closes.
 * m_Items, filled by ShowRewards, is used by most later steps.
 */
#include "popups/puzzle/PuzzleWinPopup.h"

#include "analytics/ActionLogManager.h"
#include "analytics/PuzzleLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/define/Stage.h"
#include "core/hooks/ShopHooks.h"
#include "core/hooks/StageHooks.h"
#include "design/DesignTables.h"
#include "design/events/Schedule.h"
#include "design/missions/SubQuestData.h"
#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "events/GameEvent.h"
#include "events/ScheduleManager.h"
#include "popups/companions/GetEnvironmentBiologyPopup.h"
#include "popups/companions/GetMewkinPopup.h"
#include "popups/events/PowUpBonusBlock.h"
#include "popups/events/PowUpBonusPopup.h"
#include "popups/items/GetItemPopup.h"
#include "popups/items/RewardBoxUnit.h"
#include "popups/missions/SubQuestUnitController.h"
#include "popups/puzzle/StagePlayCat.h"
#include "popups/puzzle/WinHeader.h"
#include "popups/puzzle/WinLesson.h"
#include "popups/puzzle/WinRanking.h"
#include "popups/puzzle/WinRewardItem.h"
#include "popups/shop/DoubleUpChancePopup.h"
#include "puzzle/results/DoubleUp.h"
#include "puzzle/results/NextStage.h"
#include "puzzle/results/WinParamter.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "session/GameInput.h"
#include "session/ServiceState.h"
#include "session/StageContext.h"
#include "ui/dialogs/MaintenancePopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(PuzzleWinPopup, BASE(PopupBase), FIELD(Panel), FIELD(StageName), FIELD(Warning), FIELD(Board), FIELD(Items),
          FIELD(Header), FIELD(Ranking), FIELD(PowerUp), FIELD(Lesson), FIELD(Next), FIELD(Map), FIELD(JewelBox),
          FIELD(RewardBox), FIELD(SubQuest), FIELD(SubQuestComplete), FIELD(Item), FIELD(HardLook), FIELD(MasterLook),
          OPERATION(OnClick_Next), OPERATION(OnClick_Map), OPERATION(OnClick_PowUp));

using CloseType = PopupManager::CloseType;
using Define::Common::Port;

namespace {

constexpr float OpenDelaySeconds = 0.3f, SecondsBetweenItems = 0.15f, SecondsBeforeChance = 0.5f;
constexpr Color Shade{0, 0, 0, 0.75f};

void PlaySound(int32_t key) { SoundManager::Instance()->Play(key, {.Port = Port::SE3, .Priority = 127}); }

// A task, so that the player can leave the dialog even if this fails.
Task<> LogUnrated(int32_t stageId) {
    using Define::Stage::StageType;
    const StageType type = GetStageContext().mStageType;
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    // Stays -1 for stages that are neither Sub nor Boss. For a boss, the integer division drops
    // the last digit: stage 4000123 gives quest 12.
    int32_t quest = -1;
    if (type == StageType::Sub && quests) quest = quests->GetActionLogQuestIdFromStageId(stageId);
    if (type == StageType::Boss) quest = (stageId - 4000000) / 10;
    ActionLog::Send_puzzle_evaluation({.play_id = ActionLogManager::Instance()->playid,
                                       .stage_id = ToText(stageId),
                                       .quest_id = quest,
                                       .stage_type = Data::UserData::Instance()->mActionLogSaves->mLastStageType});
    co_return;
}

// Returns the title's key for stages that players don't know by a number, or null.
const char* SpecialTitleKey() {
    using Define::Stage::StageType;
    const StageContext& stage = GetStageContext();
    // Tested first, so an emergency stage gets its own title even if its type is Boss or Repel.
    if (stage.PuzzleEmergencyValidStage) return "EMERGENCYQUEST_TITLE";
    const bool isFight = stage.mStageType == StageType::Boss || stage.mStageType == StageType::Repel;
    return isFight ? "STAGEPLAY_REPEL" : nullptr;
}

// Returns the stage's name. Stages of side quests get the quest's title, since their own numbers would look like those
// of the very first stages.
Text StageNameOf(int32_t number) {
    const StageContext& stage = GetStageContext();
    if (const char* special = SpecialTitleKey()) return LocalizeManager::GetWording(special);
    if (stage.IsMasterQuestStage) return Format("{0} {1}", LocalizeManager::GetWording("PLAYERINFO_MASTER"), number);
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    // Stays null if the table isn't there or has no set for the stage; the plain stage number is
    // shown then.
    const auto quest =
        stage.IsSubQuestStage && quests ? quests->GetSubQuestSetFromStageId(stage.SubQuestStageId) : nullptr;
    return quest ? LocalizeManager::GetWording(quest->titlekey)
                 : Format(LocalizeManager::GetWording("PUZZLEWIN_STAGE"), number);
}

// Returns null when no warning is needed. Only master quests have one; being offline is tested
// first, so it wins over an absent start response.
const char* WarningKey() {
    const StageContext& stage = GetStageContext();
    if (!stage.IsMasterQuestStage) return nullptr;
    if (GetService().OfflineMode) return "COMMON_MASTER_QUEST_OFFLINE";
    return stage.MasterQuestPuzzleStartResponse ? nullptr : "COMMON_MASTER_RANKING_RESULT_WARNING";
}

// Hides the panel while another dialog is above it, since two ribbons at once would be hard to read.
struct Aside {
    // Works by scope: the panel fades out here and comes back in the destructor, on whichever path
    // the coroutine leaves the scope. A copy would bring the panel back too early, so copying is
    // ruled out.
    explicit Aside(const Ref<CanvasGroup>& panel) : Panel(panel) { Fade(0); }
    ~Aside() { Fade(1); }
    Aside(const Aside&) = delete;
    void Fade(float alpha) const {
        if (!Panel) return;
        // Stops a fade that is still running, so that fading out and in can't work against each
        // other.
        KillTweens(Panel);
        TweenAlpha(Panel, alpha, 0.2f).SetClock(Clock::Real);
    }
    Ref<CanvasGroup> Panel;
};

} // namespace

void PuzzleWinPopup::Show(const Shared<WinParamter>& win, const Callback<>& next, const Callback<>& home,
                          bool openAnimeSkip, ButtonType type) {
    const auto fill = [=](const Ref<PuzzleWinPopup>& popup) {
        PopupManager::Instance()->SetBlackFilterColor(Shade);
        // Destroys the dialog after use, since each result needs a new one.
        popup->OnClose.Append(Process, [] { PopupManager::Instance()->DeletePopups("PuzzleWinPopup"); });
        popup->InitPopup(win, openAnimeSkip, next, home, type);
    };
    // If the dialog can't be shown, next is called, so that the game goes on after the win.
    PopupManager::Instance()->Show<PuzzleWinPopup>("PuzzleWinPopup", CloseType::Close, {Process, fill}, next);
}

void PuzzleWinPopup::InitPopup(const Shared<WinParamter>& wp, bool openanimeskip, const Callback<>& nextcb,
                               const Callback<>& closecb, ButtonType type) {
    m_Win = wp;
    mNextCallBack = nextcb;
    mCloseCallBack = closecb;
    // In a test play, the caller's choice is overridden.
    mType = StageHooks::IsTestPlay() ? ButtonType::NextOnly : type;
    mSkip = isNextOrClose = IsSetupEnd = false;
    SetOpenDelay(openanimeskip ? 0 : OpenDelaySeconds);
    // Comes first, so that the player can leave even if filling the result fails.
    OnOpend.Append(this, [this] { m_Performance = StartRoutine(Perform()); });
    // These stay hidden until their step: SetUpButtons shows the buttons, ShowPowerUp the bonus,
    // and FillBoxes handles the two boxes.
    for (const Ref<SceneObject>& object :
         {Next, Map, JewelBox->GetSceneObject(), RewardBox->GetSceneObject(), PowerUp->GetSceneObject()})
        object->SetActive(false);

    StageName->SetText(StageNameOf(wp->stagenumber));
    const char* warning = WarningKey();
    Warning->GetSceneObject()->SetActive(warning);
    if (warning) Warning->SetText(LocalizeManager::GetWording(warning));
    // Adds up the unmarked entries of both lists: 10 jewels from the stage and 5 from the chance
    // make 15. Entries with another mark are left out.
    const auto numOf = [&](Define::Item::Id id) {
        int32_t num = 0;
        for (const List<WinEntry>& entries : {WinEntry::Of(*wp), WinEntry::OfChance(*wp)})
            for (const WinEntry& entry : entries)
                if (entry.ItemId == static_cast<int32_t>(id) && entry.Why == WinEntry::Mark::None) num += entry.Num;
        return num;
    };
    Header->Expect(numOf(Define::Item::Id::FreeJewel), numOf(Define::Item::Id::Acorn));
    Lesson->Setup(*wp);
    StagePlayCat::Enter(this);
    OnClose.Append(Process, [] { StagePlayCat::Leave(); });
}

void PuzzleWinPopup::OnUpdate() {
    // Asks only whether the routine has stopped, not whether it got to its end, so the player gets
    // the buttons even if a step fails. m_Performance is empty until the dialog has opened.
    if (m_Performance && !m_Performance.IsRunning() && !IsSetupEnd) SetUpButtons();
    // Taps on a dialog above this one don't count. Once set, mSkip stays set and shortens all
    // waits that follow.
    if (GetGameInput().mTouchDownTrg && m_Performance && PopupManager::Instance()->CurrentPopup() == this) mSkip = true;
}

// The order matters: FlyGains and OfferDoubleUp look for items that ShowRewards has created. Cheer
// isn't awaited, so the rewards don't wait for the cat.
Routine PuzzleWinPopup::Perform() {
    co_await ShowChance();
    StartRoutine(Cheer());
    co_await ShowRewards();
    co_await FlyGains();
    co_await Ranking->Perform(m_Win);
    co_await ShowEvent();
    co_await ShowPowerUp();
    co_await OfferDoubleUp();
}

Task<> PuzzleWinPopup::ShowChance() {
    // A negative ID means that there is none; 0 is a valid one.
    const int32_t mewkin = m_Win->mewkinchance_itemid, creature = m_Win->environmentbiologychance_itemid;
    const List<WinEntry> items = WinEntry::OfChance(*m_Win);
    if (mewkin < 0 && creature < 0 && items.IsEmpty()) co_return;
    co_await StagePlayCat::WaitUntilHere();
    StagePlayCat::Rejoice();
    co_await RealSeconds(SecondsBeforeChance);
    StagePlayCat::Step(true);
    const Aside aside(Panel);
    // Shows one dialog at most: a mewkin goes before a creature, and a creature before the items.
    if (mewkin >= 0) co_await GetMewkinPopup::Show(mewkin);
    else if (creature >= 0) co_await GetEnvironmentBiologyPopup::Show(creature);
    else
        co_await GetItemPopup::Show(items, LocalizeManager::GetWording(GetStageContext().IsBeginnerEventStage()
                                                                           ? "BEGINNEREVENT_REWARD_GET_TITLE"
                                                                           : "PUZZLEWIN_BONUS_CHANCE_REWARD"));
}

Task<> PuzzleWinPopup::ShowEvent() {
    // An empty task means that there is nothing to tell, and the panel then isn't faded at all.
    const Task<> show = GameEvent::TellOfWin(m_Win);
    if (!show) co_return;
    const Aside aside(Panel);
    StagePlayCat::Step(true);
    co_await show;
    StagePlayCat::Step(false);
}

Routine PuzzleWinPopup::Cheer() {
    co_await StagePlayCat::WaitUntilHere();
    StagePlayCat::Celebrate();
}

// Returns early once the player has tapped; if that was before the call, there is practically no
// wait.
Routine PuzzleWinPopup::WaitSkippable(float seconds) {
    const double end = Time::Seconds() + seconds;
    co_await Until([this, end] { return mSkip || Time::Seconds() >= end; });
}

Routine PuzzleWinPopup::ShowRewards() {
    const StageContext& stage = GetStageContext();
    Board->SetActive(true);
    for (const WinEntry& entry : WinEntry::Of(*m_Win)) {
        const Ref<WinRewardItem> item = Instantiate(Item, Items);
        item->Show(entry);
        // Only the unmarked free jewels get the effect, with the ratio that PuzzleCampaignBlock
        // has put into the stage context, or 0 without a campaign.
        if (entry.ItemId == static_cast<int32_t>(Define::Item::Id::FreeJewel) && entry.Why == WinEntry::Mark::None)
            item->SetCampaignEffect(stage.PuzzleCampaignValidStage ? stage.PuzzleCampaignGemUpRatio : 0);
        m_Items.Add(item);
    }
    // Comes after the loop, because the arrangement depends on the final number of items.
    WinRewardItem::Arrange(Items, m_Items.Count());
    co_await WaitSkippable(SecondsBetweenItems);
    Routine last;
    for (const Ref<WinRewardItem>& item : m_Items) {
        // The items overlap: each starts 0.15 seconds after the one before, without waiting for it
        // to finish. With four items, the last starts about 0.6 seconds after the arrangement.
        last = StartRoutine(item->Appear());
        co_await WaitSkippable(SecondsBetweenItems);
    }
    // Waits just for the item that started last. Without items, last is empty and this ends at
    // once.
    co_await Until([&] { return !last || !last.IsRunning(); });
}

Routine PuzzleWinPopup::FlyGains() {
    const auto from = [this](Define::Item::Id id) {
        const Ref<WinRewardItem> item = Find(static_cast<int32_t>(id));
        // If the stage gave none of this item, the header gets an empty place and the number 0.
        return item ? std::pair{item->IconTransform(), item->Entry().Num} : std::pair{Ref<Transform>(), 0};
    };
    const auto [jewelPlace, jewelNum] = from(Define::Item::Id::FreeJewel);
    const auto [acornPlace, acornNum] = from(Define::Item::Id::Acorn);
    const auto jewels = StartTask(Header, Header->FlyJewels(jewelPlace, jewelNum));
    const auto acorns = StartTask(Header, Header->FlyAcorns(acornPlace, acornNum));
    // A tap ends only this wait, not the two tasks; Leave calls Header->Finish() later.
    co_await Until([&] { return mSkip || (!jewels.IsRunning() && !acorns.IsRunning()); });
}

Routine PuzzleWinPopup::ShowPowerUp() {
    StageContext& stage = GetStageContext();
    const auto schedule = ScheduleManager::Instance()->mCurrentSchedule_PowerUp;
    if (!stage.mPuzzlePowerUpValidStage || !schedule || !schedule->IsInForce()) co_return;
    // Clears the flag while reading it, so that the rise is shown only once.
    const bool isHigher = std::exchange(stage.mPuzzlePowerUpLevelUp, false);
    PowerUp->GetSceneObject()->SetActive(true);
    // Starts one level lower if the level has risen: level 3 begins as 2 and then rises to 3.
    // Otherwise 3 is shown right away.
    PowerUp->Init(stage.mPuzzlePowerUpLevel - isHigher);
    if (isHigher) co_await PowerUp->LevelUp(stage.mPuzzlePowerUpLevel);
}

// Several items can have the same ID, so a marked one is passed over unless its NumAtFirst is
// above 0. Returns null if none fits.
Ref<WinRewardItem> PuzzleWinPopup::Find(int32_t itemId) const {
    for (const Ref<WinRewardItem>& item : m_Items)
        if (item->Entry().ItemId == itemId &&
            (item->Entry().Why == WinEntry::Mark::None || item->Entry().NumAtFirst > 0))
            return item;
    return nullptr;
}

Task<> PuzzleWinPopup::OfferDoubleUp() {
    const DoubleUp offer = DoubleUp::Draw(*m_Win);
    if (!offer.Product) co_return;
    const Define::Stage::EventType event = GetStageContext().mEventType;
    // The two lambdas hold their own copies of the offer, so they don't depend on this coroutine's
    // variables.
    const bool isBought = co_await DoubleUpChancePopup::Show(
        offer.Product, offer.Points, event, [offer] { offer.Give(); }, [offer] { return offer.IsOfUse(); });
    offer.Tell(isBought);
    const Ref<WinRewardItem> item = isBought ? Find(DoubleUpChancePopup::TokenOf(event)) : nullptr;
    // Not awaited, so the buttons can appear while the number is still rising.
    if (item) StartRoutine(item->Raise(offer.Sum()));
}

void PuzzleWinPopup::OnClick_PowUp() {
    // Works only between the setup of the buttons and the first accepted tap to leave.
    if (IsSetupEnd && !isNextOrClose) StartTask(this, PowUpBonusPopup::Show(CloseType::Back));
}

void PuzzleWinPopup::SetUpButtons() {
    // Set before anything else, or OnUpdate would call this again at each update if a step below
    // failed.
    IsSetupEnd = true;
    Map->SetActive(true); // comes first, in case something below fails
    // MapOnly rules out the next stage; for the other types NextStage decides, so even NextOnly
    // can end up with just the map button.
    const bool hasNext = mType != ButtonType::MapOnly && NextStage::IsOffered(m_Win->gotomap);
    const Shared<Sprite> look = GetStageContext().IsMasterQuestStage ? MasterLook
                                : NextStage::IsHard()                ? HardLook
                                                                     : nullptr;
    // Without a special look, the button keeps the sprite it has.
    if (look) Next->GetComponent<Image>()->SetSprite(look);
    Next->SetActive(hasNext);
    Map->SetActive(mType != ButtonType::NextOnly || !hasNext); // one of the buttons is always there
    for (const Ref<SceneObject>& button : {Map, Next}) {
        if (!button->IsActive()) continue;
        button->GetTransform()->SetLocalScale({0.01f, 0.01f, 1});
        TweenScale(button->GetTransform(), 1, 0.3f).SetEase(Ease::OutBack);
    }
    // Comes last, since the lesson refers to the button and the items, which have to be in their
    // final state.
    Lesson->Teach(Next, m_Items);
}

void PuzzleWinPopup::PushBackKey() {
    // Does nothing before the buttons are set up, or when only the next button is offered.
    if (Map->IsActive()) OnClick_Map();
}

void PuzzleWinPopup::Leave(bool toNext) {
    // The exchange is evaluated last, so a tap that comes too early or that the lesson holds back
    // doesn't use up the single chance to leave.
    if (!IsSetupEnd || Lesson->Holds(toNext) || std::exchange(isNextOrClose, true)) return;
    Lesson->End();
    StartProcessTask(LogUnrated(m_Win->stageid));
    // Must come before LeaveWithBox is started below, which would otherwise be stopped too. The
    // log above isn't affected, being a process task.
    StopRoutines();
    Header->Finish();
    // Maintenance matters only to players who are online and want another stage; the way to the
    // map stays open. Neither callback is called in this case.
    if (toNext && GetService().RequestMaintenancePopup && !GetService().OfflineMode) {
        StartProcessTask(MaintenancePopup::LeadToTitle());
        return;
    }
    PlaySound(AddressableKeyEnum::RC_SE_009);
    for (const Ref<SceneObject>& button : {Next, Map}) button->SetActive(false);
    StartRoutine(LeaveWithBox(toNext ? mNextCallBack : mCloseCallBack));
}

Routine PuzzleWinPopup::LeaveWithBox(Callback<> then) {
    using Type = SubQuestData::Set::SubQuestType;
    const StageContext& stage = GetStageContext();
    const auto type = static_cast<Type>(stage.SubQuestType);
    if (stage.IsSubQuestStage && type != Type::MaterialTour && type != Type::LimitedTour) {
        const Routine quest = StartRoutine(ShowSubQuest());
        // Waits only until the routine no longer runs, here and for the boxes, so the callback and
        // Close are reached however these shows end.
        co_await Until([&] { return !quest.IsRunning(); });
    }
    const Routine boxes = StartRoutine(FillBoxes());
    co_await Until([&] { return !boxes.IsRunning(); });
    then();
    Close(true);
}

// Shows the player's progress in the chain of stages, and its reward.
Routine PuzzleWinPopup::ShowSubQuest() {
    constexpr float Look = 1.5f, Pop = 0.3f;
    for (const Ref<WinRewardItem>& item : m_Items) item->GetSceneObject()->SetActive(false);
    // The setup may leave the row inactive; there is nothing to show then, and the caller goes on
    // to the boxes.
    const bool isComplete = SubQuest->SetupForWinPopup(GetStageContext().SubQuestSectionId);
    if (!SubQuest->GetSceneObject()->IsActive()) co_return;
    const Ref<Transform> row = SubQuest->GetTransform();
    row->SetLocalScale({0.3f, 0.3f, 1});
    co_await TweenScale(row, 1, Pop).SetEase(Ease::OutBack);
    // An unfinished chain is visible for about 1.8 seconds, 0.3 to grow and 1.5 to look at. A
    // complete one takes about 2.4, since the pause is shorter but the mark's punch and the look
    // follow.
    co_await Seconds(isComplete ? Pop : Look);
    if (isComplete) {
        SubQuestComplete->GetSceneObject()->SetActive(true);
        PlaySound(AddressableKeyEnum::RC_SE_019);
        co_await TweenPunchScale(SubQuestComplete->GetTransform(), {0.3f, 0.3f, 0}, Pop, 2);
        co_await Seconds(Look);
    }
    SubQuest->GetSceneObject()->SetActive(false);
    SubQuestComplete->GetSceneObject()->SetActive(false);
}

// Shows how the stage has filled the boxes that the player can buy.
Routine PuzzleWinPopup::FillBoxes() {
    using Define::Item::Id;
    using Size = ShopItemDatas::JemBoxType;
    // A horizontal offset here, not the struct Aside. If both boxes are filled, the jewel box is
    // placed at -230 and the other at 230; a single box is placed at 0.
    constexpr float Aside = 230;
    const bool isOfCity = GetStageContext().mEventType == Define::Stage::EventType::CoopMonsterBattleNS;
    const Id chest = isOfCity ? Id::CoopMonsterBattleNSRewardBox : Id::CoopMonsterBattleESRewardBox;
    const struct {
        Ref<RewardBoxUnit> Box;
        Id Saved;
        Size Kind;
        int32_t Content, Added;
    } boxes[] = {
        {JewelBox, Id::JewelBox, Size::Normal, static_cast<int32_t>(Id::FreeJewel), m_Win->jewel_box},
        {RewardBox, chest, isOfCity ? Size::CoopMonsterBattleNSReward : Size::CoopMonsterBattleESReward,
         ShopHooks::ContentOfRewardBox(static_cast<int32_t>(chest)).ValueOr(0), m_Win->coopmonsterebattle_reward_box}};
    const bool areBoth = boxes[0].Added > 0 && boxes[1].Added > 0;
    List<Task<>> fillings;
    for (const auto& [box, saved, kind, content, added] : boxes) {
        const auto size = GetTables().mShopItemDatas->GetBoxData(kind);
        // A box that gained nothing, or that the shop table doesn't know, is left out.
        if (added < 1 || !size) continue;
        // The rewards make room only once it is certain that a box is shown.
        for (const Ref<WinRewardItem>& item : m_Items) item->GetSceneObject()->SetActive(false);
        const Ref<RectTransform> place = box->GetTransform()->AsRect();
        place->SetAnchoredPosition({areBoth ? (box == JewelBox ? -Aside : Aside) : 0, place->AnchoredPosition().y});
        const int32_t total = Data::UserData::Instance()->mItem->GetItemNum(saved);
        fillings.Add(StartTask(box, box->OpenBox(size, content, total, added)));
    }
    // The boxes fill at the same time, and this waits until none is still running. Without any box
    // it ends at once.
    co_await Until([&] { return !fillings.Find([](const Task<>& filling) { return filling.IsRunning(); }); });
}
