/*
 * Runs the dialog that shows a stock, its refill time and an offer when the stock is empty.
 * Derived classes supply the texts, the numbers and the product through virtual methods, and
 * ShowState turns them into labels and buttons on each update. Show returns true if the player
 * chose to play or bought something.
 */
#include "popups/items/RefillPopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/StringUtils.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(RefillPopup, BASE(SellingPopup), FIELD(Title), FIELD(Num), FIELD(Time), FIELD(GainNum), FIELD(Picture),
          FIELD(Buy), FIELD(Quest), OPERATION(OnClick_Buy), OPERATION(OnClick_Quest));

Task<bool> RefillPopup::Show(Text address) {
    const auto fill = [](const Ref<RefillPopup>& popup) { popup->InitPopup(); };
    const Ref<RefillPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<RefillPopup>(address, PopupManager::CloseType::Hide, fill);
    co_return closed && closed->m_WantsToPlay;
}

const RefillPopup::Kind& RefillPopup::GetKind() const {
    static constexpr Kind Nothing{};
    return Nothing;
}

Shared<RefillPopup::Product> RefillPopup::FindProduct() const { return ShopManager::Find(GetKind().Product); }

void RefillPopup::InitPopup() {
    m_WantsToPlay = false;
    // Looks at the count alone, so a product may be on offer during endless play as well;
    // ShowState keeps the Buy button hidden until that is over.
    Offer(GetState().Count < 1 ? FindProduct() : nullptr);
    ShowState();
}

void RefillPopup::OnUpdate() {
    // The figures stand still during a sale, and ShowGain refreshes them itself afterwards.
    if (!IsSelling()) ShowState();
}

void RefillPopup::ShowState() {
    const State state = GetState();
    // Endless time outweighs the count: with a count of 0 and 60 seconds left, the dialog shows
    // "∞" and the Quest button.
    const bool isEndless = state.EndlessSeconds > 0, isEmpty = state.Count < 1 && !isEndless;
    // The stock can run out while the dialog is open, for instance when the endless time ends, so
    // the product is looked up then.
    if (isEmpty && !Offered()) Offer(FindProduct());
    Title->SetText(LocalizeManager::GetWording(isEmpty ? GetKind().EmptyTitle : GetKind().Title));
    Num->SetText(isEndless ? Text("∞") : CountText(state.Count));
    Buy->SetActive(isEmpty && Offered());
    if (const auto gain = Offered() ? Offered()->GetFirstItem() : nullptr) GainNum->SetText(Format("+{0}", gain->num));
    Quest->SetActive(!isEmpty);
    const auto left = [](std::string_view key, int64_t seconds) {
        return StringUtils::SafeFormat(LocalizeManager::GetWording(key), DateTimeUtil::RemainTimeMsg(seconds).Message);
    };
    Time->SetText(isEndless      ? left("LOSEHEART_ENDLESS", state.EndlessSeconds)
                  : state.IsFull ? LocalizeManager::GetWording("COMMON_HEADER_FULL_HEART")
                                 : left(GetKind().Next, state.NextSeconds));
}

void RefillPopup::OnClick_Quest() {
    if (IsSelling()) return;
    m_WantsToPlay = true;
    Close();
}

Task<> RefillPopup::Purchase() {
    const int64_t stage = Data::UserData::Instance()->mActionLogSaves->GetLastStageID_Int();
    if (!co_await Sell(GetKind().Use, stage, GetKind().Store, [this] { Grant(); })) {
        // The player may have got some in the jewel store.
        const State state = GetState();
        // m_WantsToPlay stays false on this path, so Show returns false although the stock is no
        // longer empty.
        if (GetKind().ClosesRefilled && (state.Count > 0 || state.EndlessSeconds > 0)) Close();
        co_return;
    }
    m_WantsToPlay = true;
    co_await ShowGain();
    Close();
}

Task<> RefillPopup::ShowGain() {
    const Hold untilShown(this);
    ShowState();
    TweenScale(Picture, 1.25f, 0.2f).SetLoops(2, Loops::YoYo);
    co_await Thank();
}
