/*
 * Shows granted items in a dialog and sends jewels and acorns from it to the counters in the
 * header. InitPopup picks a message, filters and orders the entries, and creates views for at most
 * twelve of them. Present then starts their animations once the dialog is open. ShowAndCount wraps
 * the same dialog in HoldBack, whose HeldBack object raises the amounts that the counters leave
 * out and brings them down again at the end.
 */
#include "popups/items/GetItemPopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"
#include "popups/items/OptionPresentBoxAllPopup.h"
#include "popups/puzzle/WinHeader.h"
#include "popups/puzzle/WinRewardItem.h"
#include "popups/shop/SubscriptionLegalPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

COMPONENT(GetItemPopup, BASE(PopupBase), FIELD(Title), FIELD(Message), FIELD(Items), FIELD(Item), FIELD(Header),
          FIELD(EtcButton), FIELD(VipInfo), FIELD(Pass), OPERATION(OnClick_Etc), OPERATION(OnClick_VipInfo));

namespace {

using Define::Item::Id;

bool IsJewel(const WinEntry& entry) {
    const auto id = static_cast<Id>(entry.ItemId);
    // The type is tested too, so an entry of another type with the same number isn't taken for a
    // jewel.
    return entry.Type == WinEntry::ItemType::Normal && (id == Id::FreeJewel || id == Id::PaidJewel);
}
bool IsPass(const WinEntry& entry) { return static_cast<Id>(entry.ItemId) == Id::VipCard; }
// Returns the message that tells the player where to find items that aren't in their inventory, or null.
const char* MessageFor(const List<WinEntry>& items, bool isInBox) {
    // There is room for one message, so the order is a priority: the pass comes before timed items
    // in the box, and these before the material bag.
    if (items.Find(IsPass)) return "PURCHASE_PASS_CARD";
    if (isInBox && items.Find([](const WinEntry& entry) { return ItemHelper::IsInfinityItem(entry.ItemId); }))
        return "COMMON_MUGEN_PRESENTBOX";
    const auto isBag = [](const WinEntry& entry) { return static_cast<Id>(entry.ItemId) == Id::MaterialBag; };
    return items.Find(isBag) ? "COMMON_MATERIAL_PRESENTBOX" : nullptr;
}
bool IsAcorn(const WinEntry& entry) {
    return entry.Type == WinEntry::ItemType::Normal && static_cast<Id>(entry.ItemId) == Id::Acorn;
}

bool IsCounted(const WinEntry& entry) { return IsJewel(entry) || IsAcorn(entry); }

// Returns true for extra moves if the player has more of them already, since they don't add up.
bool IsOutdone(const WinEntry& entry) {
    // The gain is part of the player's number already, so an equal number means that this entry
    // still counts. With 5 in the save, an entry of 3 is dropped and one of 5 stays.
    return entry.Type == WinEntry::ItemType::Normal && static_cast<Id>(entry.ItemId) == Id::AddMoveItem &&
           Data::UserData::Instance()->mItem->GetItemNum(Id::AddMoveItem) > entry.Num;
}

// Makes the counters leave out jewels and acorns. Its destructor counts them, however the dialog ends.
class HeldBack {
public:
    explicit HeldBack(const List<WinEntry>& items) {
        for (const WinEntry& entry : items) {
            if (IsJewel(entry)) m_Gains->mGainJewelRemain += entry.Num;
            if (IsAcorn(entry)) m_Gains->mGainAcornRemain += entry.Num;
        }
    }
    HeldBack(const HeldBack&) = delete;
    ~HeldBack() {
        if (!m_Gains) return;
        // Brings the amount down to its former level but doesn't raise it. With 10 held back
        // before and 30 added here, a remaining 40 becomes 10, while a remainder that has already
        // sunk to 5 stays 5.
        m_Gains->mGainJewelRemain = std::min(m_Gains->mGainJewelRemain, m_Jewels);
        m_Gains->mGainAcornRemain = std::min(m_Gains->mGainAcornRemain, m_Acorns);
    }

private:
    // Must be declared before the two amounts, because members are initialized in this order and
    // both read through it. All three are set before the constructor's body adds anything.
    const Ref<UserDataManager> m_Gains = UserDataManager::Instance();
    const int32_t m_Jewels = m_Gains->mGainJewelRemain, m_Acorns = m_Gains->mGainAcornRemain; // before this dialog
};

} // namespace

Task<> GetItemPopup::ShowAndCount(List<WinEntry> items, Text title, PopupManager::CloseType closeType, bool isInBox) {
    return HoldBack(items, Show(items, title, closeType, isInBox));
}

Task<> GetItemPopup::HoldBack(List<WinEntry> items, Task<> shown) {
    // Lives in the coroutine's frame, so its destructor runs when "shown" has finished, and also
    // when the coroutine is destroyed early. The parameters are taken by value because the
    // caller's objects may be gone by then.
    const HeldBack heldBack(items);
    co_await shown;
}

// Without the "::" the member would call itself.
bool GetItemPopup::IsJewel(const WinEntry& entry) { return ::IsJewel(entry); }

Task<> GetItemPopup::Show(List<WinEntry> items, Text title, PopupManager::CloseType closeType, bool isInBox) {
    const auto fill = [=](const Ref<GetItemPopup>& popup) { popup->InitPopup(items, title, isInBox); };
    co_await PopupManager::Instance()->ShowAndWait<GetItemPopup>(closeType, fill);
}

void GetItemPopup::InitPopup(const List<WinEntry>& items, const Text& title, bool isInBox) {
    Title->SetText(title);
    const char* message = MessageFor(items, isInBox);
    ShowMessage(message ? LocalizeManager::GetWording(message) : "");
    for (const Ref<WinRewardItem>& old : std::exchange(m_Items, {}))
        if (old) Destroy(old->GetSceneObject());
    constexpr int32_t MaxItemDispNum = 12;
    // A list of its own, so removing and sorting leave "items" as it was. The message, the pass
    // and the header are still decided from the full list.
    m_All = List(items);
    if (items.Count() > 1) m_All.RemoveIf(IsOutdone); // a single item stays, so that the dialog isn't empty
    // Jewels and acorns must be visible, since they fly to the counters.
    if (m_All.Count() > MaxItemDispNum)
        m_All.Sort([](const WinEntry& a, const WinEntry& b) { return IsCounted(a) && !IsCounted(b); });
    // Counted after the removal: 13 entries of which one is outdone leave 12, which fit without
    // the button.
    EtcButton->SetActive(m_All.Count() > MaxItemDispNum);
    const bool hasPass = items.Find(IsPass) != nullptr, isAlone = hasPass && items.Count() == 1;
    if (VipInfo) VipInfo->SetActive(hasPass);
    if (Pass) Pass->SetActive(isAlone);
    // The items give way only where a Pass object exists. Without one, a pass that came alone is
    // shown as an ordinary item.
    Items->GetSceneObject()->SetActive(!Pass || !isAlone);
    for (const WinEntry& entry : m_All) {
        if (m_Items.Count() == MaxItemDispNum) break;
        m_Items.Add(Instantiate(Item, Items));
        m_Items.Last()->Show(entry);
    }
    WinRewardItem::Arrange(Items, m_Items.Count());
    const bool hasJewels = items.Find(IsJewel), hasAcorns = items.Find(IsAcorn);
    Header->Show(hasJewels, hasAcorns);
    constexpr float AboveCounters = 96, InTheMiddle = 44;
    Items->AsRect()->SetAnchoredPosition({0, hasJewels || hasAcorns ? AboveCounters : InTheMiddle});
    // Only once, since the dialog opens again after the list of all items.
    OnOpend.AppendOnce(this, [this] { Present(); });
}

void GetItemPopup::ShowMessage(const Text& text) {
    constexpr float Height = 50;
    const bool wasThere = Message->GetSceneObject()->IsActive(), isThere = !text.IsEmpty();
    Message->SetText(text);
    Message->GetSceneObject()->SetActive(isThere);
    const Ref<RectTransform> frame = GetTransform()->AsRect();
    // The height changes only when the message appears or disappears. Filling the dialog again
    // with another message therefore doesn't add the 50 twice.
    if (wasThere != isThere) frame->SetSizeDelta(frame->SizeDelta() + Vector2{0, isThere ? Height : -Height});
}

void GetItemPopup::OnClick_Etc() { OptionPresentBoxAllPopup::Show(m_All); }

void GetItemPopup::OnClick_VipInfo() { StartTask(this, SubscriptionLegalPopup::Show()); }

void GetItemPopup::Present() {
    // Entries without a view don't fly. Under ShowAndCount, HeldBack releases what remains of
    // their amounts at the end.
    for (const Ref<WinRewardItem>& item : m_Items) {
        StartRoutine(item->Appear());
        const WinEntry& entry = item->Entry();
        if (IsJewel(entry)) StartTask(Header, Header->FlyJewels(item->IconTransform(), entry.Num));
        if (IsAcorn(entry)) StartTask(Header, Header->FlyAcorns(item->IconTransform(), entry.Num));
    }
}
