/*
 * Lists the members of the records for saving, loading and taking over a player's game, so that
 * generic code can go through them. A struct declares DESCRIBED in the header and gets its list
 * here. The answers add BASE(ResponseBase) to include what they inherit, while the requests have
 * no base.
 */
#include "server/records/BackupRecords.h"

namespace tavro_App_API {

DESCRIBE(GameData, FIELD(DataBody), FIELD(DataTag));
// A new member of a struct needs its own FIELD as well, or code that goes by the description won't
// see it.
DESCRIBE(GameDataVerifyParam, FIELD(DictionaryCount), FIELD(FreeCurrency), FIELD(Level), FIELD(MasterQuestLevel),
         FIELD(PaidCurrency), FIELD(PlayTime), FIELD(TotalGem), FIELD(UserName));
DESCRIBE(VerifyGameDataResponse, BASE(ResponseBase), FIELD(IsVerify));
DESCRIBE(SaveGameDataRequest, FIELD(Data), FIELD(VerifyParam));
DESCRIBE(StartGameDataTransactionResponse, BASE(ResponseBase), FIELD(TransactionID));
DESCRIBE(TransactionSaveGameDataRequest, FIELD(Data), FIELD(TransactionID), FIELD(VerifyParam));
DESCRIBE(FinishGameDataTransactionRequest, FIELD(DataTags), FIELD(TransactionID));
DESCRIBE(LoadGameDataResponse, BASE(ResponseBase), FIELD(Data));
DESCRIBE(BackupCodeResponse, BASE(ResponseBase), FIELD(BackupCode));
DESCRIBE(MigrateUserResponse, BASE(ResponseBase), FIELD(CurrencyCount), FIELD(DictionaryCount), FIELD(Level),
         FIELD(MasterQuestLevel), FIELD(PlayTime), FIELD(SupportID), FIELD(UserName));
DESCRIBE(PostQuickStartRequest, FIELD(SrcUUID));
// Repeats the fields of MigrateUserResponse and adds BackupCode. The two lists aren't shared, so a
// field added to one doesn't reach the other.
DESCRIBE(PostQuickStartResponse, BASE(ResponseBase), FIELD(BackupCode), FIELD(CurrencyCount), FIELD(DictionaryCount),
         FIELD(Level), FIELD(MasterQuestLevel), FIELD(PlayTime), FIELD(SupportID), FIELD(UserName));
DESCRIBE(LinkedIDRequest, FIELD(LinkedID), FIELD(LinkedName));
DESCRIBE(CancelLinkedIDRequest, FIELD(LinkedName));
DESCRIBE(GetMigrateLinkedResponse, BASE(ResponseBase), FIELD(AppleID), FIELD(OrvaneID), FIELD(FacebookID),
         FIELD(GoogleID));
DESCRIBE(PutAppleRefreshTokenRequest, FIELD(AuthCode));
DESCRIBE(RestoreStartByBackupCodeRequest, FIELD(BackupCode), FIELD(SupportID));
DESCRIBE(RestoreStartByLinkedIDRequest, FIELD(LinkedID), FIELD(LinkedName));
DESCRIBE(RestoreStartResponse, BASE(ResponseBase), FIELD(TransactionID));
DESCRIBE(RestoreFinishByBackupCodeRequest, FIELD(BackupCode), FIELD(SupportID), FIELD(TransactionID));
DESCRIBE(RestoreFinishByLinkedIDRequest, FIELD(LinkedID), FIELD(LinkedName), FIELD(TransactionID));

} // namespace tavro_App_API
