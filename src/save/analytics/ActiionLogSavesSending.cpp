#include "core/define/ActionLogKind.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/async/Callback.h"
#include "engine/files/Log.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/MainQueue.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/SessionRecords.h"

// Sends the analytics records to the server.
namespace Data::User {

void ActiionLogSaves::Stack(KIND kind, const Text& json, bool certainty_send) {
    const auto entry = New<ActiionLogSave>();
    entry->kind = kind;
    entry->log = New<StoredLog>();
    entry->flag_name = EnumName(kind);
    entry->flag_body = json;
    if (!certainty_send && mActionLogList.Count() >= MAX_STACK_COUNT) mActionLogList.RemoveAt(0);
    (certainty_send ? mActionLogCertaintySendList : mActionLogList).Add(entry);
}

void ActiionLogSaves::Send() {
    const Shared<Player> player = UserData::Instance()->mPlayer;
    if (!player->OtherFlag.IsOn(Define::OtherFlag::Id::FirstLogined) || player->Uuid.IsEmpty()) return;
    if (mActionLogList.IsEmpty() && mActionLogCertaintySendList.IsEmpty()) return;
    if (!ZUNBridge::IsInternetReachable()) return;
    if (sendingFlg) m_SendsAgain = true;
    else SendNext();
}

void ActiionLogSaves::SendNext() {
    const int32_t most = m_Suspects > 0 ? 1 : maxSendOnce;
    mReqList.Clear();
    for (const List<Shared<ActiionLogSave>>* queue : {&mActionLogCertaintySendList, &mActionLogList})
        for (const Shared<ActiionLogSave>& entry : *queue)
            if (mReqList.Count() < most) mReqList.Add(entry);
    sendingFlg = !mReqList.IsEmpty();
    if (!sendingFlg) return;

    tavro_App_API::PutActionLogRequest request{.UUID = UserData::Instance()->mPlayer->Uuid};
    for (const Shared<ActiionLogSave>& entry : mReqList)
        request.Logs.Add({.FlagBody = entry->flag_body, .FlagName = entry->flag_name});
    // Keeps this section alive, since another one may replace it before the response arrives.
    const Shared<ActiionLogSaves> self = UserData::Instance()->mActionLogSaves;
    const auto fail = [self](const Shared<tavro_App_API::ErrorResponse>& error) {
        constexpr int32_t Refused = 400;
        self->FinishSending(error->Status == Refused ? Outcome::Refused : Outcome::Lost);
    };
    const bool isOnItsWay = tavro_App_API::ApiRequest::PutActionLog(
        request, {Process, [self] { self->FinishSending(Outcome::Sent); }}, {Process, fail}, {.Mute = true});
    if (!isOnItsWay) FinishSending(Outcome::Lost);
}

// Removes the records that were sent. If the server refuses some, they are sent one by one until the bad one is found
// and dropped, since it would block all others.
void ActiionLogSaves::FinishSending(Outcome outcome) {
    const auto isSent = [this](const Shared<ActiionLogSave>& entry) { return mReqList.Contains(entry); };
    // The game may have loaded its save again in the meantime, with the same records.
    const Shared<ActiionLogSaves> present = UserData::Instance()->mActionLogSaves;
    const bool isPresent = present.Get() == this;
    const auto isTold = [this](const Shared<ActiionLogSave>& entry) {
        return mReqList.Find([&](const Shared<ActiionLogSave>& sent) {
            return sent->flag_name == entry->flag_name && sent->flag_body == entry->flag_body;
        });
    };
    const bool isRefusedAlone = outcome == Outcome::Refused && mReqList.Count() == 1;
    if (isRefusedAlone) Log::Warning("The server refuses a record of the kind " + mReqList[0]->flag_name);
    if (outcome == Outcome::Sent || isRefusedAlone) {
        mActionLogCertaintySendList.RemoveIf(isSent);
        mActionLogList.RemoveIf(isSent);
        if (!isPresent) {
            present->mActionLogCertaintySendList.RemoveIf(isTold);
            present->mActionLogList.RemoveIf(isTold);
        }
        m_Suspects = std::max(m_Suspects - 1, 0);
    } else if (outcome == Outcome::Refused) {
        m_Suspects = mReqList.Count();
    }
    mReqList.Clear();
    UserData::Instance()->SaveActionLogs();
    const bool isAsked = std::exchange(m_SendsAgain, false);
    sendingFlg = false;
    if (FrameLoop::HasQuit() || !isPresent) return; // the next start, or the other section, continues
    if (outcome != Outcome::Lost) SendNext();
    // By then the lost request has ended.
    else if (isAsked) PostToMain([] { UserData::Instance()->mActionLogSaves->Send(); });
}

void ActiionLogSaves::HandOver(ActiionLogSaves& next) const {
    next.mActionLogList = mActionLogList;
    next.mActionLogCertaintySendList = mActionLogCertaintySendList;
}

} // namespace Data::User
