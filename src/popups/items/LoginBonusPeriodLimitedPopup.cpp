/*
 * Shows a dated log-in bonus as a scrolling row of days and plays the receipt of today's gift.
 * Show loads the background before it opens the dialog, and the fill callback then runs InitPopup,
 * which builds the row, notes the index of today and sets the texts. OnClick_Receive, which is
 * also the back key's action, starts CheckAnimation, and that routine closes the dialog at its
 * end. The two halves share m_CurrentDayIndex, which is an index into the sorted row and not a day
 * number.
 */
#include "popups/items/LoginBonusPeriodLimitedPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/StringUtils.h"
#include "core/define/Item.h"
#include "design/items/ItemHelper.h"
#include "engine/async/Reply.h"
#include "engine/async/Wait.h"
#include "engine/draw/Sprite.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/PeriodLimitedLoginBonusHorizontalViewController.h"

COMPONENT(LoginBonusPeriodLimitedPopup, BASE(PopupBase), FIELD(Days), FIELD(BackGroundImage), FIELD(TitleText),
          FIELD(DaysLeftText), FIELD(BlockDate), FIELD(Receive), FIELD(MessageInfinityItem),
          OPERATION(OnClick_Receive));

namespace {

using tavro_App_API::LoginBonusPeriodLimitedMaster;

// Loads the season's background, or returns null to keep the template's one.
Task<Shared<Sprite>> LoadBackground(Text id) {
    const Reply<Shared<Sprite>> loaded;
    // The last two callbacks answer with an empty sprite, so a failed load ends the wait below
    // with null and the dialog still opens.
    ResManager::Instance()->AddressableLoadAsset<Sprite>(
        Format("loginbonus_bg_{0}", id), loaded, ResManager::CachePriority::Scene,
        loaded.Tells<Types::WebRequestException>({}), loaded.Tells<>({}));
    co_return co_await loaded.Get();
}

} // namespace

Task<> LoginBonusPeriodLimitedPopup::Show(LoginBonusPeriodLimitedMaster periodLimited) {
    const Shared<Sprite> background = co_await LoadBackground(periodLimited.PopUpID);
    const auto fill = [=](const Ref<LoginBonusPeriodLimitedPopup>& popup) {
        popup->InitPopup(periodLimited, background);
    };
    co_await PopupManager::Instance()->ShowAndWait<LoginBonusPeriodLimitedPopup>(PopupManager::CloseType::Close, fill);
}

void LoginBonusPeriodLimitedPopup::InitPopup(const LoginBonusPeriodLimitedMaster& bonus,
                                             const Shared<Sprite>& background) {
    // Taken before the first SetSprite, because afterwards the image may hold a season's picture.
    // A dialog that is filled again without a background can then go back to the template's.
    if (!m_UsualBackground) m_UsualBackground = BackGroundImage->GetSprite();
    BackGroundImage->SetSprite(background ? background : m_UsualBackground);
    m_IsReceiving = false;
    Receive->SetActive(true);
    m_InvalidAt = bonus.InvalidAt;
    SetBackKeyEvent({this, &LoginBonusPeriodLimitedPopup::OnClick_Receive});
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_025);
    TitleText->SetText(LocalizeManager::GetWording(bonus.Title));

    auto records = List(bonus.PeriodLimitedRecords);
    // CheckAnimation takes the entry before today's for yesterday, so the row must be in the order
    // of the days.
    records.Sort([](const auto& a, const auto& b) { return a.Day < b.Day; });
    Days->ClearData();
    m_CurrentDayIndex = -1;
    const char* inBox = nullptr; // the message that today's gift is waiting in the present box
    for (int32_t i = 0; i < records.Count(); ++i) {
        const auto& [day, items, id] = records[i];
        // Only the first record of today's day counts. With records for days 1, 3 and 5 and a
        // TotalLoginDay of 3 the index is 1; with a TotalLoginDay of 4 it stays -1, and receiving
        // just closes the dialog.
        if (day == bonus.TotalLoginDay && m_CurrentDayIndex < 0) {
            m_CurrentDayIndex = i;
            const auto isBag = [](const auto& item) { return item.ItemID == int32_t(Define::Item::Id::MaterialBag); };
            const auto isForATime = [](const auto& item) { return ItemHelper::IsInfinityItem(item.ItemID); };
            // If today brings both kinds of item, the message for the timed one wins.
            inBox = items.Find(isForATime) ? "COMMON_MUGEN_PRESENTBOX"
                    : items.Find(isBag)    ? "COMMON_MATERIAL_PRESENTBOX"
                                           : nullptr;
        }
        // With a TotalLoginDay of 3, days 1 and 2 are checked, day 3 is today and still unchecked,
        // and day 4 is neither. CheckAnimation checks today once its animation has played.
        Days->AddData(New<LoginBonusDayData>(day, items, day < bonus.TotalLoginDay, day == bonus.TotalLoginDay));
    }
    MessageInfinityItem->SetText(inBox ? LocalizeManager::GetWording(inBox) : "");
    Days->UpdateView();
    Days->SetScrollPosition(m_CurrentDayIndex);
    // Fills in the deadline at once, without waiting for the next update.
    OnUpdate();
}

void LoginBonusPeriodLimitedPopup::OnUpdate() {
    const auto left = DateTimeUtil::RemainTimeMsg(m_InvalidAt - DateTimeUtil::NowSeconds());
    // There is no deadline to show when the end counts as ten years away or when no text is left
    // for it.
    BlockDate->SetActive(!left.IsTenYears && !left.Message.IsEmpty());
    DaysLeftText->SetText(
        StringUtils::SafeFormat(LocalizeManager::GetWording("LOGINBONUSROOKIE_DEADLINE2"), left.Message));
}

void LoginBonusPeriodLimitedPopup::OnClick_Receive() {
    if (!m_IsReceiving) StartRoutine(OrClose(CheckAnimation()));
}

Routine LoginBonusPeriodLimitedPopup::CheckAnimation() {
    // OnClick_Receive tests this flag, so another tap or the back key cannot start a second run
    // during the animation.
    const RaisedFlag receiving(m_IsReceiving);
    if (m_CurrentDayIndex >= 0) {
        Receive->SetActive(false); // the dialog closes by itself
        const LoginBonusDayData& today = *Days->GetItemListData()[m_CurrentDayIndex];
        if (!today.Items.IsEmpty())
            SoundManager::Instance()->PlaySeItemGet(static_cast<Define::Item::Id>(today.Items.First().ItemID));
        co_await Days->LerpScroll(m_CurrentDayIndex - 1); // starts with yesterday
        co_await Frame();
        // The row may have no cell for today. The stamp and the pause are then skipped, and the
        // dialog closes straight away.
        if (const Ref<SceneObject> cell = Days->FindCell(m_CurrentDayIndex)) {
            co_await cell->GetComponent<LoginBonusDay>()->Receive();
            Days->GetItemListData()[m_CurrentDayIndex]->IsCheck = true; // for when the player scrolls the row
            co_await Seconds(1);
        }
    }
    Close();
}
