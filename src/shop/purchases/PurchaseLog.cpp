/*
 * Moves a purchase through three places: BeginLog while the player is buying, TransactionListAD
 * once the store has reported it, and Logs once it is delivered. AddTransaction copies the sale's
 * setting out of the begun purchase, so that the sale is still known after BeginLog has changed.
 * BeginLog itself is never null here; an empty StoreProductID means that nothing is being bought.
 * These functions change only memory, so the caller must save afterwards. The file has no field
 * names, so reading must follow the exact order of writing.
 */
#include "shop/purchases/PurchaseLog.h"

#include "core/DateTimeUtil.h"
#include "core/define/Common.h"
#include "core/files/ZUNBinaryReader.h"
#include "core/files/ZUNBinaryWriter.h"
#include "engine/describe/Json.h"
#include "engine/describe/Lz4.h"
#include "engine/describe/MessagePack.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/sales/SaleItem.h"

namespace {

using PLog = PurchaseLog::PLog;

constexpr int16_t FirstVersionWithSetting = 1010;

// Returns the player's friend code, which stays the same when they move to another device.
const Text& Me() { return Data::UserData::Instance()->mPlayer->FriendCode; }

// Read must take the same fields in the same order and types. A new field would shift everything
// after it, so it needs a version check in Deserialize.
void Write(ZUNBinaryWriter& writer, const PLog& entry) {
    writer.WriteInt(entry.itemID);
    writer.WriteUTF(entry.StoreProductID, false);
    writer.WriteUTF(entry.orderID, false);
    writer.WriteDouble(entry.purchaseTime);
    writer.WriteUTF(entry.signature, false);
    writer.WriteInt(entry.purchaseState);
    writer.WriteUTF(entry.receipt, false);
    writer.WriteUTF(entry.purchase_id, false);
    writer.WriteDouble(entry.price);
    writer.WriteUTF(entry.currency_code, false);
    writer.WriteInt(entry.iapNO);
}

PurchaseLog::Entry Read(ZUNBinaryReader& reader) {
    const auto entry = New<PLog>();
    entry->itemID = reader.ReadInt();
    entry->StoreProductID = reader.ReadUTF(false);
    entry->orderID = reader.ReadUTF(false);
    entry->purchaseTime = reader.ReadDouble();
    entry->signature = reader.ReadUTF(false);
    entry->purchaseState = reader.ReadInt();
    entry->receipt = reader.ReadUTF(false);
    entry->purchase_id = reader.ReadUTF(false);
    entry->price = reader.ReadDouble();
    entry->currency_code = reader.ReadUTF(false);
    entry->iapNO = reader.ReadInt();
    // The field is therefore never empty after loading. An entry from MarkGiven, for example, is
    // written without a currency and comes back with "JPY".
    if (entry->currency_code.IsEmpty()) entry->currency_code = "JPY";
    return entry;
}

// The number of entries comes first. Zero or less gives an empty list.
List<PurchaseLog::Entry> ReadList(ZUNBinaryReader& reader) {
    auto entries = List<PurchaseLog::Entry>::Empty();
    for (int32_t left = reader.ReadInt(); left > 0; --left) entries.Add(Read(reader));
    return entries;
}

} // namespace

// Leaves out the receipt, the signature and purchase_id, because this text may end up in a log.
Text PLog::ToString() const {
    return Format("[PLog<{0}>: StoreProductID={1}, orderID={2}, purchaseTime={3}, purchaseState={4}, price={5}]",
                  EnumName(static_cast<State>(purchaseState)), StoreProductID, orderID, purchaseTime, purchaseState,
                  price);
}

// An entry without a friend code counts as the player's own. One begun under the code "A" is
// hidden from a player with the code "B", but stays in BeginLog.
PurchaseLog::Entry PurchaseLog::GetBeginLog() const {
    const bool isMine = BeginLog->purchase_id.IsEmpty() || BeginLog->purchase_id == Me();
    return BeginLog->StoreProductID.IsEmpty() || !isMine ? nullptr : BeginLog;
}

// The sale must have its store item, which is read without a check. BeginLog becomes a new object,
// so an Entry that a caller took earlier keeps its old values.
PurchaseLog::Entry PurchaseLog::CreateBeginLog(const SaleItem& sale) {
    BeginLog = New<PLog>();
    const Shared<PItem> item = sale.mPItem();
    BeginLog->StoreProductID = item->StoreProductID;
    BeginLog->price = sale.mShopData()->doller;
    BeginLog->currency_code = item->formattedPrice;
    BeginLog->purchase_id = Me();
    BeginLogSaleSetting = sale.mSaleSetting;
    return BeginLog;
}

void PurchaseLog::SetPurchaseInfoBeginLog(const SaleItem& sale, const PLog& transaction, PLog::State state) {
    // The store may report another product than the one begun. The old purchase must be cleared
    // before the new one is created, because its product and order are needed to find its
    // transaction.
    if (BeginLog->StoreProductID != sale.mPItem()->StoreProductID) {
        ClearBeginLog();
        CreateBeginLog(sale);
    }
    BeginLog->orderID = transaction.orderID;
    BeginLog->receipt = transaction.receipt;
    BeginLog->signature = transaction.signature;
    // This is the time of the report by the game's clock, not the time in the transaction.
    BeginLog->purchaseTime = static_cast<double>(DateTimeUtil::NowSeconds());
    BeginLog->purchaseState = static_cast<int32_t>(state);
}

// The transaction is looked up before the product is blanked, since the product is part of the
// search. The other fields keep their old values, so they mean something only while there is a
// product.
void PurchaseLog::ClearBeginLog() {
    if (const Entry begun = GetBeginLog()) RemoveTransaction(GetTransaction(begun->StoreProductID, begun->orderID));
    BeginLog->StoreProductID = "";
    BeginLogSaleSetting = nullptr;
}

bool PurchaseLog::IsDeferred(const Text& productId) const {
    const Entry begun = GetBeginLog();
    return begun && begun->StoreProductID == productId &&
           begun->purchaseState == static_cast<int32_t>(PLog::State::DEFERRED);
}

// The purchase being made goes first and returns the shared object. Otherwise the setting is read
// from the JSON of the newest transaction, which gives a new object on each call.
Shared<SaleSettingDatas::SaleSettingData> PurchaseLog::GetSaleSetting(const Text& productId) const {
    if (BeginLog->StoreProductID == productId && BeginLogSaleSetting) return BeginLogSaleSetting;
    const Entry paid = GetTransaction(productId);
    if (!paid || paid->purchase_id.IsEmpty()) return nullptr;
    return Json::Read<Shared<SaleSettingDatas::SaleSettingData>>(paid->purchase_id.View());
}

// Searches from the end, where AddTransaction appends. An updated entry keeps its place, so the
// newest is the one added last, not the one changed last.
template <class Is>
PurchaseLog::Entry PurchaseLog::FindNewest(Is is) const {
    for (int i = TransactionListAD.Count() - 1; i >= 0; --i)
        if (is(*TransactionListAD[i])) return TransactionListAD[i];
    return nullptr;
}

PurchaseLog::Entry PurchaseLog::AddTransaction(const PLog& transaction) {
    Entry entry = GetTransaction(transaction.StoreProductID, transaction.orderID);
    if (!entry) TransactionListAD.Add(entry = New<PLog>());
    // The assignment below overwrites the whole entry, including purchase_id, so the stored sale
    // is put aside and restored. The object stays the same, so callers that hold this Entry see
    // the new values.
    const Text sale = entry->purchase_id;
    *entry = transaction;
    entry->purchase_id = sale;
    // The sale is attached only while the entry has none. If the same order is reported again
    // during another purchase, it keeps its first sale.
    if (sale.IsEmpty() && BeginLog->StoreProductID == transaction.StoreProductID && BeginLogSaleSetting)
        entry->purchase_id = Json::Write(*BeginLogSaleSetting);
    return entry;
}

PurchaseLog::Entry PurchaseLog::GetTransaction(const Text& productId) const {
    return FindNewest([&](const PLog& entry) { return entry.StoreProductID == productId; });
}

PurchaseLog::Entry PurchaseLog::GetTransaction(const Text& productId, const Text& orderId) const {
    return FindNewest([&](const PLog& entry) { return entry.StoreProductID == productId && entry.orderID == orderId; });
}

PurchaseLog::Entry PurchaseLog::GetTransaction(bool isSubscription) const {
    return FindNewest(
        [&](const PLog& entry) { return PurchaseManager::IsSubscription(entry.StoreProductID) == isSubscription; });
}

// Only the newest subscription is compared. If that is "A..2", then "A" finds it, but "B" gives
// null even if an older entry has the order "B".
PurchaseLog::Entry PurchaseLog::GetUpdateSubscriptionTransaction(const Text& orderId) const {
    const Entry newest = GetTransaction(true);
    return newest && newest->orderID.Contains(orderId.View()) ? newest : nullptr;
}

// Null is ignored, so the result of a search can be passed on directly.
void PurchaseLog::RemoveTransaction(const Entry& transaction) {
    if (transaction) TransactionListAD.Remove(transaction);
}

// Unlike in RemoveTransaction, the transaction must not be null here. The caller must hold its own
// Entry, because it is read again after the removal.
void PurchaseLog::Forget(const Entry& transaction) {
    RemoveTransaction(transaction);
    if (BeginLog->StoreProductID == transaction->StoreProductID) ClearBeginLog();
}

void PurchaseLog::MarkGiven(const Entry& transaction, const Text& chargeRecord) {
    // Marking the same order again replaces its entry. The receipt and signature aren't copied,
    // since Settle needs only the order and the charge record.
    const Entry given = Logs.GetOrAdd(transaction->orderID) = New<PLog>();
    given->StoreProductID = transaction->StoreProductID;
    given->orderID = transaction->orderID;
    given->purchaseTime = transaction->purchaseTime;
    given->purchaseState = static_cast<int32_t>(PLog::State::COMPLETED);
    given->purchase_id = chargeRecord;
    Forget(transaction);
}

void PurchaseLog::Serialize(ZUNBinaryWriter& writer) const {
    writer.WriteShort(Define::Common::Ver);
    writer.WriteInt(Logs.Count());
    for (const auto& [order, entry] : Logs) Write(writer, *entry);
    Write(writer, *BeginLog);
    writer.WriteInt(0); // the number of entries for another platform
    writer.WriteInt(TransactionListAD.Count());
    for (const Entry& entry : TransactionListAD) Write(writer, *entry);
    // The flag tells the reader whether a packed setting follows.
    writer.WriteBool(BeginLogSaleSetting != nullptr);
    if (BeginLogSaleSetting) writer.WriteByteArray(Lz4::Pack(MessagePack::Write(*BeginLogSaleSetting)), false);
}

PurchaseLog PurchaseLog::Deserialize(ZUNBinaryReader& reader) {
    PurchaseLog log;
    const int16_t version = reader.ReadShort();
    // Logs is keyed by order id, so entries without one are left out. If an id occurs twice, the
    // later entry wins.
    for (const Entry& entry : ReadList(reader))
        if (!entry->orderID.IsEmpty()) log.Logs.GetOrAdd(entry->orderID) = entry;
    log.BeginLog = Read(reader);
    // The result isn't used, but the entries must be read to reach the list behind them.
    ReadList(reader);
    log.TransactionListAD = ReadList(reader);
    // A file of version 1009 ends before the flag, so the version must be tested before ReadBool.
    // The setting then stays null.
    if (version >= FirstVersionWithSetting && reader.ReadBool())
        log.BeginLogSaleSetting =
            MessagePack::Read<Shared<SaleSettingDatas::SaleSettingData>>(Lz4::Unpack(reader.ReadByteArray(false)));
    return log;
}
