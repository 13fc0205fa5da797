/*
 * Keeps the saved outfit, the cat's model and the highlighted row in step. A chosen, bought or
 * random piece goes through SetMyMewkinClothes, which puts it on the model and saves it only if
 * the player owns it. Changing to another stored outfit goes through ShowOutfit, which loads the
 * whole cat again. While that load runs m_State is Load, and while a purchase is open m_IsBuying
 * is set; the handlers test these before they act.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "characters/AvatarController.h"
#include "characters/AvatarPicture.h"
#include "core/RaisedFlag.h"
#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "core/hooks/IslandHooks.h"
#include "design/DesignTables.h"
#include "engine/values/Random.h"
#include "popups/companions/DressUpBuyPopup.h"
#include "popups/companions/DressUpPopupController.h"
#include "popups/items/ItemShortPopup.h"
#include "popups/shop/SellingPopup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "shop/ClothesShop.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/CommonPopup.h"

// Changing and buying the clothes of the cat in the wardrobe.

static Data::UserData& Save() { return *Data::UserData::Instance(); }

int32_t DressUpPopupController::WornItem(Tab tab) const {
    const ClothesKind* kind = ClothesKind::Find(tab);
    if (!kind) return -1;
    // Worn is a pointer to a member, so this one line reads the saved field of whichever kind was
    // found. SetMyMewkinClothes writes through the same pointer.
    const int32_t item = (*Save().mDressUp).*(kind->Worn);
    return ClothesKind::Find(item) == kind ? item : kind->NoItem; // the fur of a new cat isn't in the table
}

void DressUpPopupController::PutOnModel(Tab tab, int32_t itemId) {
    const Ref<AvatarController> cat = Picture->Avatar();
    if (!cat) return; // the cat will load in the saved clothes
    // Wallpaper hangs under its own root but is still set through the cat's Dress, so it too has
    // to wait for the model.
    if (tab == Tab::WALLPAPER) cat->Dress.SetWallPaper(itemId, WallPaperRoot, true);
    else cat->Dress.Set(tab, itemId);
}

void DressUpPopupController::SetMyMewkinClothes(Tab tab, int32_t itemId, bool isBought) {
    const ClothesKind* kind = ClothesKind::Find(tab);
    if (!kind) return;
    PutOnModel(tab, itemId);
    // An unowned piece stays on the model only, and the next load of the saved outfit replaces it.
    // Buy relies on this to show a piece before it is paid for.
    if (Save().mItem->HasDressUpItem(itemId)) {
        (*Save().mDressUp).*(kind->Worn) = itemId;
        Save().SaveDressUpData();
    }
    if (!isBought || !Picture->Avatar()) return;
    Picture->FaceViewer();
    Picture->Avatar()->SetClothesAnimation(tab);
}

void DressUpPopupController::ShowOutfit(State until) {
    m_State = State::Load;
    const auto ready = [=, this] {
        // If the wardrobe has gone to Close during the load, the late callback must not set the
        // state back and let taps through again.
        if (m_State != State::Load) return;
        m_State = until;
        // Picture isn't given WallPaperRoot, so the wallpaper is put up here, once the model is
        // there.
        PutOnModel(Tab::WALLPAPER, WornItem(Tab::WALLPAPER));
        if (!Picture->Avatar()) return;
        // The cat greets the player when it appears for the first time.
        BigBitFlag& seen = Save().mPlayer->OtherFlag;
        const bool isNew = m_IsFirstFlow && !seen.IsOn(Define::OtherFlag::Id::EndFirstDressUpAvatar);
        Picture->Avatar()->PlayEventAnimation(isNew ? "reveal" : "idle01", "idle01", 0);
        if (!isNew) return;
        // Saved right after the greeting starts, so that it plays only once.
        seen.On(Define::OtherFlag::Id::EndFirstDressUpAvatar);
        Save().SavePlayerData();
    };
    // The state has to be Load before this call, or the callback would return without doing
    // anything.
    Picture->Show(*Save().mDressUp, {this, ready});
}

void DressUpPopupController::OnClickDressSetChange(int32_t add) {
    // Load isn't refused, so the player can page on while the previous outfit is still loading.
    if (m_State == State::Close || m_IsBuying) return;
    constexpr int32_t Count = Data::User::DressUp::MAX_DRESSUP_SET;
    Data::User::DressUp& outfits = *Save().mDressUp;
    // Adding Count keeps the index from going below zero: with five outfits, a step of -1 from
    // index 0 gives (0 - 1 + 5) % 5 = 4, the last one. A step of 1 from 4 wraps to 0.
    outfits.DressUpSetIndex = (outfits.DressUpSetIndex + add + Count) % Count;
    outfits.SetToCurrent();
    Save().SaveDressUpData();
    ShowOutfit(State::Idle);
    Select(WornItem(m_Tab));
    ShowOutfitNumber();
}

void DressUpPopupController::OnClickedRandomButton() {
    constexpr int32_t NoClothes = 130000;
    if (!MayAct()) return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_011);
    m_IsRandomSelect = true;
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    // Only these three kinds are drawn; the cat keeps whatever else it has on.
    for (const Tab tab : {Tab::FACE, Tab::BODY, Tab::FUR}) {
        const auto* clothes = table ? table->GetMyMewkinClothesInfoDict(static_cast<int32_t>(tab)) : nullptr;
        auto owned = List<int32_t>::Empty();
        if (clothes)
            for (const auto& [id, info] : *clothes)
                if (id != NoClothes && Save().mItem->HasDressUpItem(id)) owned.Add(id);
        // Without an owned piece there is nothing to draw from, so this kind stays as it is.
        if (owned.IsEmpty()) continue;
        const int32_t item = owned[Random::Range(0, owned.Count())];
        SetMyMewkinClothes(tab, item);
        // The list holds only the open tab, so picks for the other tabs have no row to highlight.
        if (tab == m_Tab) Select(item);
    }
}

Task<> DressUpPopupController::Buy(int32_t itemId) {
    const Shared<MyMewkinClothesData> table = GetTables().MyMewkinClothesMasterData;
    const Shared<Clothes> clothes = table ? table->GetMyMewkinClothesInfoFromClothesDict(itemId) : nullptr;
    if (!clothes || Save().mItem->HasDressUpItem(itemId)) co_return;
    bool isLeaving = false;
    {
        // Stays raised across the waits for the dialogs. The inner block ends its life before the
        // wardrobe is closed or the list rebuilt.
        const RaisedFlag buying(m_IsBuying);
        SetMyMewkinClothes(m_Tab, itemId);
        ShowMaterialNum(itemId);
        if (ClothesShop::CanPay(*clothes)) {
            const bool isWanted = co_await DressUpBuyPopup::Show(clothes, NormalHeader->GetTransform());
            // The argument is evaluated first, so the purchase is done before SetMyMewkinClothes
            // asks whether the piece is owned. The same call that only previewed it above now
            // saves it, and the cat reacts if Buy returned true.
            if (isWanted) SetMyMewkinClothes(m_Tab, itemId, ClothesShop::Buy(*clothes));
        } else {
            isLeaving = co_await TellWhatIsShort(clothes);
        }
    }
    if (isLeaving) OnClickedCloseButton();
    InitMenuScroll(true); // the player may be able to afford more now
}

// Clothes is taken by value, so the coroutine keeps its own reference while dialogs are open.
// Being short of jewels never leads to a stage.
Task<bool> DressUpPopupController::TellWhatIsShort(Shared<Clothes> clothes) {
    using Define::ActionLog::CHARGE_LIST_TYPE;
    if (clothes->IsCostJewel()) {
        co_await SellingPopup::Refuse(CHARGE_LIST_TYPE::Other);
        co_return false;
    }
    const auto currency = static_cast<Define::Item::Id>(clothes->currencytype);
    // Kept in a member, so the answer outlasts this task. An ended event has to take it back
    // below.
    m_WantsToPlay =
        co_await ItemShortPopup::Show(currency == Define::Item::Id::Acorn       ? "AcornShortPopup"
                                      : currency == Define::Item::Id::VipTicket ? "MaterialsTicketShortPopup"
                                                                                : "MaterialsShortPopup");
    if (!m_WantsToPlay) co_return false;
    const bool isOfEvent = clothes->getshoptype == static_cast<int32_t>(MyMewkinClothesData::EnumGetShopType::EVENT);
    if (isOfEvent && !IslandHooks::IsGivenByEvent(clothes->currencytype)) {
        m_WantsToPlay = false; // the event that gives the material has ended
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("COMMON_ITEM_USELIMIT_EXPIRE_TITLE"),
                                  LocalizeManager::GetWording("COMMON_OUTOFTERM"));
        co_return false;
    }
    IslandHooks::SearchMaterial(clothes->currencytype);
    co_return true;
}
