/*
 * Finds a companion's offer by its id in a table that pairs a condition with a coroutine. HasOffer
 * evaluates the condition; ShowOffer starts the coroutine as a task of the home and returns at
 * once. The task holds a HomePause while the offer is open, logs a failure and then reports
 * through the callback. ShowOffer doesn't evaluate the condition again, so HasOffer has to be
 * asked first.
 */
#include "home/shop/HomeOffers.h"

#include "analytics/ItemLogs.h"
#include "analytics/ShopLogs.h"
#include "assets/AssetHooks.h"
#include "assets/LocalizeManager.h"
#include "core/define/Ad.h"
#include "core/define/Item.h"
#include "core/define/Mewkin.h"
#include "core/define/Schedule.h"
#include "design/DesignTables.h"
#include "design/events/EventPopularityVoteData.h"
#include "design/player/QuestionnaireDatas.h"
#include "engine/async/Reply.h"
#include "engine/files/Log.h"
#include "engine/values/Random.h"
#include "events/GameEvent.h"
#include "events/MissionManager.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "home/HomePause.h"
#include "popups/items/GetItemPopup.h"
#include "popups/player/QuestionnairePopup.h"
#include "puzzle/results/Gains.h"
#include "save/UserData.h"
#include "save/events/PopularityVoteEventSave.h"
#include "save/island/Island.h"
#include "save/player/Player.h"
#include "save/shop/Ad.h"
#include "session/ServiceState.h"
#include "shop/ShopManager.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/UiHooks.h"

#include <algorithm>

namespace {

using namespace Define::Mewkin;
using Spot = Gains::GET_SPOT;

Data::UserData& Save() { return *Data::UserData::Instance(); }

// Returns whether the player may get offers. New players have enough to see without them.
bool IsReady() {
    return !GetService().OfflineMode && AssetHooks::IsRemoteDataLoaded() &&
           Save().mIsland->IsPassedProgressKey("S0000_18");
}

Task<> GiveJewels(int32_t num, const char* title) {
    co_await GetItemPopup::ShowAndCount({{.ItemId = static_cast<int32_t>(Define::Item::Id::FreeJewel), .Num = num}},
                                        LocalizeManager::GetWording(title), PopupManager::CloseType::Close);
}

// --- An advert

bool HasAdvert() { return IsReady() && UiHooks::IsOfferOnSale(Define::Ad::ADMEWKIN_SHOPID); }

Task<> ShowAdvert() {
    constexpr int32_t ForJewels = 3; // the kind of this advert for the analytics
    // Read once before the advert starts, so that the gain, the log and the popup all use the same
    // amount.
    const int32_t jewels = ShopManager::Find(Define::Ad::ADMEWKIN_SHOPID)->GetJewels().Free;
    const Reply<bool> watched;
    UiHooks::OfferAdvert(Define::Ad::UseType::Jewel, watched);
    // Without a positive reply nothing is given, logged or saved.
    if (!co_await watched.Get()) co_return;
    Gains::Give(static_cast<int32_t>(Define::Item::Id::FreeJewel), jewels, Spot::AdMovie, ForJewels, false);
    ActionLog::SendGetItemInfos();
    {
        // The block covers just the two saves and ends before the popup below, which waits for the
        // player.
        const Data::UserData::Together together;
        Save().SaveItemData();
        Save().SaveViewedAdCount();
    }
    ActionLog::SendAdvertWatch(
        ForJewels, true, Save().mAd->GetViewCountDay_Type(static_cast<int32_t>(Define::Ad::UseType::Jewel)), jewels);
    co_await GiveJewels(jewels, "COMMON_ADMOVIE_PRESENT_TITLE");
}

// --- Questions

bool HasQuestions() {
    using Feature = FunctionReleaseManager::eFunction;
    // Asked first, so that on such a server the features below are not touched.
    if (Save().mPlayer->IsReviewServer()) return false;
    const Ref<FunctionReleaseManager> features = FunctionReleaseManager::Instance();
    features->Init();
    // The release by progress must be tried before IsReleaseFunction is asked below, or progress
    // made since the last try would not count yet.
    features->ReleaseFunctionPuzzleProgress(Feature::SurveyMewkin, true);
    // The draw comes last and is made anew at each call, so two calls in a row can differ. With a
    // probability of 30, a draw of 12.5 lets the questions appear and a draw of 70 doesn't.
    return IsReady() && QuestionnairePopup::NeedToShow() && features->IsReleaseFunction(Feature::SurveyMewkin) &&
           Random::Range(0.0f, 100.0f) <=
               static_cast<float>(GetTables().QuestionnaireMasterData->appearance_probability);
}

Task<> ShowQuestions() {
    const Reply<int32_t> answered;
    QuestionnairePopup::Show(answered);
    const int32_t jewels = co_await answered.Get();
    // A reply of 0 or less means that there is nothing to present.
    if (jewels < 1) co_return;
    ActionLog::SendGetItemInfos();
    co_await GiveJewels(jewels, "COMMON_QUESTIONNAIRE_PRESENT_TITLE");
}

// --- A vote

bool HasVote() {
    // If there is no manager, both this and the votes are null, and the condition below stops
    // before it uses either.
    const Ref<ScheduleManager> schedules = ScheduleManager::IsExist() ? ScheduleManager::Instance() : nullptr;
    const auto votes = schedules ? schedules->mCurrentSave_PopularityVote() : nullptr;
    return votes && votes->IsPlayEnable() && schedules->mCurrentSchedule_PopularityVoteData &&
           schedules->mCurrentSchedule_PopularityVoteData->GetDailyMissionReward() > 0 &&
           MissionManager::Instance()->IsEnableDaily();
}

Task<> ShowVote() {
    const GameEvent* vote = GameEvent::Find(Define::Schedule::EVENTTYPE::POPULARITY_VOTE);
    // A missing event ends the offer silently. The state changes while the caller still holds its
    // HomePause.
    if (vote && co_await vote->Show() == GameEvent::Left::Plays)
        HomeGame::Instance()->ChangeState(HomeGame::STATE::ToDo); // where the player gets votes
}

// A new offer only needs a row here. Ids must differ, since the first match wins, and both
// functions must be set, since they are called without a check.
constexpr struct Offer {
    int32_t Mewkin;
    bool (*IsThere)();
    Task<> (*Show)();
    bool IsOnce; // the companion leaves afterwards
} Offers[] = {{ADMOV_ID, HasAdvert, ShowAdvert, true},
              {SURVEY_ID, HasQuestions, ShowQuestions, true},
              {VOTE_ID, HasVote, ShowVote, false}};

const Offer* Find(int32_t mewkinId) {
    const Offer* found = std::ranges::find(Offers, mewkinId, &Offer::Mewkin);
    return found == std::end(Offers) ? nullptr : found;
}

// The callback is taken by value because this task outlives the call of ShowOffer that started it.
// The offer can stay a pointer, since it points into the constant table.
Task<> Show(const Offer* offer, Callback<bool> closed) {
    {
        // The block ends the pause before the callback runs.
        const HomePause pause(*HomeGame::Instance());
        try {
            co_await offer->Show();
        } catch (const std::exception& error) {
            // The error goes no further, so the callback is still called. An advert that fails
            // therefore also reports true, and its companion leaves.
            Log::Error(Text("An offer: ") + error.what());
        }
    }
    closed(offer->IsOnce);
}

} // namespace

bool HomeOffers::HasOffer(int32_t mewkinId) {
    const Offer* offer = Find(mewkinId);
    return offer && offer->IsThere();
}

bool HomeOffers::ShowOffer(int32_t mewkinId, const Callback<bool>& closed) {
    const Offer* offer = Find(mewkinId);
    if (!offer || !HomeGame::IsExist() || HomeGame::Instance()->IsBusy()) return false;
    if (GetService().OfflineMode) {
        // The warning runs as a task of its own. The callback is not called in this case.
        StartProcessTask(OfflineWarningPopup::Show(OfflineWarningPopup::MODE::NORMAL));
        return false;
    }
    // From here on true only means that the offer was started; how it ended isn't reported.
    StartTask(HomeGame::Instance(), Show(offer, closed));
    return true;
}
