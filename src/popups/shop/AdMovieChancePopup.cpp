/*
 * Runs the offer of an advert from the question to the saved result. Show opens the dialog and
 * InitPopup fills it from the row in Kinds that belongs to the use. OK starts Watch, which awaits
 * Prepare and then Play, while Close records a refusal. Both ways end in Leave, which stores the
 * result that Show reads after the dialog has closed. m_IsBusy locks both buttons while Watch
 * runs.
 */
#include "popups/shop/AdMovieChancePopup.h"

#include "analytics/ActionLogManager.h"
#include "analytics/ShopLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/RaisedFlag.h"
#include "core/StringUtils.h"
#include "core/define/Item.h"
#include "core/device/ZUNBridge.h"
#include "design/DesignTables.h"
#include "design/events/InterstitialManifest.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"
#include "popups/shop/AdMovieRequestErrorPopup.h"
#include "popups/shop/AdvertSilence.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/shop/Ad.h"
#include "server/ConnectingPanel.h"
#include "session/StageContext.h"
#include "shop/ShopManager.h"
#include "shop/adverts/VideoAdsManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(AdMovieChancePopup, BASE(PopupBase), FIELD(Title), FIELD(Message), FIELD(Caution), FIELD(TitleBoard),
          FIELD(Screen), FIELD(Picture), FIELD(Rewards));

namespace {

using Define::Ad::UseType;
using Define::Item::Id;

// Everything that differs between the uses. A use without a row gets no gifts, texts or counter,
// and is logged as type -1. InitPopup builds texts from Name for every row but ForceUnpaid, so the
// other rows need one.
struct Kind {
    UseType Use;
    const char* Name; // part of its localization keys; null for none
    int32_t Product;  // the product that contains the gift
    // Counts a finished view; null if the use has no counter.
    void (Data::User::Ad::*Count)();
    int32_t LogType;
} constexpr Kinds[] = {
    {UseType::Present, "PRESENT", Define::Ad::PRESENT_SHOPID, &Data::User::Ad::GotPresent, 5},
    {UseType::BoosterBeforePlay, "BOOSTER", Define::Ad::BOOSTER_SHOPID, &Data::User::Ad::GotBeforePlay, 1},
    {UseType::FreeHeart, "HEART", Define::Ad::FREEHEART_SHOPID, &Data::User::Ad::GotFreeHeart, 2},
    {UseType::Jewel, "JEWEL", Define::Ad::ADMEWKIN_SHOPID, &Data::User::Ad::GotJewel, 3},
    {UseType::ForceUnpaid, nullptr, 0, nullptr, 6},
};
// One of these is the gift before a stage.
constexpr Id OneOfThese[] = {Id::FreeBoosterMissilexBomb, Id::FreeBoosterRainbow};

// Collects the gifts for display only; nothing is granted here. The boosters get the number 0,
// which InitPopup shows as an icon without an amount, because the player receives just one of
// them.
List<ShopItemDatas::Item> GiftsOf(const Kind& kind) {
    auto gifts = List<ShopItemDatas::Item>::Empty();
    if (kind.Use == UseType::BoosterBeforePlay)
        for (const Id id : OneOfThese) gifts.Add({static_cast<int32_t>(id), 0});
    if (const auto product = ShopManager::Find(kind.Product))
        for (const auto& item : product->items) gifts.Add(*item);
    return gifts;
}

// Returns null for a use without a row, so callers have to check.
const Kind* Find(UseType use) {
    const Kind* kind = std::ranges::find(Kinds, use, &Kind::Use);
    return kind == std::end(Kinds) ? nullptr : kind;
}

int32_t LogTypeOf(UseType use) { return Find(use) ? Find(use)->LogType : -1; }

Data::UserData& Save() { return *Data::UserData::Instance(); }

Text Wording(const Text& key) { return LocalizeManager::GetWording(key); }

Task<> Tell(const char* body) {
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::CloseOnly, Wording("AD_FAILED"),
                              Wording(body));
}

int32_t CountToday(UseType use) { return Save().mAd->GetViewCountDay_Type(static_cast<int32_t>(use)); }

// Returns what happens to the current dialog: an event's dialog stays visible below, and others are hidden and come
// back.
PopupManager::CloseType PlaceOfPresent() {
    const PopupManager& popups = *PopupManager::Instance();
    if (popups.IsNoChangeStateReturnFromInterstitial()) return PopupManager::CloseType::Close;
    if (GetStageContext().PushStagePlayLocation == 1) return PopupManager::CloseType::Back;
    // With no dialog open there is nothing to hide and bring back.
    return popups.GetActivePopupCount() > 0 ? PopupManager::CloseType::Hide : PopupManager::CloseType::Close;
}

} // namespace

Task<bool> AdMovieChancePopup::Show(UseType use) {
    const auto fill = [=](const Ref<AdMovieChancePopup>& popup) { popup->InitPopup(use); };
    // Presents have their own layout, driven by the same class.
    const Text address = use == UseType::Present ? "AdMoviePresentPopup" : "AdMovieChancePopup";
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<AdMovieChancePopup>(address, PlaceOfPresent(), fill);
    // If no popup comes back, the advert counts as not watched.
    co_return closed && closed->m_IsWatched;
}

void AdMovieChancePopup::InitPopup(UseType use) {
    m_Use = use;
    // Both have to start as false: a raised m_IsBusy would block the buttons, and m_IsWatched is
    // the result of Show.
    m_IsBusy = m_IsWatched = false;
    const bool isForced = use == UseType::ForceUnpaid;
    TitleBoard->SetActive(!isForced);
    Picture->SetActive(isForced);
    const Kind* kind = Find(use);
    const auto gifts = kind ? GiftsOf(*kind) : List<ShopItemDatas::Item>::Empty();
    // Slots without a gift are hidden. Gifts beyond the number of slots are not displayed.
    for (int32_t i = 0; i < Rewards.Count(); ++i) {
        Rewards[i]->GetSceneObject()->SetActive(i < gifts.Count());
        if (i >= gifts.Count()) continue;
        const ShopItemDatas::Item& gift = gifts[i];
        gift.num > 0 ? Rewards[i]->Show(gift.itemid, gift.num) : Rewards[i]->Show(gift.itemid, Text(""));
    }
    if (isForced) {
        const auto rules = GetTables().mInterstitialManifest;
        Caution->SetText("");
        Message->SetText(StringUtils::SafeFormat(Wording("AD_CHANCE_FORCEBOOSTER_DESC"),
                                                 rules ? rules->HoursOfPeriodExcludeAfterAdsViewed : 0));
    } else if (kind) {
        // For "PRESENT" the keys are AD_CHANCE_PRESENT, AD_CHANCE_PRESENT_DESC and
        // AD_CHANCE_PRESENT_CAUTION, so a new row needs all three texts.
        const Text key = Text("AD_CHANCE_") + kind->Name;
        Title->SetText(Wording(key));
        Message->SetText(Wording(key + "_DESC"));
        Caution->SetText(Wording(key + "_CAUTION"));
    }
}

// Calls the base class directly, since Close would return at once while Watch is running, and
// would otherwise log a refusal.
void AdMovieChancePopup::Leave(bool isWatched) {
    m_IsWatched = isWatched;
    PopupBase::Close();
}

void AdMovieChancePopup::Close() {
    // Leaving is ignored while an advert is being prepared or played, or its result is being
    // saved.
    if (m_IsBusy) return;
    Save().mActRecord->AddAdvertisementOfferLog(static_cast<int32_t>(m_Use), false);
    Save().SaveActRecord();
    ActionLogManager::Instance()->UpdateAdMediaID();
    ActionLog::SendAdvertOffer(LogTypeOf(m_Use), false);
    ActionLog::SendAdvertRefused(LogTypeOf(m_Use), CountToday(m_Use));
    Leave(false);
}

void AdMovieChancePopup::OK() {
    // A second tap must not start another Watch beside the first.
    if (!m_IsBusy) StartTask(this, Watch());
}

Task<> AdMovieChancePopup::Watch() {
    // Keeps m_IsBusy raised until this task ends, whichever way it returns.
    const RaisedFlag busy(m_IsBusy);
    // Without a connection the dialog stays open, and the player can tap again once the message is
    // closed.
    if (!ZUNBridge::IsInternetReachable()) co_return co_await NetworkErrorPopup::Tell();
    ActionLogManager::Instance()->UpdateAdMediaID();
    // Play runs only if Prepare has succeeded.
    const bool isWatched = co_await Prepare() && co_await Play();
    Leave(isWatched || m_Use == UseType::ForceUnpaid);
}

// Each round checks the consent, starts the advert network if necessary and requests an advert. If
// none comes, the player chooses whether there is another round; None ends the loop with false.
Task<bool> AdMovieChancePopup::Prepare() {
    using Choice = AdMovieRequestErrorPopup::SelectItem;
    constexpr double LongestStart = 15; // seconds
    const Ref<VideoAdsManager> adverts = VideoAdsManager::Instance();
    for (Choice choice = Choice::Retry; choice != Choice::None;) {
        // The argument is true only after the player has asked to review the consent. The first
        // round begins with Retry and so passes false.
        const auto agreement = co_await VideoAdsManager::CheckGDPRAgreement(choice == Choice::ShowAgreement);
        if (agreement.WasShown)
            ActionLog::Send_admob_dialog({.media_id = ActionLogManager::Instance()->mediaid, .type = LogTypeOf(m_Use)});
        // Without a clear answer about consent no advert is requested, and there is no further
        // round.
        if (!agreement.IsKnown || agreement.HasFailed) {
            co_await Tell("AD_GDPRPOP_ERROR_BODY");
            co_return false;
        }
        {
            // The block limits how long the connecting panel is held: it has to be gone before the
            // error popup below asks for a choice.
            const ConnectingPanel::Held waits(true);
            // The settings are loaded, so there is nothing to wait for.
            const bool isPlanned = static_cast<bool>(GetTables().mSettingManifest);
            if (!adverts->IsInitilized()) co_await adverts->InitializeRoutine(isPlanned ? 0 : LongestStart);
            if (co_await adverts->Request(m_Use)) co_return true;
        }
        choice = co_await AdMovieRequestErrorPopup::Show();
    }
    co_return false;
}

Task<bool> AdMovieChancePopup::Play() {
    Data::User::ActRecord& record = *Save().mActRecord;
    // The offer is saved as not watched before the advert starts, so it stays on record even if
    // the game is ended during playback. The returned value is used below to mark this same entry
    // as watched.
    const int32_t offer = record.AddAdvertisementOfferLog(static_cast<int32_t>(m_Use), false);
    Save().SaveActRecord();
    ActionLog::SendAdvertOffer(LogTypeOf(m_Use), true);
    bool isWatched = false;
    {
        // Ends with the block, before the sound effect below is played.
        const AdvertSilence silence;
        isWatched = co_await VideoAdsManager::Instance()->Play(m_Use);
    }
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_009, {.Port = SoundManager::Port::SE3});
    // A failed playback is logged and reported, but neither counted nor marked as viewed.
    if (!isWatched) {
        ActionLog::SendAdvertWatch(LogTypeOf(m_Use), false, CountToday(m_Use));
        co_await Tell("AD_PLAY_FAILED");
        co_return false;
    }
    const Data::UserData::Together together;
    Data::User::Ad& adverts = *Save().mAd;
    adverts.UpdateViewCountDay();
    // ForceUnpaid has a null counter, so its views pass this line uncounted.
    if (const Kind* kind = Find(m_Use); kind && kind->Count) (adverts.*kind->Count)();
    record.SetViewedFlagInAdvertisementOfferLog(offer, true);
    Save().SaveViewedAdCount();
    Save().SaveActRecord();
    // For the other uses, no log of a successful view is sent here.
    if (m_Use == UseType::ForceUnpaid) ActionLog::SendAdvertWatch(LogTypeOf(m_Use), true, CountToday(m_Use));
    co_return true;
}
