/*
 * Offers a random present for an advert and, unlike AdMovieChancePopup, grants it itself. Show
 * opens the dialog for a sale and InitPopup displays today's count. OnClick_Apply starts Watch,
 * which requests and plays the advert, saves the present and closes the dialog. Show then returns
 * whether the advert was watched.
 */
#include "popups/shop/AdWatchPresentPopup.h"

#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/StringUtils.h"
#include "core/define/Ad.h"
#include "core/define/Item.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "engine/values/Random.h"
#include "popups/items/GetItemPopup.h"
#include "popups/shop/AdvertSilence.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/shop/Ad.h"
#include "shop/adverts/VideoAdsManager.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(AdWatchPresentPopup, BASE(PopupBase), FIELD(Description), FIELD(Count), OPERATION(OnClick_Apply));

namespace {

using Define::Ad::UseType;
using Define::Item::Id;

// Each present is listed once; listing one twice would raise its chance.
constexpr Id Presents[] = {Id::Life,
                           Id::FreeLimitedBoosterMissile,
                           Id::FreeLimitedBoosterBomb,
                           Id::FreeLimitedBoosterRainbow,
                           Id::FreeLimitedBoosterPointCrush,
                           Id::FreeLimitedBoosterCrossCrush,
                           Id::FreeLimitedBoosterSwapCrush};

} // namespace

Task<bool> AdWatchPresentPopup::Show(Shared<SaleItem> sale) {
    // The lambda shares ownership of the sale and dereferences it, so the sale must not be null.
    const auto fill = [=](const Ref<AdWatchPresentPopup>& popup) { popup->InitPopup(*sale); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<AdWatchPresentPopup>(PopupManager::CloseType::Back, fill);
    co_return closed && closed->m_IsWatched;
}

void AdWatchPresentPopup::InitPopup(const SaleItem& sale) {
    m_IsBusy = m_IsWatched = false;
    const auto& conditions = sale.mSaleSetting->conditions;
    // The first parameter of the first condition is the limit. After 2 views with a limit of 5,
    // the text is "2 / 5"; without a condition the limit is shown as 0.
    const bool isLimited = !conditions.IsEmpty() && !conditions[0]->param.IsEmpty();
    const int32_t most = isLimited ? conditions[0]->param[0] : 0;
    Description->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording("AD_WATCH_PRESENT_DESC"), most));
    Count->SetText(Format("{0} / {1}", Data::UserData::Instance()->mAd->GetViewCountDay_Present(), most));
}

void AdWatchPresentPopup::Close() {
    if (!m_IsBusy) PopupBase::Close();
}

void AdWatchPresentPopup::OnClick_Apply() {
    if (!m_IsBusy) StartTask(this, Watch());
}

Task<> AdWatchPresentPopup::Watch() {
    // Blocks both the button and Close until the task ends.
    const RaisedFlag busy(m_IsBusy);
    const Ref<VideoAdsManager> adverts = VideoAdsManager::Instance();
    const bool isThere = co_await adverts->Request(UseType::Present);
    if (isThere) {
        // Covers the playback only and ends before a dialog opens.
        const AdvertSilence silence;
        m_IsWatched = co_await adverts->Play(UseType::Present);
    }
    if (m_IsWatched) {
        const Shared<Data::UserData> save = Data::UserData::Instance();
        const auto present = Presents[Random::Range(0, static_cast<int32_t>(std::size(Presents)))];
        save->mItem->AddItem(present, 1, DateTimeUtil::NowSeconds());
        save->mAd->UpdateViewCountDay();
        save->mAd->GotPresent();
        // The present and the view are saved together before the dialog is awaited, so ending the
        // game while it is open loses neither.
        save->SaveAll();
        co_await GetItemPopup::Show({{.ItemId = static_cast<int32_t>(present), .Num = 1}},
                                    LocalizeManager::GetWording("COMMON_ADMOVIE_PRESENT_TITLE"));
    } else {
        // The text tells a failed playback from a request that found no advert.
        co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok,
                                  LocalizeManager::GetWording("AD_FAILED"),
                                  LocalizeManager::GetWording(isThere ? "AD_PLAY_FAILED" : "AD_NO_STOCK"));
    }
    // The class's own Close would do nothing here, as m_IsBusy is still raised. The dialog closes
    // after a failure too.
    PopupBase::Close();
}
