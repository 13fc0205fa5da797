/*
 * Runs the offer to continue a stage, from opening the dialog to the list of bonuses that its
 * caller awaits. Show fills the dialog through InitPopup and then waits for it to close; the
 * result is whatever m_Bonuses holds by then, and it stays absent unless Continue completes a
 * sale. Closing the dialog may take two attempts, because WarnOfLoss turns the first into a
 * warning if something is at stake. Buying and giving up both end in Leave. GameInput's
 * IsContinueBlock is shared with code outside the dialog and makes a purchase wait for a fresh
 * touch.
 */
#include "popups/puzzle/ContinuePopup.h"

#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/StageDatas.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "popups/events/SeasonPassTicketEffects.h"
#include "popups/items/RewardUnit.h"
#include "popups/puzzle/ConditionIcons.h"
#include "popups/puzzle/ContinueLogs.h"
#include "popups/puzzle/PuzzleContinueToSale.h"
#include "popups/puzzle/UnitNoticeLostItemController.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/stage/SeasonTicket.h"
#include "puzzle/stage/StageChance.h"
#include "puzzle/stage/StageGoals.h"
#include "puzzle/stage/StageHud.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "session/GameInput.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(ContinuePopup, BASE(SellingPopup), FIELD(Panel), FIELD(Return), FIELD(Goals), FIELD(Lost), FIELD(Title),
          FIELD(Offered), FIELD(Moves), FIELD(LostText), FIELD(Items), FIELD(Losses), FIELD(Ticket),
          OPERATION(OnClick_Buy), OPERATION(OnClick_Board), OPERATION(OnClick_Return));

namespace {

using Define::ActionLog::CHARGE_LIST_TYPE;
using Define::ActionLog::USE_SPOT;
using Define::Stage::StageType;

constexpr int32_t FirstProduct = 900, MostProducts = 10, FreeProduct = 920;
// Once this flag is on, IsFirst returns false and the continue costs the regular price.
constexpr auto Explained = Define::TutorialFlag::Id::CONTINUE;

bool IsFirst() {
    return GetStageContext().mStageType == StageType::Normal && !TutorialUIManager::IsTutorialStage() &&
           !Data::UserData::Instance()->mPlayer->TutorialFlag.IsOn(Explained);
}

List<LostReward> FindLosses(const PuzzleGame& game) {
    const StageContext& stage = GetStageContext();
    // Stages other than emergency ones use the general search, told to count the stage as lost. An
    // emergency stage lists the material rewards of its own design data instead.
    if (!stage.PuzzleEmergencyValidStage || !stage.mPuzzleStage) return FindLostRewards(game, true);
    List<LostReward> rewards;
    for (const auto& reward : stage.mPuzzleStage->GetEventCheckMaterialData(stage.mEventType))
        if (reward && reward->itemid > 0 && reward->itemvalue > 0) rewards.Add({reward->itemid, reward->itemvalue});
    return rewards;
}

bool IsBattle() {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->mQuestKind == PuzzleStageData::eQuestKind::MONSTER_BATTLE;
}

// Forfeits the prize that was drawn for the stage's first win, if this was the first try.
void LosePrize() {
    const StageContext& stage = GetStageContext();
    if (!stage.PuzzleMewkinChanceValidStage || stage.IsBeginnerEventStage()) return;
    StageChance::Prize& prize = StageChance::Current();
    // On a later try the prize is kept.
    if (!prize.IsLottery || prize.PlayNum != 1) return;
    // Prize in LostRewards.cpp skips ids of 0 or less, so the forfeited prize is no longer listed
    // as a loss.
    prize.Id = -1;
    Data::UserData::Instance()->SaveItemData();
}

} // namespace

Task<ContinuePopup::Bonuses> ContinuePopup::Show(PopupType type, int32_t continues, Ref<PuzzleGame> game) {
    const auto fill = [=](const Ref<ContinuePopup>& popup) { popup->InitPopup(type, continues, game); };
    const Ref<ContinuePopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<ContinuePopup>(PopupManager::CloseType::Close, fill);
    // Lifted however the dialog ended, so that the block doesn't outlast it.
    GetGameInput().IsContinueBlock = false;
    co_return closed ? closed->m_Bonuses : nullptr;
}

void ContinuePopup::InitPopup(PopupType type, int32_t continues, const Ref<PuzzleGame>& game) {
    m_Game = game;
    m_Continues = continues;
    m_Type = type;
    // Absent means that the player has given up, which holds until a sale succeeds.
    m_Bonuses = nullptr;
    m_IsWarned = false;
    m_IsFree = IsFirst();
    TweenType = PopupTween::Scale;
    if (m_IsFree)
        ActionLog::Send_step({.step = Define::ActionLog::STEP::PUZZLE_CONTINUE,
                              .place = Define::ActionLog::TutorialPlace::Puzzle,
                              .ondemand = Define::ActionLog::TutorialType::Ondemand});
    // The product depends on the earlier purchases: none gives 900, three give 903, and nine or
    // more give 909, the last of the ten. The free offer has a product of its own.
    Offer(ShopManager::Find(m_IsFree ? FreeProduct : FirstProduct + std::min(continues, MostProducts - 1)));
    ShowBoard(false);
    ShowOffer();
    ShowTicket();
    m_OpenTime = DateTimeUtil::NowSeconds();
}

// Returns everything that a continue brings. On a board without possible moves, extra moves alone don't help, so it
// adds a bomb and a homing piece. In a fight, the things that the monster has thrown are removed instead.
ContinuePopup::Bonuses ContinuePopup::AllBonuses() const {
    using Define::Item::Id;
    // Starts empty rather than absent, because the caller takes an absent list for giving up. A
    // purchase that brings no items must still count as a continue.
    Bonuses bonuses = Bonuses::Empty();
    if (SellingPopup::Offered())
        for (const auto& item : SellingPopup::Offered()->items)
            if (item->itemid > 0 && item->num > 0) bonuses.Add(item);
    // A product with one item thus yields three entries on a stuck board outside a battle.
    if (m_Type == PopupType::OUT_OF_MOVES && !IsBattle())
        for (const Id piece : {Id::Immediately_Bomb, Id::Immediately_Homing})
            bonuses.Add(New<ShopItemDatas::Item>(static_cast<int32_t>(piece), 1));
    return bonuses;
}

void ContinuePopup::ShowOffer() {
    const auto word = [](const Ref<Label>& label, const char* key) {
        label->SetText(LocalizeManager::GetWording(key));
    };
    word(Title, m_Type == PopupType::MOVES_LIMIT ? "STAGEMENU_OFFER_MOVES" : "STAGEMENU_OFFER_STUCK");
    word(Offered, m_IsFree     ? "TUTORIAL_PUZZLE_CONTINUE_001"
                  : IsBattle() ? "STAGEMENU_OFFER_BATTLE"
                               : "STAGEMENU_OFFER");
    // m_Continues counts earlier purchases, so the one on offer has the next number: 1 if none was
    // bought.
    Moves->SetText(Format("{0}", PuzzleUtil::GetContinuePlusNum(m_Continues + 1)));
    const Bonuses items = AllBonuses();
    // Slots without an item are hidden. If there are more items than slots, the rest isn't
    // displayed, although AllBonuses still returns it.
    for (int32_t i = 0; i < Items.Count(); ++i) {
        Items[i]->GetSceneObject()->SetActive(i < items.Count());
        if (i < items.Count()) Items[i]->Show(items[i]->itemid, items[i]->num);
    }

    // Goals and losses take turns in the dialog; WarnOfLoss swaps them later.
    Lost->SetActive(false);
    Goals->SetActive(true);
    ConditionIcons::Show(Goals, m_Game->Goals->Displayed(),
                         [&](const ConditionIcons::Goal& goal) { return m_Game->Goals->Shown(goal.ConditionKind); });
}

void ContinuePopup::ShowTicket() const {
    const Define::Stage::EventType event = GetStageContext().mEventType;
    const auto pass = ScheduleManager::IsExist() ? GetSeasonTicket(event) : nullptr;
    // Either kind of extra moves is enough to show the ticket, so a pass with 0 and 3 appears and
    // one with 0 and 0 doesn't.
    const bool isShown = pass && pass->TicketBonusMove + pass->TicketBonusMoveContinue > 0;
    Ticket->GetSceneObject()->SetActive(isShown);
    if (isShown) Ticket->Init({}, *pass, true, event == Define::Stage::EventType::SeasonPassNS);
}

// Hides the dialog's panel, so that the player can look at the board before deciding.
void ContinuePopup::ShowBoard(bool isShown) {
    // The state of Return tells which view is active, so repeating a call changes neither the
    // filters nor the HUD.
    if (isShown == Return->IsActive()) return;
    Panel->SetActive(!isShown);
    Return->SetActive(isShown);
    PopupManager::Instance()->EnableBlackFilter(!isShown, isShown ? 0.5f : 0);
    PopupManager::Instance()->EnableBlurPostEffect(!isShown);
    m_Game->Hud->PauseButtonDisplay(!isShown); // the buttons have no function at the moment
    m_Game->Hud->SideFrameDisplay(!isShown);
    m_Game->Hud->GameSpeedDisplay(!isShown);
    m_Game->Hud->TapToBackDisplay(isShown);
}

void ContinuePopup::PushBackKey() {
    // While the player looks at the board, the back key only returns to the dialog; giving up
    // takes another press.
    if (Return->IsActive()) ShowBoard(false);
    else Close();
}

// A touch that begins now is meant for the dialog, so it ends the block against leftover taps.
void ContinuePopup::OnUpdate() {
    if (GetGameInput().mTouchDownTrg) GetGameInput().IsContinueBlock = false;
}

Task<> ContinuePopup::Continue() {
    // The order matters: m_IsContinuing is set only if no sale is running. A tap during the wait
    // below finds it set and leaves.
    if (IsSelling() || std::exchange(m_IsContinuing, true)) co_return; // ignore a second tap
    // Gives OnUpdate time to notice a new touch and clear the block.
    co_await RealSeconds(GameInput::ContinueBlockTime);
    // Reset before the check below, since otherwise a dropped tap would leave both buying and
    // closing disabled.
    m_IsContinuing = false;
    // A block that is still set means that no touch has begun since, so this tap is a leftover and
    // is dropped. The exchange clears the block as well, which lets the next tap through.
    if (std::exchange(GetGameInput().IsContinueBlock, false)) co_return;
    const auto explain = [this] {
        if (m_IsFree) Data::UserData::Instance()->mPlayer->TutorialFlag.On(Explained);
    };
    const Shared<Stage> stage = GetStageContext().mStage;
    if (!co_await Sell(USE_SPOT::AfeterPlayStage, stage ? stage->stageid : 0, CHARGE_LIST_TYPE::Continue, explain))
        co_return;
    // Must be set before the dialog closes, because Show reads it right afterwards.
    m_Bonuses = AllBonuses();
    // Leave skips the warning and the loss of the prize that Close would bring.
    Leave(); // comes first, since the moves are paid for
    Tell(true);
}

Task<> ContinuePopup::AskForJewels(CHARGE_LIST_TYPE store) {
    const auto fill = [this](CommonPopup& dialog) { OfferJewels(&dialog); };
    // The refusal comes back as long as Refuse returns true and the player still can't pay. It
    // ends as soon as there are enough jewels.
    while (co_await Refuse(store, fill) && !ShopManager::CanPay(*SellingPopup::Offered())) {
    }
}

void ContinuePopup::OfferJewels(Ref<CommonPopup> dialog) {
    // Runs when the panel has been loaded, which can be well after the request.
    const auto make = [this, dialog](const Shared<Template>& panel) {
        // The player has closed the dialog meanwhile.
        if (!PopupManager::Instance()->ActivePopup().Contains(dialog)) return;
        const auto drop = [](const Ref<CommonPopup>& rest) {
            // Dropping the dialog also lifts the block, so the next tap on the offer isn't taken
            // for a leftover.
            GetGameInput().IsContinueBlock = false;
            rest->Close(true);
        };
        ResManager::InstantiateSceneObject(panel, dialog->GetTransform())
            ->GetComponent<PuzzleContinueToSale>()
            ->Init(dialog, SellingPopup::Offered()->cost, {this, &ContinuePopup::OfferJewels}, {Process, drop});
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::PuzzleContinueToSale, {dialog, make},
                                                           ResManager::CachePriority::Scene);
}

bool ContinuePopup::WarnOfLoss() {
    if (m_IsWarned) return false;
    m_Lost = FindLosses(*m_Game);
    if (m_Lost.IsEmpty()) return false;
    // Reports the first refusal while m_IsWarned is still false, so that it goes out in the short
    // form with the time since opening. Setting the flag first would choose the long form, whose
    // start time isn't set yet.
    Tell(false);
    m_IsWarned = true;
    m_WarnTime = DateTimeUtil::NowSeconds();
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_013, {.Port = Define::Common::Port::SE3});
    Losses->Setup(m_Lost, true);
    LostText->SetText(
        LocalizeManager::GetWording(GetStageContext().PuzzleEmergencyValidStage ? "GIVEUP_EMERGENCY1" : "GIVEUP_ITEM"));
    Goals->SetActive(false);
    Lost->SetActive(true);
    Rest(); // so that nobody gives up by a double tap
    return true;
}

void ContinuePopup::Close() {
    // WarnOfLoss comes last, so no warning appears while a purchase is starting or running. It
    // returns true just once per offer, which lets the next attempt through.
    if (m_IsContinuing || IsSelling() || WarnOfLoss()) return;
    Tell(false);
    // Happens only on a final refusal; neither the warning nor a purchase touches the prize.
    LosePrize();
    Leave();
}

// Slides the dialog away, so that the board is visible at once.
void ContinuePopup::Leave() {
    TweenType = PopupTween::Slide;
    PopupBase::Close();
}

void ContinuePopup::Tell(bool isContinued) const {
    const ContinueLogs::Answer answer{.IsContinued = isContinued, .Continues = m_Continues};
    // Times count from the latest step: a dialog opened at second 100, warning at 112 and closed
    // at 115 sends 12 in the short form, then 3 in the long one.
    if (!m_IsWarned) return ContinueLogs::Send(answer, DateTimeUtil::NowSeconds() - m_OpenTime);
    // Giving up spends nothing, so the price is 0 then.
    const int32_t price = isContinued ? SellingPopup::Offered()->cost : 0;
    ContinueLogs::Send(answer, DateTimeUtil::NowSeconds() - m_WarnTime, price, m_Lost);
}
