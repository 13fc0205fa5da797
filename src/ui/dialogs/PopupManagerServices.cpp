/*
 * Holds the manager's jobs beyond opening dialogs: asking the player what to do when assets
 * couldn't be loaded, reporting medal counts to the server, and handling the shop background. The
 * first two are coroutines that wait for flags set by callbacks. Medals go through m_Honors, which
 * one running task empties and then refills with those that failed.
 */
#include "app/states/GameStateTransition.h"
#include "core/RaisedFlag.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/ProfileRecords.h"
#include "session/ServiceState.h"
#include "ui/dialogs/NetworkErrorPopup.h"
#include "ui/dialogs/OfflineWarningPopup.h"
#include "ui/dialogs/PopupManager.h"

Task<int32_t> PopupManager::ShowRemoteABDLError(int32_t _input_retrycount) {
    const auto isSettled = std::make_shared<bool>(false), isOver = std::make_shared<bool>(false);
    // Runs when the dialog closes or can't be shown; the latter counts as a retry. If isOver has
    // been set by then, isSettled stays false and the wait at the end doesn't finish.
    const Callback<> settle(Process, [=] { *isSettled = !*isOver; });
    if (GetService().OfflineMode) {
        const auto fill = [=](const Ref<OfflineWarningPopup>& popup) {
            popup->InitPopup({}, {Process, [isOver] { *isOver = true; }}, OfflineWarningPopup::MODE::AB_FAILED);
            popup->OnClose.Append(Process, [settle] { settle(); });
        };
        Instance()->ShowOverAll<OfflineWarningPopup>("OfflineWarningPopup", CloseType::Back, {Process, fill}, settle);
    } else {
        constexpr int32_t MostTries = 5;
        const auto restart = [isOver] {
            *isOver = true;
            GameStateTransition::Restart();
        };
        const auto fill = [=](const Ref<NetworkErrorPopup>& popup) {
            popup->InitPopup(
                _input_retrycount, {}, [] {}, restart);
            popup->OnClose.Append(Process, [settle] { settle(); });
        };
        // Counts 0 to 4 give the normal dialog, and from 5 on it is the reboot one.
        const Text address = _input_retrycount < MostTries ? "NetworkErrorPopup" : "NetworkErrorRebootPopup";
        Instance()->ShowOverAll<NetworkErrorPopup>(address, CloseType::Back, {Process, fill}, settle);
    }
    co_await Until([&] { return *isSettled; });
    co_return _input_retrycount + 1;
}

void PopupManager::SendHonorRewards(const List<int32_t>& honorRewards) {
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Saved before anything is sent, so the pending state outlasts the session. SendHonors clears
    // it only when nothing has failed.
    if (!data->mPlayer->HonorRewardApiRequestFlg) {
        data->mPlayer->HonorRewardApiRequestFlg = true;
        data->SavePlayerData();
    }
    for (const int32_t id : honorRewards)
        if (!m_Honors.Contains(id)) m_Honors.Add(id);
    // A running task needs no second start: it loops until m_Honors is empty and so also takes
    // what was just added.
    if (!m_IsSendingHonors) StartTask(this, SendHonors());
}

// Sends the medals one by one, since the server accepts only one such request at a time. Those that fail are sent with
// the next ones.
Task<> PopupManager::SendHonors() {
    using tavro_App_API::PutHonorRewardRequest;
    enum class Answer { Waiting, Good, Failed };
    const RaisedFlag sending(m_IsSendingHonors);
    List<int32_t> failed;
    while (!m_Honors.IsEmpty()) {
        const int32_t id = m_Honors[0];
        m_Honors.RemoveAt(0);
        failed.Remove(id); // it has been requested again
        const PutHonorRewardRequest request{.Amount = Data::UserData::Instance()->mItem->GetItemNum(id), .HonorID = id};
        // A medal the player doesn't have is dropped and doesn't count as failed.
        if (request.Amount <= 0) continue;
        Answer answer = Answer::Waiting;
        const bool isSent = tavro_App_API::ApiRequest::PutHonorReward(
            request, {this, [&] { answer = Answer::Good; }}, {this, [&] { answer = Answer::Failed; }}, {.Mute = true});
        // If the request wasn't sent, no callback is awaited; the answer is still Waiting, and the
        // medal is added to the failed ones.
        co_await Until([&] { return !isSent || answer != Answer::Waiting; });
        if (answer != Answer::Good) failed.Add(id);
    }
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // The list is empty here, so nothing is overwritten. If 5 of [3, 5] failed, [5] remains and
    // the saved flag stays set.
    m_Honors = failed;
    if (!m_Honors.IsEmpty()) co_return;
    data->mPlayer->HonorRewardApiRequestFlg = false;
    data->SavePlayerData();
}

void PopupManager::SetVipShopBG(const Shared<Template>& background) {
    // As a child of the black filter, the background is only visible while the filter is.
    if (!m_VipShopBackground && m_BlackFilter)
        m_VipShopBackground = Instantiate(background->Root(), m_BlackFilter->GetTransform());
}

void PopupManager::ShowVipShopBG(bool _isShow) {
    if (m_VipShopBackground) m_VipShopBackground->SetActive(_isShow);
}

void PopupManager::DeleteVipShopBG() {
    if (m_VipShopBackground) Destroy(m_VipShopBackground);
}

bool PopupManager::IsNoChangeStateReturnFromInterstitial() const {
    return static_cast<bool>(m_Open.Find([](const Ref<PopupBase>& popup) {
        // Make names each object after its template's root, and that name is tested here. Hidden
        // dialogs in m_Open count too.
        return popup && popup->GetSceneObject()->Name().Contains("EatingContest");
    }));
}
