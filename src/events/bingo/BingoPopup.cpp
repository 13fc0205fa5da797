/*
 * Connects the bingo save with the screen. Fill moves tickets from the inventory into the save and
 * draws the screen from it. Serve spends the tickets through BingoRoll::Play first and replays the
 * finished roll sheet by sheet afterwards, so during the animation m_Reached is already ahead of
 * what the player sees. That is why ServeSheet takes its ticket numbers from the roll and its line
 * count from Serve. OnUpdate and OnClickBingoRoll check m_Reached themselves, while the methods
 * that draw or serve rely on Fill having set it.
 */
#include "events/bingo/BingoPopup.h"

#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/define/IslandTutorialData.h"
#include "design/events/EventBingoData.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "events/ScheduleManager.h"
#include "events/bingo/BingoRewardUnitController.h"
#include "events/bingo/BingoSheetView.h"
#include "events/frame/EventItems.h"
#include "popups/shop/SpecialOfferPopup.h"
#include "save/UserData.h"
#include "save/events/EventBingoSave.h"
#include "shop/sales/SaleLists.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(BingoPopup, BASE(EventScreen), FIELD(BingoTotalNum), FIELD(BingoMaxNum), FIELD(BingoTicketNum),
          FIELD(StageDispIdText), FIELD(SaleRemainTimeText), FIELD(UseTicketButton), FIELD(SkipButton),
          FIELD(StagePlayButton), FIELD(SaleRoot), FIELD(SaleSpeechBubble), FIELD(ConversionItemText),
          FIELD(RenderImage), FIELD(Sheet), FIELD(Goals), FIELD(Goal), FIELD(Basket), FIELD(FullBasket),
          FIELD(EmptyBasket), FIELD(LeftArrow), FIELD(RightArrow), FIELD(Bubble), FIELD(Words),
          OPERATION(OnClickBingoRoll), OPERATION(OnClickSkip), OPERATION(OnClickSale));

using BingoID = BingoRoll::BingoID;

void BingoPopup::Fill() {
    m_Design = ScheduleManager::Instance()->mCurrentSchedule_BingoData;
    m_Reached = ScheduleManager::Instance()->mCurrentSave_Bingo();
    m_HasToldEnd = false;
    // Tickets and space rewards have to be in the save before it is written and before the sheet
    // and the numbers are drawn from it.
    BingoRoll::TakeTickets(*m_Reached);
    m_Reached->LotterySpaceReward(*m_Design);
    Data::UserData::Instance()->SaveEventData();
    ConversionItemText->SetActive(m_Design->BaseData->IsConversionItem);
    StageDispIdText->SetText(Format(LocalizeManager::GetWording("SEASONPASS_STAGE"), m_Reached->CurrentStageDispID));
    BingoMaxNum->SetText(m_Design->RewardDataList.IsEmpty() ? "" : ToText(m_Design->RewardDataList.Last()->BingoNum));
    UiHooks::ShowMyMewkin(RenderImage, m_Design->BaseData->AvatarWaitAnimationName);
    // Clears a skip that may be left from an earlier showing, which would otherwise suppress the
    // animations.
    Sheet->IsHurrying = false;
    if (const auto sheet = m_Reached->GetCurrentSheet()) Sheet->Show(*sheet);
    ShowNumbers(m_Reached->TicketNum, m_Reached->BingoNum);
    ShowGoals();
    ShowButtons(false);
    ShowOffer();
    SaleSpeechBubble->SetActive(false);
}

void BingoPopup::ShowNumbers(int32_t tickets, int32_t bingos) {
    ShowTickets(tickets);
    BingoTotalNum->SetText(ToText(bingos));
}

void BingoPopup::ShowTickets(int32_t tickets) {
    BingoTicketNum->SetText(Format("×{0}", tickets));
    FullBasket->SetActive(tickets > 0);
    EmptyBasket->SetActive(tickets < 1);
}

// Creates missing cards but never removes one. If a later design has fewer goals, the surplus
// cards are hidden in the loop.
void BingoPopup::ShowGoals() {
    const auto& goals = m_Design->RewardDataList;
    while (m_Goals.Count() < goals.Count()) m_Goals.Add(Instantiate(Goal, Goals->Content()));
    // The original serves only as a template and is hidden after the copying. The copies get their
    // own active state below.
    Goal->GetSceneObject()->SetActive(false);
    // Finds the first goal that needs more lines than the player has, which requires goals in
    // ascending order. With goals at 1, 3 and 5 and 3 lines reached, next is 2. If all are
    // reached, next equals the count and no card is marked.
    int32_t next = 0;
    while (next < goals.Count() && goals[next]->BingoNum <= m_Reached->BingoNum) ++next;
    for (int32_t i = 0; i < m_Goals.Count(); ++i) {
        m_Goals[i]->GetSceneObject()->SetActive(i < goals.Count());
        if (i >= goals.Count()) continue;
        const auto* table = m_Design->RewardTableDataList.Find(
            [&](const auto& row) { return row->TableID == goals[i]->RewardTableId; });
        // A goal without a table, or with an empty one, still gets a card, but with an empty
        // WinEntry.
        const bool hasPrize = table && !(*table)->EventBingoItemDataList.IsEmpty();
        // Receipts are stored by the number of lines, not by the index of the goal.
        const bool isReceived = m_Reached->RewardReceiveDataDict.Get(goals[i]->BingoNum);
        const WinEntry prize =
            hasPrize ? EventItems::Look(EventItems::Of((*table)->EventBingoItemDataList).First(), isReceived)
                     : WinEntry();
        m_Goals[i]->Setup(goals[i]->BingoNum, prize, isReceived, i == next);
    }
    constexpr int32_t Before = 1, Visible = 4; // in cards
    // Scrolls so that one card before the next goal stays visible. With 10 goals, beyond is 6, and
    // next = 5 gives (5 - 1) / 6, about 0.67. The minimum of 1 prevents a division by zero when
    // four or fewer goals exist.
    const int32_t beyond = std::max(goals.Count() - Visible, 1);
    Goals->SetHorizontalPosition(static_cast<float>(std::clamp(next - Before, 0, beyond)) / static_cast<float>(beyond));
}

// The use button and the skip button replace each other. The ticket count comes from the save, so
// during a serving, when Play has already spent the tickets, it isn't the number on the screen.
void BingoPopup::ShowButtons(bool isServing) {
    const bool hasTreats = m_Reached->TicketNum > 0;
    UseTicketButton->GetSceneObject()->SetActive(!isServing);
    UseTicketButton->SetInteractable(hasTreats, false);
    Words->SetText(LocalizeManager::GetWording(hasTreats ? "BINGO_SERVE_QUESTION" : "BINGO_SERVE_NOTHING"));
    SkipButton->GetSceneObject()->SetActive(isServing);
}

void BingoPopup::OnUpdate() {
    EventScreen::OnUpdate();
    if (!m_Reached) return;
    StagePlayButton->SetInteractable(!IsOver(), false);
    // The bubble disappears with the use button during a serving, and for good once the event is
    // over and no ticket is left.
    Bubble->SetActive(UseTicketButton->GetSceneObject()->IsActive() && (m_Reached->TicketNum > 0 || !IsOver()));
    // A small tolerance keeps an arrow from staying on when scrolling stops just short of an end.
    constexpr float Edge = 0.01f;
    LeftArrow->SetActive(Goals->Position().x > Edge);
    RightArrow->SetActive(Goals->Position().x < 1 - Edge);
    const int64_t now = DateTimeUtil::NowSeconds();
    // Refreshes the offer when the second changes, not in each frame.
    if (std::exchange(m_OfferAt, now) != now) ShowOffer();
}

// Shows the first offer in the market's order, with its remaining time.
void BingoPopup::ShowOffer() {
    const List<Shared<SaleItem>> sales = SalePopup::OnSale(SaleLists::Tab::Sale);
    SaleRoot->SetActive(!sales.IsEmpty());
    if (sales.IsEmpty()) return;
    const Shared<SaleItem>& first = sales.First();
    // An offer that has just expired counts as zero seconds left, not as a negative time.
    const auto left = DateTimeUtil::RemainTimeMsg(std::max<int64_t>(first->EndTime() - DateTimeUtil::NowSeconds(), 0));
    SaleRemainTimeText->SetText(first->HaveEndTime() && !left.IsTenYears ? left.Message : "");
}

// Draws attention to the offer, once a day.
void BingoPopup::PraiseOffer() {
    // SaleRoot is active only if ShowOffer has found a sale, so ShowOffer has to run before this.
    if (!SaleRoot->IsActive() || !m_Reached->IsShowSaleSpeechBubble()) return;
    SaleSpeechBubble->SetActive(true);
    m_Reached->SetNextShowSaleSpeechBubble();
    Data::UserData::Instance()->SaveEventData();
}

Task<> BingoPopup::Due() {
    constexpr auto Lesson = Define::IslandTutorialData::Id::BingoEvent;
    // The lesson takes precedence and returns at once, so the offer isn't praised in the same
    // call.
    if (!IsOver() && !Knows(Lesson)) return Teach(Lesson);
    PraiseOffer();
    // IsOver is tested first, so the flag isn't used up while the event still runs. The flag is
    // set at the first call after the end, even if there are no tickets to serve.
    if (!IsOver() || std::exchange(m_HasToldEnd, true) || m_Reached->TicketNum < 1) return {};
    // The popup is a parameter and not a capture, because a coroutine keeps its parameters but not
    // the lambda's captures, and the lambda is gone once Due has returned.
    const auto serveRest = [](BingoPopup& popup) -> Task<> {
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("BINGO_ENDPOPUP_TITLE"),
                                  LocalizeManager::GetWording("BINGO_ENDPOPUP_MESS"));
        co_await popup.Serve();
    };
    return serveRest(*this);
}

void BingoPopup::OnClickBingoRoll() { Do(m_Reached && m_Reached->TicketNum > 0 ? Serve() : ShowHelp()); }

void BingoPopup::OnClickSkip() { Sheet->IsHurrying = true; }

Task<> BingoPopup::Serve() {
    // Has to be read before Play, which raises BingoNum. The counter on the screen climbs from
    // this old value.
    int32_t bingos = m_Reached->BingoNum;
    const BingoRoll roll = BingoRoll::Play(*m_Design, *m_Reached);
    Sheet->IsHurrying = false;
    ShowButtons(true);
    m_Sound = 0;
    for (const BingoRoll::Sheet& sheet : roll.Sheets) co_await ServeSheet(sheet, bingos);
    // A skip applies to the rest of the roll, across sheets, and ends here. The numbers are then
    // set from the save, which agrees with the end of the replay.
    Sheet->IsHurrying = false;
    ShowNumbers(m_Reached->TicketNum, m_Reached->BingoNum);
    UiHooks::ShowMyMewkin(RenderImage, "dance");
    co_await EventItems::Show(roll.Won, LocalizeManager::GetWording("SEASONPASS_REWARD_GET_TITLE"));
    UiHooks::ShowMyMewkin(RenderImage, m_Design->BaseData->AvatarWaitAnimationName);
    ShowGoals();
    ShowButtons(false);
    ShowOffer();
    SaleSpeechBubble->SetActive(false);
}

// The sheet is a copy that the coroutine owns, whereas bingos refers to a local of Serve, which
// stays alive because Serve awaits this task.
Task<> BingoPopup::ServeSheet(BingoRoll::Sheet sheet, int32_t& bingos) {
    constexpr float Between = 0.2f;
    constexpr int32_t FirstSound = 121, Sounds = 16;
    List<Task<>> treats;
    for (const BingoRoll::Space& space : sheet.Opened) {
        // Treats start 0.2 seconds apart without waiting for each other, so several can be in the
        // air at once.
        treats.Add(StartTask(this, Sheet->Serve(space.Place, Basket, space.ItemId, space.ItemNum)));
        ShowTickets(space.TicketsLeft);
        if (!Sheet->IsHurrying) co_await Seconds(Between);
    }
    // The plates have to be filled before any line is fed.
    for (const Task<>& treat : treats) co_await treat;
    for (const List<BingoID>& lines : {sheet.Rows, sheet.Columns, sheet.Diagonals}) {
        if (lines.IsEmpty()) continue;
        // The number grows with each group and stops at the last sound: the first group plays 121,
        // the sixteenth and later ones 136. Serve resets it, so it continues from sheet to sheet
        // within a roll.
        if (!Sheet->IsHurrying)
            SoundManager::Instance()->Play(Format("RC_SE_{0:D3}", FirstSound + std::min(m_Sound++, Sounds - 1)),
                                           {.Port = Define::Common::Port::SE3, .Priority = 127});
        co_await Sheet->Feed(lines);
        // With 4 lines before, one row and two columns make the counter show 5 and then 7.
        BingoTotalNum->SetText(ToText(bingos += lines.Count()));
    }
    // An unfinished sheet stays as it is for the next roll. A full one is cheered and then
    // replaced by an empty cloth.
    if (!sheet.IsFull) co_return;
    co_await Sheet->Cheer();
    co_await Sheet->Change();
}

Task<> BingoPopup::ShowSale() {
    SaleSpeechBubble->SetActive(false);
    co_await SpecialOfferPopup::Show(SaleLists::Tab::Sale, Define::ActionLog::CHARGE_LIST_TYPE::BingoEventInduction);
    // The popup may have been closed while the shop was open, so nothing is touched after that.
    if (!IsShowing()) co_return;
    BingoRoll::TakeTickets(*m_Reached); // the player may have bought some in a sale
    ShowNumbers(m_Reached->TicketNum, m_Reached->BingoNum);
    ShowButtons(false);
}
