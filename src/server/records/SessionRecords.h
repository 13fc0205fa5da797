#pragma once

#include "core/Prelude.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct ErrorResponse : ResponseBase {
    int32_t Code = 0;
    Text Message;
    int32_t Status = 0; // the HTTP status, or 0 without a response; not part of the JSON
    DESCRIBED(ErrorResponse);
};

struct MaintenanceResponse : ResponseBase {
    int32_t Code = 0;
    Text FinishedTime;
    Text Message;
    Text URL;
    DESCRIBED(MaintenanceResponse);
};

struct LoginDevicesRequest {
    Text AppName;
    int32_t ApplicationVersion = 0;
    Text AppsFlyerID;
    int32_t CountryID = 0;
    Text DauFlagBody;
    Text DeviceCc;
    Text DeviceLanguage;
    Text DeviceName;
    Text FriendID; // like InvitationCode and SupportID, only sent if the player has logged in before
    Text IDFA;
    int32_t IDFADialog = 0;
    int32_t IDFASetting = 0;
    Text InvitationCode;
    int32_t IsDownloaded = 0;
    Text Language;
    Text NotificationToken;
    Text OS;
    Text OSVersion;
    Text StoreCurrencyCode;
    Text StoreName;
    Text SupportID;
    Text Uuid;
    DESCRIBED(LoginDevicesRequest);
};

struct LoginDevicesResponse : ResponseBase {
    Text FriendID;
    bool HasMoved = false; // true if the player's game continues on another device
    Text InvitationCode;
    bool IsExistConfiscate = false;
    bool IsNew = false;
    bool IsPrivacyDelete = false;
    bool IsRestoreData = false;
    Text SessionID;
    Text SupportID;

    // The session id that is sent with every request. Empty before the first log-in.
    static const Text& TavroSessionId();
    static void SetSessionId(const Text& _sessionid);
    DESCRIBED(LoginDevicesResponse);
};

struct VersionCheckResponse : ResponseBase {
    int32_t Status = 0;
    DESCRIBED(VersionCheckResponse);
};

struct VersionUpdateConvertRequest {
    int32_t ApplicationVersion = 0;
    DESCRIBED(VersionUpdateConvertRequest);
};

struct ActionLog {
    Text FlagBody;
    Text FlagName;
    DESCRIBED(ActionLog);
};

struct PutActionLogRequest {
    List<ActionLog> Logs;
    Text UUID;
    DESCRIBED(PutActionLogRequest);
};

} // namespace tavro_App_API
