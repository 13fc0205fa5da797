/*
 * Lists the JSON fields of the records for log-in, version checks, maintenance, errors and action
 * logs, and keeps the current session id. The id lives in one variable of this file, written
 * through SetSessionId and read through TavroSessionId.
 */
#include "server/records/SessionRecords.h"

#include "engine/values/Static.h"

namespace tavro_App_API {
namespace {

Static<Text> s_SessionId{""};

} // namespace

DESCRIBE(ErrorResponse, BASE(ResponseBase), FIELD(Code), FIELD(Message));
DESCRIBE(MaintenanceResponse, BASE(ResponseBase), FIELD(Code), FIELD(FinishedTime), FIELD(Message), FIELD(URL));
DESCRIBE(LoginDevicesRequest, FIELD(AppName), FIELD(ApplicationVersion), FIELD(AppsFlyerID), FIELD(CountryID),
         FIELD(DauFlagBody), FIELD(DeviceCc), FIELD(DeviceLanguage), FIELD(DeviceName), FIELD(FriendID), FIELD(IDFA),
         FIELD(IDFADialog), FIELD(IDFASetting), FIELD(InvitationCode), FIELD(IsDownloaded), FIELD(Language),
         FIELD(NotificationToken), FIELD(OS), FIELD(OSVersion), FIELD(StoreCurrencyCode), FIELD(StoreName),
         FIELD(SupportID), FIELD(Uuid));
DESCRIBE(LoginDevicesResponse, BASE(ResponseBase), FIELD(FriendID), FIELD(HasMoved), FIELD(InvitationCode),
         FIELD(IsExistConfiscate), FIELD(IsNew), FIELD(IsPrivacyDelete), FIELD(IsRestoreData), FIELD(SessionID),
         FIELD(SupportID));
DESCRIBE(VersionCheckResponse, BASE(ResponseBase), FIELD(Status));
DESCRIBE(VersionUpdateConvertRequest, FIELD(ApplicationVersion));
DESCRIBE(ActionLog, FIELD(FlagBody), FIELD(FlagName));
// The key is UUID here but Uuid in LoginDevicesRequest, and JSON keys are case-sensitive.
DESCRIBE(PutActionLogRequest, FIELD(Logs), FIELD(UUID));

const Text& LoginDevicesResponse::TavroSessionId() { return s_SessionId; }
// Filling in a response's SessionID doesn't change the stored id, so a new id has to be passed to
// this method before the next request reads it.
void LoginDevicesResponse::SetSessionId(const Text& _sessionid) { s_SessionId = _sessionid; }

} // namespace tavro_App_API
