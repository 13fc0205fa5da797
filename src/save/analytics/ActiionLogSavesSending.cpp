#include "core/define/ActionLogKind.h"
#include "core/define/OtherFlag.h"
#include "core/device/ZUNBridge.h"
#include "engine/async/Callback.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/SessionRecords.h"

// The way of the analytics records to the server.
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
    mReqList.Clear();
    for (const List<Shared<ActiionLogSave>>* queue : {&mActionLogCertaintySendList, &mActionLogList})
        for (const Shared<ActiionLogSave>& entry : *queue)
            if (mReqList.Count() < maxSendOnce) mReqList.Add(entry);
    sendingFlg = !mReqList.IsEmpty();
    if (!sendingFlg) return;

    tavro_App_API::PutActionLogRequest request{.UUID = UserData::Instance()->mPlayer->Uuid};
    for (const Shared<ActiionLogSave>& entry : mReqList)
        request.Logs.Add({.FlagBody = entry->flag_body, .FlagName = entry->flag_name});
    // The section may be replaced by another one before the answer comes.
    const Shared<ActiionLogSaves> self = UserData::Instance()->mActionLogSaves;
    const bool isOnItsWay =
        tavro_App_API::ApiRequest::PutActionLog(request, {Process, [self] { self->FinishSending(true); }},
                                                {Process, [self] { self->FinishSending(false); }}, {.Mute = true});
    if (!isOnItsWay) FinishSending(false);
}

void ActiionLogSaves::FinishSending(bool wasSent) {
    const auto isSent = [this](const Shared<ActiionLogSave>& entry) { return mReqList.Contains(entry); };
    if (wasSent) {
        mActionLogCertaintySendList.RemoveIf(isSent);
        mActionLogList.RemoveIf(isSent);
    }
    mReqList.Clear();
    UserData::Instance()->SaveActionLogs();
    if (!wasSent && !std::exchange(m_SendsAgain, false)) sendingFlg = false;
    else SendNext();
}

} // namespace Data::User
