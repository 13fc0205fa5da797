/*
 * Offers the server's operations as constants that are called like functions. Each names its type
 * of response, the types of its inputs in order, and a kind with name, operation, indicator and
 * marks. A call passes through ApiCallKind::Start(), which refuses it or registers it as running;
 * the response is converted to the named type before the callback gets it. The functions in
 * between act on all running requests together: they count or abort them and guard the restart.
 * Requests that take their inputs from the save or from the device are functions instead of
 * constants.
 */
#pragma once

#include "engine/async/Task.h"
#include "server/Api.h"
#include "server/ApiCall.h"

namespace tavro_App_API {

// The names are enough to declare the requests. Code that fills in a request or reads a response
// must also include the header that defines the record.
struct AllocateExternalPromotionCodeRequest;
struct AllocateExternalPromotionCodeResponse;
struct BackupCodeResponse;
struct CancelLinkedIDRequest;
struct ConfiscateListResponse;
struct ExternalPromotionCodeStockResponse;
struct FinishGameDataTransactionRequest;
struct FriendInvitationAcceptRequest;
struct FriendInvitationAcceptResponse;
struct FriendListResponse;
struct GetCandidateFriendsResponse;
struct GetCompetitionPuzzleStartResponse;
struct GetCompetitionRankingResponse;
struct GetCompetitionRankingRewardResponse;
struct GetFriendInvitationResponse;
struct GetIndividualListResponse;
struct GetIndividualResponse;
struct GetIslandResponse;
struct GetMasterQuestPuzzleStartResponse;
struct GetMasterRankingResponse;
struct GetMewkinResponse;
struct GetMigrateLinkedResponse;
struct GetPresentsResponse;
struct GetRaidPuzzleStartResponse;
struct GetRestorePresentsResponse;
struct GetSearchEventStatusResponse;
struct GetSubscriptionResponse;
struct GetUserDetailResponse;
struct GetVisitorResponse;
struct IdfaUpdateRequest;
struct LinkedIDRequest;
struct LoadGameDataResponse;
struct LoginBonusAckRequest;
struct LoginBonusActivateRequest;
struct LoginBonusBeginnerResponse;
struct LoginBonusResponse;
struct MaintenanceResponse;
struct MigrateUserResponse;
struct NgWordCheckResponse;
struct PostCompetitionPuzzleFinishRequest;
struct PostCompetitionPuzzleFinishResponse;
struct PostCompetitionRankingFinishRequest;
struct PostCompetitionRankingMatchingRequest;
struct PostCompetitionRankingMatchingResponse;
struct PostFriendRequestsFromMeSendMultiRequest;
struct PostFriendRequestsFromMeSendMultiResponse;
struct PostMasterQuestPuzzleFinishRequest;
struct PostMasterRankingMatchingRequest;
struct PostMasterRankingMatchingResponse;
struct PostQuickStartRequest;
struct PostQuickStartResponse;
struct PostRaidDoubleUpRequest;
struct PostRaidHeartRequest;
struct PostRaidPuzzleFinishRequest;
struct PostRaidStatusRequest;
struct PostRaidStatusResponse;
struct PostRaidTeamEditRequest;
struct PostRaidTeamEditResponse;
struct PostReceiptAckRequest;
struct PostSearchEventDigRequest;
struct PostSearchEventDigResponse;
struct PostVerifyReceiptRequest;
struct PostVerifyReceiptResponse;
struct PostVerifyTransactionRequest;
struct PostVerifyTransactionResponse;
struct PresentAckRequest;
struct PromotionCodeUseRequest;
struct PromotionCodeUseResponse;
struct PutActionLogRequest;
struct PutActivityRequest;
struct PutAppleRefreshTokenRequest;
struct PutCompetitionRankingMatchingPartnerRequest;
struct PutExtraItemRequest;
struct PutHonorRewardRequest;
struct PutIslandRequest;
struct PutLevelRequest;
struct PutMasterRankingRibbonRequest;
struct PutMewkinRequest;
struct PutRestorePresentsRequest;
struct PutRirePowerRequest;
struct PutSearchEventStatusRequest;
struct PutVoteSingleRequest;
struct ReqUserListResponse;
struct RestoreFinishByBackupCodeRequest;
struct RestoreFinishByLinkedIDRequest;
struct RestoreStartByBackupCodeRequest;
struct RestoreStartByLinkedIDRequest;
struct RestoreStartResponse;
struct SaveGameDataRequest;
struct ScheduleResponse;
struct StartGameDataTransactionResponse;
struct TransactionSaveGameDataRequest;
struct UserInfoResponse;
struct UserInfoUpdateRequest;
struct UsersProfileRequest;
struct UsersProfileResponse;
struct VerifyGameDataResponse;
struct VersionCheckResponse;
struct VersionUpdateConvertRequest;
struct LoginDevicesResponse;

// All requests of the game to its server. The records that they send and receive are in server/records. A failure is
// first handled according to the table of network errors: by a dialog, by sending the request again, by a new log-in or
// by restarting the game. Only the remaining failures reach the caller.
namespace ApiRequest {

using AppServer::API;
using Kind = ApiCallKind;

// Error codes in an ErrorResponse or MaintenanceResponse.
inline constexpr int32_t MAINTENANCE_CODE = 10, MAINTENANCE_PURCHASE_CODE = 11, GETMIGRATEINFO_CODE_INVALIDCODE = 33,
                         POSTFRIENDINVITE_CODE_INVALIDCODE = 39, PUTFRIENDGOOD_CODE_NOTFRIEND = 40,
                         PUTFRIENDGOOD_CODE_ALREADYSEND = 41, POSTPROMOTIONCODEEXTERNAL_CODE_RUNOUTOF = 61;
inline constexpr int32_t PUTSCOREDATA_MAX_NUM = 10; // the most scores in one upload
// The number of attempts after which the dialog leads to the title.
inline constexpr int32_t ShowRebootRetryCount = 5;
// So a backup of 25 parts needs three requests, with 10, 10 and 5 parts.
inline constexpr int32_t GAMEDATA_BACKUP_MAX_TAG = 10; // the most parts of a backup in one request

// Logs in with a description of this device. loginType is 1 at the title, 2 for a new session during the game, and 3
// after the first download.
bool PostLogin(int32_t loginType, const Callback<const Shared<LoginDevicesResponse>&>& succeeded = {},
               const Failed& failed = {}, const CallOptions& options = {}, bool isSessionRefresh = false);
// Confirms a log-in. Also sent while the game restarts.
void PutLoginAck(const Callback<const Shared<ResponseBase>&>& succeeded = {}, const Failed& failed = {},
                 const CallOptions& options = {});

ENUM(VERSIONCHECKRESULT, int32_t, NONE, NEED_VERSIONUP, MAINTENANCE);
// Checks this version of the game with the server. Afterwards, GetService() tells which notices must be shown.
Task<VERSIONCHECKRESULT> VersionCheck();

// Returns the number of requests that are running or whose failure isn't resolved yet. Requests of the analytics don't
// count.
int ConnectionCount();
// Counts only the requests that the player has caused, or for which they see the connecting indicator. Code that lets
// requests finish before it continues should wait for these alone.
int AwaitedConnectionCount();
// Leaves out requests that have ended but whose failure is still unresolved, which
// ConnectionCount() includes.
int ConnectionCountForConnectingPanel();
// True if a running request will call a callback of this object.
bool IsAwaitedBy(const Object& asker);
// Aborts all running requests except log-ins and analytics. They are sent again when the others have ended.
void AbortAllConnection();
// Like AbortAllConnection, but the requests are never sent again. Also removes failed log-ins.
void RemoveAllConnection();
// True while the game restarts. All new requests are refused until RebootFinished() is called.
bool Rebooting();
// Must follow each restart. It cancels the tasks that still handle failures and forgets the calls
// that have ended, while requests still under way stay in the list.
void RebootFinished();
// Refuses all further requests and log-ins, since the account has been deleted.
void CloseForGood();

// --- The account, the profile and log-in bonuses

inline constexpr ApiCall<LoginBonusResponse> GetLoginBonuses{{"GetLoginBonuses", API::GetLoginBonuses, Kind::Always}};
// Always means that the indicator shows even without ShowConnect, but a muted call shows it only
// on demand. As long as one confirmation is unresolved, a second one is refused.
inline constexpr ApiCall<ResponseBase, LoginBonusAckRequest> PutLoginBonusesACK{
    {"PutLoginBonusesACK", API::PutLoginBonusesAck, Kind::Always}};
// Without inputs, the success callback is the first argument.
inline constexpr ApiCall<LoginBonusBeginnerResponse> GetLoginBonusesBeginnerProgress{
    {"GetLoginBonusesBeginnerProgress", API::GetLoginBonusesBeginnerProgress, Kind::Always}};
// The record is the only input, and a call can fill it in place with braces.
inline constexpr ApiCall<ResponseBase, LoginBonusActivateRequest> PutLoginBonusesActivate{
    {"PutLoginBonusesActivate", API::PutLoginBonusesActivate, Kind::Always}};
// Returns the list, while GetLoginBonusesIndividual asks for a single entry by a text.
inline constexpr ApiCall<GetIndividualListResponse> GetLoginBonusesIndividualList{
    {"GetLoginBonusesIndividualList", API::GetLoginBonusesIndividualList, Kind::Always}};
// A plain value can be an input just like a record. Inputs are sent in the order of the template
// arguments.
inline constexpr ApiCall<GetIndividualResponse, Text> GetLoginBonusesIndividual{
    {"GetLoginBonusesIndividual", API::GetLoginBonusesIndividual, Kind::Always}};
// Never overrides ShowConnect, so the indicator stays hidden even if a caller asks for it. An
// unmuted call still counts in AwaitedConnectionCount().
inline constexpr ApiCall<ResponseBase, UserInfoUpdateRequest> PutMeProfile{
    {"PutMeProfile", API::PutMeProfile, Kind::Never}};
// No indicator is given, so the default Asked applies and ShowConnect decides.
inline constexpr ApiCall<ResponseBase, IdfaUpdateRequest> PutMeIdfa{{"PutMeIdfa", API::PutMeIdfa}};
// Sends the player's country from the save.
bool PutMeCountry(const Callback<const Shared<ResponseBase>&>& succeeded = {}, const Failed& failed = {});
// A second text is refused while the first is being checked. A caller that checks during typing
// has to ask again for the latest text.
inline constexpr ApiCall<NgWordCheckResponse, Text> GetWordsCheck{{"GetWordsCheck", API::GetWordsCheck, Kind::Always}};
// The quoted name and the operation may differ. The name is compared with ApiName in the table of
// network errors, so changing it changes which rows fit.
inline constexpr ApiCall<ResponseBase, PutIslandRequest> PutMeIsland{{"PutMeIsland", API::PutIsland, Kind::Never}};
// Never hides only the indicator. Without Mute, a failure can still open a dialog.
inline constexpr ApiCall<ResponseBase, PutMewkinRequest> PutMeMewkin{{"PutMeMewkin", API::PutMewkin, Kind::Never}};
// Nothing is queued: if the level changes again during an upload, the new value is refused and the
// caller must send it later.
inline constexpr ApiCall<ResponseBase, PutLevelRequest> PutMeLevel{{"PutMeLevel", API::PutLevel, Kind::Never}};
// The plain ResponseBase has no fields of its own kind to read, so the caller learns mainly that
// the request succeeded.
inline constexpr ApiCall<ResponseBase, PutHonorRewardRequest> PutHonorReward{
    {"PutHonorReward", API::PutHonorReward, Kind::Never}};
// Success doesn't stop further requests by itself. That takes a call of CloseForGood().
inline constexpr ApiCall<ResponseBase> PutMeAllDelete{{"PutMeAllDelete", API::MeAllDelete, Kind::Never}};
// For uploads in the background, pass Mute: as the indicator is never shown, the request then
// counts as quiet and AwaitedConnectionCount() leaves it out.
inline constexpr ApiCall<ResponseBase, PutActivityRequest> PutMeActivity{
    {"PutMeActivity", API::PutActivity, Kind::Never}};
// If the result is false, no callback follows, so the item must not be taken as reported.
inline constexpr ApiCall<ResponseBase, PutExtraItemRequest> PutExtraItem{
    {"PutExtraItem", API::PutExtraItem, Kind::Never}};
// Unlike the uploads above, this one shows the indicator if the caller sets ShowConnect.
inline constexpr ApiCall<ResponseBase, PutRirePowerRequest> PutMeRirePower{{"PutMeRirePower", API::PutMeRirePower}};

// --- Other players and friends

inline constexpr ApiCall<UsersProfileResponse, UsersProfileRequest> PostUsersProfiles{
    {"PostUsersProfiles", API::PostUsersProfiles, Kind::Always}};
// One search at a time. A new search text is refused until the last search is resolved, including
// any dialog about its failure.
inline constexpr ApiCall<UserInfoResponse, Text> GetUsersSearch{{"GetUsersSearch", API::GetUsersSearch, Kind::Always}};
// Both inputs are texts, so the compiler doesn't notice if they are swapped.
inline constexpr ApiCall<GetIslandResponse, Text, Text> GetUsersIsland{
    {"GetUsersIsland", API::GetIsland, Kind::Always}};
// SideBySide lets a screen ask for several players at once. The responses may arrive in another
// order than the requests, so each callback should know which player it belongs to.
inline constexpr ApiCall<GetMewkinResponse, Text, Text> GetUsersMewkin{
    {"GetUsersMewkin", API::GetMewkin, Kind::Never, Kind::SideBySide}};
// May also run several times at once. Set IsCheckMultiConnect where a second request would only
// repeat the first.
inline constexpr ApiCall<GetUserDetailResponse, Text> GetUsersDetail{
    {"GetUsersDetail", API::GetUsersDetail, Kind::Never, Kind::SideBySide}};
// Refused while another one is running, unlike the two requests above.
inline constexpr ApiCall<GetVisitorResponse, int32_t> GetVisitor{{"GetVisitor", API::GetVisitor, Kind::Never}};
inline constexpr ApiCall<FriendListResponse> GetFriends{{"GetFriends", API::GetFriends}};
// The text is the only input. A second cancellation has to wait until the first is resolved.
inline constexpr ApiCall<ResponseBase, Text> PutFriendsCancel{
    {"PutFriendsCancel", API::PutFriendsCancel, Kind::Always}};
// Uses the operation SendGood, but runs and appears in the error table under its own name.
inline constexpr ApiCall<ResponseBase, Text> PutFriendsGoodSend{{"PutFriendsGoodSend", API::SendGood, Kind::Always}};
// Has another name than PutFriendsGoodSend, so neither blocks the other. A caller that must not
// mix them has to check that itself.
inline constexpr ApiCall<ResponseBase> PutFriendsGoodSendAll{
    {"PutFriendsGoodSendAll", API::PutFriendsGoodSendAll, Kind::Always}};
// Shares its response type with GetFriendRequestsToMe but not its name, so both lists can be
// loaded at the same time.
inline constexpr ApiCall<ReqUserListResponse> GetFriendRequestsFromMe{
    {"GetFriendRequestsFromMe", API::GetFriendRequestsFromMe}};
inline constexpr ApiCall<ReqUserListResponse> GetFriendRequestsToMe{
    {"GetFriendRequestsToMe", API::GetFriendRequestsToMe}};
// Refuses a second player while the first request is running. PostFriendRequestsFromMeSendMulti
// takes a record instead of a single text.
inline constexpr ApiCall<ResponseBase, Text> PostFriendRequestsFromMeSend{
    {"PostFriendRequestsFromMeSend", API::PostFriendRequestsFromMeSend, Kind::Always}};
inline constexpr ApiCall<PostFriendRequestsFromMeSendMultiResponse, PostFriendRequestsFromMeSendMultiRequest>
    PostFriendRequestsFromMeSendMulti{
        {"PostFriendRequestsFromMeSendNulti", API::PostFriendRequestsFromMeSendMulti, Kind::Always}};
// If this is called for several players in a row, wait with UntilFree() between the calls.
inline constexpr ApiCall<ResponseBase, Text> PutFriendRequestsFromMeCancel{
    {"PutFriendRequestsFromMeCancel", API::PutFriendRequestsFromMeCancel, Kind::Always}};
// Acceptance and refusal have different names, so one can be sent while the other is running. The
// caller must keep them apart for the same player.
inline constexpr ApiCall<ResponseBase, Text> PutFriendRequestsToMeAccept{
    {"PutFriendRequestsToMeAccept", API::PutFriendRequestsToMeAccept, Kind::Always}};
// Like the acceptance, it returns no record of its own, so lists already loaded have to be changed
// or loaded again by the caller.
inline constexpr ApiCall<ResponseBase, Text> PutFriendRequestsToMeRefuse{
    {"PutFriendRequestsToMeRefuse", API::PutFriendRequestsToMeRefuse, Kind::Always}};
// Shows the indicator only on request, whereas the two requests that change an invitation always
// show it.
inline constexpr ApiCall<GetFriendInvitationResponse> GetFriendInvitation{
    {"GetFriendInvitation", API::GetFriendInvitation}};
// The response has its own record, so the callback can read more than the mere success.
inline constexpr ApiCall<FriendInvitationAcceptResponse, FriendInvitationAcceptRequest> PostFriendInvitationAccept{
    {"PostFriendInvitationAccept", API::PostFriendInvitationAccept, Kind::Always}};
inline constexpr ApiCall<ResponseBase> PutFriendInvitationComplete{
    {"PutFriendInvitationComplete", API::PutFriendInvitationComplete, Kind::Always}};

// --- Backups and the move to another device

// Asks whether the save may replace the server's copy. Not available before the design tables are loaded.
bool GetGamedataVerify(const Callback<const Shared<VerifyGameDataResponse>&>& succeeded = {}, const Failed& failed = {},
                       const CallOptions& options = {});
// Only one upload runs at a time. For a backup in several parts, UntilFree() tells when the next
// part won't be refused.
inline constexpr ApiCall<ResponseBase, SaveGameDataRequest> PutGamedataBackup{
    {"PutGamedataBackup", API::PutGamedataBackup}};
// Returns the same type of record as GetGamedataRecover, so the same code can read both.
inline constexpr ApiCall<LoadGameDataResponse> GetGamedataBackup{
    {"GetGamedataBackup", API::GetGamedataBackup, Kind::Always}};
// A separate operation with a separate name, which a running GetGamedataBackup doesn't block.
inline constexpr ApiCall<LoadGameDataResponse> GetGamedataRecover{
    {"GetGamedataRecover", API::GetGamedataRecover, Kind::Always}};
// Nothing here enforces the order of start, parts and finish. The three names are independent, so
// the caller must wait for each response before it sends the next request.
inline constexpr ApiCall<StartGameDataTransactionResponse> PostGamedataTransactionStart{
    {"PostGamedataTransactionStart", API::PostGamedataTransactionStart}};
// Send this only after all parts have succeeded, since a part that is still running doesn't hold
// it back.
inline constexpr ApiCall<ResponseBase, FinishGameDataTransactionRequest> PostGamedataTransactionFinish{
    {"PostGamedataTransactionFinish", API::PostGamedataTransactionFinish}};
// Parts sent under this name exclude each other, but not those of PutGamedataBackup.
inline constexpr ApiCall<ResponseBase, TransactionSaveGameDataRequest> PutGamedataTransactionBackup{
    {"PutGamedataTransactionBackup", API::PutGamedataTransactionBackup}};
// Refused while an earlier one is unresolved, so quick repeated taps don't ask for two codes at
// once.
inline constexpr ApiCall<BackupCodeResponse> PostMigrateBackupCode{
    {"PostMigrateBackupCode", API::PostMigrateBackupCode, Kind::Always}};
// Takes two texts whose order matters. The response has the same type as that of
// GetUserByLinkedID, so both ways of finding a player can share their code.
inline constexpr ApiCall<MigrateUserResponse, Text, Text> GetUserByBackupCode{
    {"GetUserByBackupCode", API::GetUserByBackupCode, Kind::Always}};
inline constexpr ApiCall<PostQuickStartResponse, PostQuickStartRequest> PostMigrateQuickStart{
    {"PostMigrateQuickStart", API::PostMigrateQuickStart, Kind::Always}};
// Returns the same record as the start by linked id, but each has its own type of request.
inline constexpr ApiCall<RestoreStartResponse, RestoreStartByBackupCodeRequest> PostMigrateRestoreStartByBackupCode{
    {"PostMigrateRestoreStartByBackupCode", API::PostMigrateRestoreStartByBackupCode, Kind::Always}};
// Has to be sent by the caller after the restore. The start doesn't lead to it by itself.
inline constexpr ApiCall<ResponseBase, RestoreFinishByBackupCodeRequest> PostMigrateRestoreFinishByBackupCode{
    {"PostMigrateRestoreFinishByBackupCode", API::PostMigrateRestoreFinishByBackupCode, Kind::Always}};
inline constexpr ApiCall<GetMigrateLinkedResponse> GetMigrateLinked{
    {"GetMigrateLinked", API::GetMigrateLinked, Kind::Always}};
// Swapped texts would compile here too, as in GetUserByBackupCode.
inline constexpr ApiCall<MigrateUserResponse, Text, Text> GetUserByLinkedID{
    {"GetUserByLinkedID", API::GetUserByLinkedID, Kind::Always}};
// Registering and cancelling have different names, so the check for running requests doesn't put
// them in order.
inline constexpr ApiCall<ResponseBase, LinkedIDRequest> PutRegisterMigrateLinkedID{
    {"PutRegisterMigrateLinkedID", API::PutRegisterMigrateLinkedID, Kind::Always}};
inline constexpr ApiCall<ResponseBase, CancelLinkedIDRequest> PutCancelMigrateLinkedID{
    {"PutCancelMigrateLinkedID", API::PutCancelMigrateLinkedID, Kind::Always}};
inline constexpr ApiCall<RestoreStartResponse, RestoreStartByLinkedIDRequest> PostMigrateRestoreStartByLinkedID{
    {"PostMigrateRestoreStartByLinkedID", API::PostMigrateRestoreStartByLinkedID, Kind::Always}};
// Takes another record than the finish by backup code, so a restore must end in the same way as it
// began.
inline constexpr ApiCall<ResponseBase, RestoreFinishByLinkedIDRequest> PostMigrateRestoreFinishByLinkedID{
    {"PostMigrateRestoreFinishByLinkedID", API::PostMigrateRestoreFinishByLinkedID, Kind::Always}};
inline constexpr ApiCall<ResponseBase, PutAppleRefreshTokenRequest> PutMigrateAppleRefreshToken{
    {"PutMigrateAppleRefreshToken", API::PutMigrateAppleRefreshToken, Kind::Always}};

// --- Schedules, presents, codes, payment and the state of the server

inline constexpr ApiCall<ScheduleResponse> GetSchedules{{"GetSchedules", API::GetSchedules}};
// Shares the record with GetSchedules, so a callback has to know which of the two it was given to.
inline constexpr ApiCall<ScheduleResponse> GetSchedulesAnnounce{{"GetSchedulesAnnounce", API::GetSchedulesAnnounce}};
// Always shows the indicator, unlike the requests for external codes below.
inline constexpr ApiCall<PromotionCodeUseResponse, PromotionCodeUseRequest> PostPromotionCodeUse{
    {"PostPromotionCodeUse", API::PostPromotionCodeUse, Kind::Always}};
// Set ShowConnect if the player waits for the code, because this kind doesn't show the indicator
// by itself.
inline constexpr ApiCall<AllocateExternalPromotionCodeResponse, AllocateExternalPromotionCodeRequest>
    PostPromotionCodeExternalAllocation{
        {"PostPromotionCodeExternalAllocation", API::PostPromotionCodeExternalAllocation}};
// Asks about one text at a time. Further ones are refused until the first is resolved.
inline constexpr ApiCall<ExternalPromotionCodeStockResponse, Text> GetPromotionCodeExternalStock{
    {"GetPromotionCodeExternalStock", API::GetPromotionCodeExternalStock}};
// Calls the same operation as GetPresents under another name. The two can therefore run at the
// same time, and the error table can treat their failures differently.
inline constexpr ApiCall<GetPresentsResponse> GetMails{{"GetMails", API::GetPresents}};
inline constexpr ApiCall<GetPresentsResponse> GetPresents{{"GetPresents", API::GetPresents}};
// Until this succeeds, the caller can't know whether the server has taken note of the presents. A
// result of false means that nothing was sent.
inline constexpr ApiCall<ResponseBase, PresentAckRequest> PostPresentsACK{{"PostPresentsACK", API::PostPresentsAck}};
inline constexpr ApiCall<GetRestorePresentsResponse> GetPresentRestore{{"GetPresentRestore", API::GetPresentRestore}};
// The quoted name, not that of the constant, appears in the error table and among the running
// requests.
inline constexpr ApiCall<ResponseBase, PutRestorePresentsRequest> PutPresentRestoreACK{
    {"PutPresentRestoreAck", API::PutPresentRestoreAck}};
inline constexpr ApiCall<ConfiscateListResponse> GetConfiscateList{{"GetConfiscateList", API::GetConfiscateList}};
// The answer has no record of its own, so what matters is which of the two callbacks is called.
inline constexpr ApiCall<ResponseBase, Text> GetPaymentUserExist{{"GetPaymentUserExist", API::GetPaymentUserExist}};
// A second receipt is refused while one is being verified. Several purchases have to be sent one
// after the other.
inline constexpr ApiCall<PostVerifyReceiptResponse, PostVerifyReceiptRequest> PostPaymentVerifyReceipt{
    {"PostPaymentVerifyReceipt", API::PostPaymentVerifyReceipt, Kind::Always}};
// All three inputs are texts, so only their order tells them apart.
inline constexpr ApiCall<GetSubscriptionResponse, Text, Text, Text> GetPaymentSubscription{
    {"GetPaymentSubscription", API::GetPaymentSubscription, Kind::Always}};
// Independent of PostPaymentVerifyReceipt: the names, records and operations all differ.
inline constexpr ApiCall<PostVerifyTransactionResponse, PostVerifyTransactionRequest> PostPaymentVerifyTransaction{
    {"PostPaymentVerifyTransaction", API::PostPaymentVerifyTransaction, Kind::Always}};
// Doesn't wait for a verification that is still running, so the caller must send it after that
// response.
inline constexpr ApiCall<ResponseBase, PostReceiptAckRequest> PostPaymentReceiptAck{
    {"PostPaymentReceiptAck", API::PostPaymentReceiptAck, Kind::Always}};
// Finish() recognizes the maintenance check by its name and gives a maintenance notice to the
// success callback. This text must stay equal to MaintenanceCheckName.
inline constexpr ApiCall<MaintenanceResponse> GetMaintenanceCheck{
    {"GetMaintenanceCheck", API::GetMaintenanceCheck, Kind::Never}};
// VersionCheck() above has a similar name but is a coroutine with a result of its own. This
// constant is only the bare request.
inline constexpr ApiCall<VersionCheckResponse> GetVersionCheck{{"GetVersionCheck", API::GetVersionCheck, Kind::Never}};
inline constexpr ApiCall<ResponseBase, VersionUpdateConvertRequest> PostVersionUpdateConvert{
    {"PostVersionUpdateConvert", API::PostVersionUpdateConvert, Kind::Always}};
// Free again before its callback, which can send the next batch at once. Failures reach the caller
// without a dialog or another attempt, so it should keep the batch until the success callback.
inline constexpr ApiCall<ResponseBase, PutActionLogRequest> PutActionLog{
    {"PutActionLog", API::PutActionLog, Kind::Asked, Kind::ReleaseFirst}};

// --- Rankings, raids and other contests

inline constexpr ApiCall<PostMasterRankingMatchingResponse, PostMasterRankingMatchingRequest> PostMasterRankingMatching{
    {"PostMasterRankingMatching", API::PostMasterRankingMatching}};
// The text comes before the number. Since the types differ, swapped arguments don't pass unnoticed
// as easily as two texts.
inline constexpr ApiCall<GetMasterQuestPuzzleStartResponse, Text, int32_t> GetMasterQuestPuzzleStart{
    {"GetMasterQuestPuzzleStart", API::GetMasterQuestPuzzleStart}};
// Not marked ReleaseFirst: the name is still taken during the callback, so sending another result
// from there is refused.
inline constexpr ApiCall<ResponseBase, PostMasterQuestPuzzleFinishRequest> PostMasterQuestPuzzleFinish{
    {"PostMasterQuestPuzzleFinish", API::PostMasterQuestPuzzleFinish}};
// The inputs have the same types as those of GetMasterQuestPuzzleStart, but the response is
// another record.
inline constexpr ApiCall<GetMasterRankingResponse, Text, int32_t> GetMasterRanking{
    {"GetMasterRanking", API::GetMasterRanking}};
inline constexpr ApiCall<ResponseBase, PutMasterRankingRibbonRequest> PutMasterRankingRibbon{
    {"PutMasterRankingRibbon", API::PutMasterRankingRibbon}};
// ReleaseFirst matters if the callback asks for a match again. Without the mark, that call would
// return false.
inline constexpr ApiCall<PostCompetitionRankingMatchingResponse, PostCompetitionRankingMatchingRequest>
    PostCompetitionRankingMatching{
        {"PostCompetitionRankingMatching", API::PostCompetitionRankingMatching, Kind::Asked, Kind::ReleaseFirst}};
// Each contest below has its own operation and name but shares these records, so the same code can
// fill in and read the results.
inline constexpr ApiCall<PostCompetitionPuzzleFinishResponse, PostCompetitionPuzzleFinishRequest>
    PostCompetitionPuzzleFinish{{"PostCompetitionPuzzleFinish", API::PostCompetitionPuzzleFinish}};
// The text is the only input. The rankings of two contests can't be loaded at the same time under
// this name.
inline constexpr ApiCall<GetCompetitionRankingResponse, Text> GetCompetitionRanking{
    {"GetCompetitionRanking", API::GetCompetitionRanking}};
// Takes a number, whereas the ranking takes a text.
inline constexpr ApiCall<GetCompetitionPuzzleStartResponse, int32_t> GetCompetitionPuzzleStart{
    {"GetCompetitionPuzzleStart", API::GetCompetitionPuzzleStart}};
inline constexpr ApiCall<GetCompetitionRankingRewardResponse, Text> GetCompetitionRankingReward{
    {"GetCompetitionRankingReward", API::GetCompetitionRankingReward}};
// Has the same records as PostCompetitionRankingMatching. The separate name keeps a match for one
// contest from blocking the other.
inline constexpr ApiCall<PostCompetitionRankingMatchingResponse, PostCompetitionRankingMatchingRequest>
    PostCompetitionRaceRankingMatching{{"PostCompetitionRaceRankingMatching", API::PostCompetitionRaceRankingMatching,
                                        Kind::Asked, Kind::ReleaseFirst}};
inline constexpr ApiCall<GetCompetitionPuzzleStartResponse, int32_t> GetCompetitionRacePuzzleStart{
    {"GetCompetitionRacePuzzleStart", API::GetCompetitionRacePuzzleStart}};
inline constexpr ApiCall<PostCompetitionPuzzleFinishResponse, PostCompetitionPuzzleFinishRequest>
    PostCompetitionRacePuzzleFinish{{"PostCompetitionRacePuzzleFinish", API::PostCompetitionRacePuzzleFinish}};
inline constexpr ApiCall<GetCompetitionRankingResponse, Text> GetCompetitionRaceRanking{
    {"GetCompetitionRaceRanking", API::GetCompetitionRaceRanking}};
// The race has this additional request, with a record that no other constant here uses.
inline constexpr ApiCall<ResponseBase, PostCompetitionRankingFinishRequest> PutCompetitionRaceRankingFinish{
    {"PutCompetitionRaceRankingFinish", API::PutCompetitionRaceRankingFinish}};
// The third contest with the same records for matching, again released before its callback.
inline constexpr ApiCall<PostCompetitionRankingMatchingResponse, PostCompetitionRankingMatchingRequest>
    PostCompetitionEatingRankingMatching{{"PostCompetitionEatingRankingMatching",
                                          API::PostCompetitionEatingRankingMatching, Kind::Asked, Kind::ReleaseFirst}};
inline constexpr ApiCall<GetCompetitionPuzzleStartResponse, int32_t> GetCompetitionEatingPuzzleStart{
    {"GetCompetitionEatingPuzzleStart", API::GetCompetitionEatingPuzzleStart}};
inline constexpr ApiCall<PostCompetitionPuzzleFinishResponse, PostCompetitionPuzzleFinishRequest>
    PostCompetitionEatingPuzzleFinish{{"PostCompetitionEatingPuzzleFinish", API::PostCompetitionEatingPuzzleFinish}};
// Sends another record than the matching but gets the same type of response, so one callback can
// serve both.
inline constexpr ApiCall<PostCompetitionRankingMatchingResponse, PutCompetitionRankingMatchingPartnerRequest>
    PutCompetitionEatingRankingMatchingPartner{{"PutCompetitionEatingRankingMatchingPartner",
                                                API::PutCompetitionEatingRankingMatchingPartner, Kind::Asked,
                                                Kind::ReleaseFirst}};
// The callback may ask for the status again right away. Between two such requests the name is
// free, so another caller may get in first and make that call return false.
inline constexpr ApiCall<PostRaidStatusResponse, PostRaidStatusRequest> PostRaidStatus{
    {"PostRaidStatus", API::PostRaidStatus, Kind::Asked, Kind::ReleaseFirst}};
// A change made while an earlier one is running is refused, not queued. Since the name is released
// first, the callback can send the latest team.
inline constexpr ApiCall<PostRaidTeamEditResponse, PostRaidTeamEditRequest> PostRaidTeamEdit{
    {"PostRaidTeamEdit", API::PostRaidTeamEdit, Kind::Asked, Kind::ReleaseFirst}};
// The callback can send the next one itself, which keeps several of them in order.
inline constexpr ApiCall<ResponseBase, PostRaidHeartRequest> PostRaidHeart{
    {"PostRaidHeart", API::PostRaidHeart, Kind::Asked, Kind::ReleaseFirst}};
// Two texts, whose order the compiler can't check.
inline constexpr ApiCall<GetRaidPuzzleStartResponse, Text, Text> GetRaidPuzzleStart{
    {"GetRaidPuzzleStart", API::GetRaidPuzzleStart, Kind::Asked, Kind::ReleaseFirst}};
// If the failure callback is called, the name is already free and the result can be sent again
// from there.
inline constexpr ApiCall<ResponseBase, PostRaidPuzzleFinishRequest> PostRaidPuzzleFinish{
    {"PostRaidPuzzleFinish", API::PostRaidPuzzleFinish, Kind::Asked, Kind::ReleaseFirst}};
// Doesn't wait for PostRaidPuzzleFinish, since the names differ. The caller has to keep the order.
inline constexpr ApiCall<ResponseBase, PostRaidDoubleUpRequest> PostRaidPuzzleDoubleUp{
    {"PostRaidPuzzleDoubleUp", API::PostRaidPuzzleDoubleUp, Kind::Asked, Kind::ReleaseFirst}};
// Takes one number, and its callback may ask with another one at once.
inline constexpr ApiCall<GetCandidateFriendsResponse, int32_t> GetRaidFriendsCandidates{
    {"GetRaidFriendsCandidates", API::GetRaidFriendsCandidates, Kind::Asked, Kind::ReleaseFirst}};
// Reading and writing the status use different names. A read sent during a write may therefore
// still return the old status.
inline constexpr ApiCall<GetSearchEventStatusResponse, Text> GetSearchEventStatus{
    {"GetSearchEventStatus", API::GetSearchEventStatus, Kind::Asked, Kind::ReleaseFirst}};
inline constexpr ApiCall<ResponseBase, PutSearchEventStatusRequest> PutSearchEventStatus{
    {"PutSearchEventStatus", API::PutSearchEventStatus, Kind::Asked, Kind::ReleaseFirst}};
// Until the response arrives, further digs are refused. The callback can start the next one.
inline constexpr ApiCall<PostSearchEventDigResponse, PostSearchEventDigRequest> PostSearchEventDig{
    {"PostSearchEventDig", API::PostSearchEventDig, Kind::Asked, Kind::ReleaseFirst}};
// Refused while another vote is running, but the callback of one vote can send the next.
inline constexpr ApiCall<ResponseBase, PutVoteSingleRequest> PutVoteSingle{
    {"PutVoteSingle", API::PutVoteSingle, Kind::Asked, Kind::ReleaseFirst}};

} // namespace ApiRequest

} // namespace tavro_App_API
