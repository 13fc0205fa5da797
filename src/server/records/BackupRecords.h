/*
 * Holds the data that are exchanged with the server to save a game, load it again and take over an
 * account by a backup code or a linked ID. Saving in a transaction takes three steps: the answer
 * to the start gives a TransactionID, which the save and the finish both carry. Restoring works
 * alike, as RestoreStartResponse gives the TransactionID for either of the two finish requests.
 * The structs have no logic, and their numbers and flags start as 0 and false.
 */
#pragma once

#include "core/Prelude.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct GameData {
    Text DataBody;
    Text DataTag;
    DESCRIBED(GameData);
};

struct GameDataVerifyParam {
    int32_t DictionaryCount = 0;
    int32_t FreeCurrency = 0;
    int32_t Level = 0;
    int32_t MasterQuestLevel = 0;
    int32_t PaidCurrency = 0;
    int32_t PlayTime = 0;
    // 64 bits wide, unlike the other numbers in this struct, so copying it to an int32_t could
    // lose part of a large total.
    int64_t TotalGem = 0;
    Text UserName;
    DESCRIBED(GameDataVerifyParam);
};

struct VerifyGameDataResponse : ResponseBase {
    // Starts as false, so the data count as unverified until an answer has set this.
    bool IsVerify = false;
    DESCRIBED(VerifyGameDataResponse);
};

struct SaveGameDataRequest {
    List<GameData> Data;
    Shared<GameDataVerifyParam> VerifyParam;
    DESCRIBED(SaveGameDataRequest);
};

struct StartGameDataTransactionResponse : ResponseBase {
    Text TransactionID;
    DESCRIBED(StartGameDataTransactionResponse);
};

struct TransactionSaveGameDataRequest {
    List<GameData> Data;
    Text TransactionID;
    Shared<GameDataVerifyParam> VerifyParam;
    DESCRIBED(TransactionSaveGameDataRequest);
};

struct FinishGameDataTransactionRequest {
    // One text for all tags, unlike the lists in the save requests, so several tags have to be
    // joined before they are put here.
    Text DataTags;
    Text TransactionID;
    DESCRIBED(FinishGameDataTransactionRequest);
};

struct LoadGameDataResponse : ResponseBase {
    List<GameData> Data;
    DESCRIBED(LoadGameDataResponse);
};

struct BackupCodeResponse : ResponseBase {
    Text BackupCode;
    DESCRIBED(BackupCodeResponse);
};

struct MigrateUserResponse : ResponseBase {
    int32_t CurrencyCount = 0;
    int32_t DictionaryCount = 0;
    int32_t Level = 0;
    int32_t MasterQuestLevel = 0;
    int32_t PlayTime = 0;
    Text SupportID;
    Text UserName;
    DESCRIBED(MigrateUserResponse);
};

struct PostQuickStartRequest {
    Text SrcUUID;
    DESCRIBED(PostQuickStartRequest);
};

struct PostQuickStartResponse : ResponseBase {
    Text BackupCode;
    int32_t CurrencyCount = 0;
    int32_t DictionaryCount = 0;
    int32_t Level = 0;
    int32_t MasterQuestLevel = 0;
    int32_t PlayTime = 0;
    Text SupportID;
    Text UserName;
    DESCRIBED(PostQuickStartResponse);
};

struct LinkedIDRequest {
    Text LinkedID;
    Text LinkedName;
    DESCRIBED(LinkedIDRequest);
};

struct CancelLinkedIDRequest {
    // There is no LinkedID in this request, so the name alone tells which link to cancel.
    Text LinkedName;
    DESCRIBED(CancelLinkedIDRequest);
};

struct GetMigrateLinkedResponse : ResponseBase {
    Text AppleID;
    Text OrvaneID;
    Text FacebookID;
    Text GoogleID;
    DESCRIBED(GetMigrateLinkedResponse);
};

struct PutAppleRefreshTokenRequest {
    Text AuthCode;
    DESCRIBED(PutAppleRefreshTokenRequest);
};

struct RestoreStartByBackupCodeRequest {
    Text BackupCode;
    Text SupportID;
    DESCRIBED(RestoreStartByBackupCodeRequest);
};

struct RestoreStartByLinkedIDRequest {
    Text LinkedID;
    Text LinkedName;
    DESCRIBED(RestoreStartByLinkedIDRequest);
};

struct RestoreStartResponse : ResponseBase {
    Text TransactionID;
    DESCRIBED(RestoreStartResponse);
};

struct RestoreFinishByBackupCodeRequest {
    Text BackupCode;
    Text SupportID;
    // Must be the ID from RestoreStartResponse. The backup code and SupportID are sent a second
    // time along with it.
    Text TransactionID;
    DESCRIBED(RestoreFinishByBackupCodeRequest);
};

struct RestoreFinishByLinkedIDRequest {
    Text LinkedID;
    Text LinkedName;
    Text TransactionID;
    DESCRIBED(RestoreFinishByLinkedIDRequest);
};

} // namespace tavro_App_API
