/*
 * Keeps the currency balances and tells listeners when they change. Jewels and VIP tickets have a
 * free and a paid part: Spend uses up the free part first, then SpendPaid works through the
 * purchases from the oldest, so that the price behind the spent units can be reported. Adding and
 * spending end in TellChange, which picks the callback for the id. Daily tickets are topped up
 * once the stored recovery time has passed, and the result is saved before it is logged.
 */
#include "analytics/IslandLogs.h"
#include "analytics/ItemLogs.h"
#include "core/DateTimeUtil.h"
#include "core/define/ActionLog.h"
#include "engine/text/Format.h"
#include "save/TimeMarks.h"
#include "save/UserData.h"
#include "save/items/Item.h"

// Jewels, tickets, acorns and stars.
namespace Data::User {
namespace {

constexpr int32_t DailyTickets = 5;

using UnitsByPrice = Dict<float, int32_t>;

// Three units at 1.5 become [{"cost":1.500000,"value":3}]. The separator is empty for the first
// entry, and no units at all give [].
Text ToJson(const UnitsByPrice& units) {
    Text json = "[";
    const char* separator = "";
    for (const auto& [price, num] : units) {
        json += Format("{0}{{\"cost\":{1:F6},\"value\":{2}}}", separator, price, num);
        separator = ",";
    }
    return json + "]";
}

} // namespace

void Item::TellChange(Id id) {
    switch (id) {
        case Id::PaidJewel:
        // Both kinds of jewel share one callback, so a change that touches both needs a single
        // call with either id.
        case Id::FreeJewel: return OnJewelChanged(Jewel());
        case Id::Star: return OnStarChanged(Star());
        case Id::Acorn: return OnAcornChanged(mAcorn);
        case Id::Ticket: return OnTicketChanged(mTicket);
        case Id::VipTicket:
        case Id::FreeVipTicket: return OnVipTicketChanged(AllVipTicket());
        default: break;
    }
}

void Item::Refresh() {
    for (const Id id : {Id::FreeJewel, Id::Star, Id::Acorn, Id::Ticket}) TellChange(id);
}

void Item::RemoveAllChangeAction() {
    for (Callback<int32_t>* changed : {&OnJewelChanged, &OnStarChanged, &OnAcornChanged, &OnTicketChanged})
        changed->Clear();
}

void Item::SetStar(int32_t value) {
    PutItemInventry(Id::Star, value);
    TellChange(Id::Star);
}

void Item::AddAcorn(int32_t num) {
    AddToCount(Id::Acorn, num);
    TellChange(Id::Acorn);
}

// --- Jewels and VIP tickets, free and paid

void Item::AddPurchase(List<PaidJewelInfo>& purchases, int32_t num, float unitPrice) {
    // Only neighbouring purchases at the same unit price are merged: 10 and then 20 at 1.5 become
    // one entry of 30. Merging with an earlier entry would break the oldest-first order that
    // SpendPaid relies on.
    if (!purchases.IsEmpty() && purchases.Last().mUnitPrice == unitPrice)
        purchases.Last().mNum = Sum(purchases.Last().mNum, num);
    else purchases.Add({num, unitPrice});
}

Item::JewelConsumeInfo Item::SpendPaid(int32_t& paid, List<PaidJewelInfo>& purchases, int32_t num) {
    JewelConsumeInfo spent;
    spent.mPaid = num;
    // The balance falls by the full num even if the purchase list runs out sooner; mValue and
    // mDetail then cover just the listed units. With purchases of 10 at 2.0 and 5 at 3.0, spending
    // 12 takes 10 and 2, for a value of 26.
    paid -= num;
    UnitsByPrice units;
    while (num > 0 && !purchases.IsEmpty()) {
        PaidJewelInfo& oldest = purchases.First();
        // An entry with a count of zero or less yields 0 and is removed below, so the loop still
        // moves on.
        const int32_t taken = std::clamp(oldest.mNum, 0, num);
        units.GetOrAdd(oldest.mUnitPrice) += taken;
        spent.mValue += oldest.mUnitPrice * static_cast<float>(taken);
        num -= taken;
        oldest.mNum -= taken;
        if (oldest.mNum <= 0) purchases.RemoveAt(0);
    }
    spent.mDetail = ToJson(units);
    return spent;
}

Item::JewelConsumeInfo Item::Spend(int32_t& free, int32_t& paid, List<PaidJewelInfo>& purchases, int32_t num) {
    // The check comes before any change, so a refused amount leaves both balances and the
    // purchases as they were.
    if (num < 0 || num > Sum(free, paid))
        ThrowError(ErrorKind::Argument, Format("can't spend {0} of {1} free and {2} paid ones", num, free, paid));
    // With 30 free and 50 paid, spending 40 takes 30 free and 10 paid.
    const int32_t ofFree = std::min(free, num);
    free -= ofFree;
    JewelConsumeInfo spent = SpendPaid(paid, purchases, num - ofFree);
    spent.mFree = ofFree;
    return spent;
}

void Item::AddFreeJewel(int32_t num) {
    AddToCount(Id::FreeJewel, num);
    // The cumulative count follows gains only; a negative num lowers the balance but not this
    // total.
    if (num > 0) AddToCount(Id::CumulativeFreeJewel, num);
    TellChange(Id::FreeJewel);
}

void Item::AddPaidJewel(int32_t num, float price) {
    if (num < 1) ThrowError(ErrorKind::Argument, Format("a purchase of {0} jewels", num));
    AddToCount(Id::PaidJewel, num);
    // Purchases are stored by price per unit, so 100 jewels for 500 are kept as 100 at 5. The
    // check above also rules out a division by zero.
    AddPurchase(mPaidJewelList, num, price / static_cast<float>(num));
    TellChange(Id::PaidJewel);
}

Item::JewelConsumeInfo Item::SubJewel(int32_t num) {
    const JewelConsumeInfo spent = Spend(mFreeJewel, mPaidJewel, mPaidJewelList, num);
    TellChange(Id::FreeJewel);
    return spent;
}

Text Item::GetPaidJewelDetail() const {
    UnitsByPrice units;
    // Purchases at one price that lie apart in the list are added up here into one entry.
    for (const PaidJewelInfo& purchase : mPaidJewelList) units.GetOrAdd(purchase.mUnitPrice) += purchase.mNum;
    return ToJson(units);
}

void Item::AddVipTicket(int32_t num) {
    // The balance stops at zero: 3 tickets and a num of -5 leave 0.
    mVipTicket = std::max(0, Sum(mVipTicket, num));
    TellChange(Id::VipTicket);
}

void Item::AddFreeVipTicket(int32_t num) {
    mFreeVipTicket = std::max(0, Sum(mFreeVipTicket, num));
    TellChange(Id::FreeVipTicket);
}

Item::VipTicketConsumeInfo Item::SubVipTicket(int32_t num) {
    const VipTicketConsumeInfo spent = Spend(mFreeVipTicket, mVipTicket, mPaidVipTicketList, num);
    TellChange(Id::VipTicket);
    return spent;
}

// --- Tickets

void Item::AddTicket(int32_t num) {
    mTicket = std::max(0, Sum(mTicket, num));
    TellChange(Id::Ticket);
}

// Taking the earlier of the two times can only bring recovery forward, so a recovery that is
// already due stays due.
void Item::BringBackTicketTime() {
    // Only a device's clock that was ahead can have set a later time.
    NextTicketRecoverTime = std::min(NextTicketRecoverTime, DateTime::FromUnixSeconds(TimeMarks::NextChangeOfDay()));
}

void Item::RecoverTicket() {
    if (!isRecoverTicketNextTime()) return;
    // Moving the time on first makes a second call before the next change of day return at the
    // top.
    NextTicketRecoverTime = DateTimeUtil::GetNextDayChangeTime();
    const int32_t before = mTicket;
    // This fills up to the daily number and adds nothing beyond it: 2 tickets become 5, while 7
    // stay 7 and are logged as a gain of 0.
    if (before < DailyTickets) AddTicket(DailyTickets - before);
    // Saved even if no ticket was added, because the recovery time has changed.
    UserData::Instance()->SaveItemData();
    ActionLog::Send_item_gets({static_cast<int32_t>(Id::Ticket), mTicket - before, before, mTicket,
                               Define::ActionLog::GET_SPOT::RecoverSubQuestTicket, DateTimeUtil::NowSeconds()});
    ActionLog::Send_subquest_reset({.num_before = before, .num_after = mTicket});
}

bool Item::isRecoverTicketNextTime() const {
    return DateTimeUtil::IsTimeKnown() && NextTicketRecoverTime <= DateTimeUtil::Now();
}

int64_t Item::GetTicketRecoverSec() const {
    return DateTimeUtil::BetweenSeconds(DateTimeUtil::Now(), DateTimeUtil::GetNextDayChangeTime());
}

int64_t Item::GetTicketRecoverSec2() const {
    const DateTime next = DateTimeUtil::GetNextDayChangeTime();
    // Only the dates are compared, so a stored time later on the same day still counts down to the
    // ordinary change of day.
    const bool isLater = NextTicketRecoverTime.Date() > next.Date();
    return DateTimeUtil::BetweenSeconds(DateTimeUtil::Now(), isLater ? NextTicketRecoverTime : next);
}

} // namespace Data::User
