/*
 * Fills a ranking dialog with the place, its medal and the gifts, and puts a flight of jewels
 * before the closing. Open arms m_Flies in the fill callback. The first Close uses it up and
 * starts FlyAndClose, which calls Close again for the real closing, while m_IsFlying makes other
 * calls do nothing.
 */
#include "popups/items/GetRewardPopup.h"

#include "core/RaisedFlag.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/puzzle/WinHeader.h"
#include "popups/puzzle/WinRewardItem.h"
#include "social/UserDataManager.h"

COMPONENT(GetRewardPopup, BASE(GetItemPopup), FIELD(TextRank), FIELD(Medal), FIELD(Medals), FIELD(GrunbelRaceDeco));

Task<> GetRewardPopup::Show(List<WinEntry> items, Text message, int32_t rank) {
    auto jewels = List<WinEntry>::Empty();
    for (const WinEntry& item : items)
        if (IsJewel(item)) jewels.Add(item);
    return HoldBack(jewels, Open(items, message, rank, false));
}
Task<> GetRewardPopup::ShowGrunbelRace(List<WinEntry> items, Text message, int32_t rank) {
    return Open(items, message, rank, true);
}

Task<> GetRewardPopup::Open(List<WinEntry> items, Text message, int32_t rank, bool isGrunbelRace) {
    const auto fill = [=](const Ref<GetRewardPopup>& popup) {
        popup->InitPopup(items, message, false);
        popup->TextRank->SetText(ToText(rank));
        const bool isFirst = rank > 0 && rank <= popup->Medals.Count();
        // Rank 1 takes Medals[0]. With four medals, rank 4 takes Medals[3], and so do ranks 5 and
        // 0, which lie outside the list.
        popup->Medal->SetSprite(popup->Medals[isFirst ? rank - 1 : popup->Medals.Count() - 1]);
        popup->GrunbelRaceDeco->SetActive(isGrunbelRace);
        popup->m_Flies = !isGrunbelRace;
    };
    co_await PopupManager::Instance()->ShowAndWait<GetRewardPopup>(PopupManager::CloseType::Back, fill);
}

void GetRewardPopup::Present() {
    for (const Ref<WinRewardItem>& item : m_Items) StartRoutine(item->Appear());
}

void GetRewardPopup::Close(bool muteSe) {
    // The exchange clears m_Flies before the flight starts, so the Close at the end of FlyAndClose
    // can't start a second one.
    if (std::exchange(m_Flies, false) && UserDataManager::Instance()->mGainJewelRemain > 0)
        StartTask(this, OrClose(FlyAndClose(muteSe)));
    else if (!m_IsFlying) GetItemPopup::Close(muteSe);
}

// Lets all jewels fly that the counter holds back, wherever they come from, and then closes the dialog.
Task<> GetRewardPopup::FlyAndClose(bool muteSe) {
    {
        // The flag lives in an inner block because the Close after it would do nothing while
        // m_IsFlying is still set.
        const RaisedFlag flying(m_IsFlying);
        const auto* jewels = m_Items.Find([](const auto& item) { return IsJewel(item->Entry()); });
        Header->Show(true, false);
        co_await Header->FlyJewels(jewels ? (*jewels)->IconTransform() : Items,
                                   UserDataManager::Instance()->mGainJewelRemain);
    }
    Close(muteSe);
}
