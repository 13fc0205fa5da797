/*
 * Holds the table that turns the number of a request into its method, address, record types and
 * expected statuses. Of finds a row directly by its number, so the rows must stand in the order of
 * the API enum, which is checked at compile time. When a response arrives, AnswerTo chooses the
 * record type for its status from the same row. The table is constant and is shared by all
 * callers, who get references into it and no copies.
 */
#include "server/Endpoint.h"

#include "engine/web/WebRequest.h"
#include "server/Api.h"
#include "server/records/BackupRecords.h"
#include "server/records/ContestRecords.h"
#include "server/records/FriendRecords.h"
#include "server/records/GoodsRecords.h"
#include "server/records/LoginBonusRecords.h"
#include "server/records/ProfileRecords.h"
#include "server/records/SessionRecords.h"

namespace AppServer {
namespace {

using namespace tavro_App_API;

// Builds the description of a response from a single type, so that Type and Make can't disagree.
// Make is a lambda without captures, which converts to a plain function pointer and keeps the
// table constexpr; each call creates a new record. T must derive from ResponseBase. Gives<> stands
// for a response without fields of its own.
template <class T = ResponseBase>
constexpr Endpoint::Record Gives = {&TypeOf<T>, []() -> Shared<ResponseBase> { return New<T>(); }};
// The record to be sent needs only its type and no Make, because the caller brings the filled
// record as an Input.
template <class T>
constexpr const TypeInfo* Takes = &TypeOf<T>;
// Holds the place of the body in rows that send no record but must still name their statuses,
// since the arguments are given by position. GetMaintenanceCheck is an example.
constexpr const TypeInfo* Nothing = nullptr;

// Exists only to give the rows default arguments. It must not get fields of its own: the table
// stores Endpoint objects, so each Row is cut down to its base when it is copied there.
struct Row : Endpoint {
    // The defaults describe the plainest request: a bare ResponseBase as the answer, no body, the
    // Common statuses and a versioned path. Statuses come in as int, because combining Status
    // values with | yields an int. The cast to uint8_t loses nothing, as all seven bits together
    // make 127, which is what PostLogin uses.
    constexpr Row(AppServer::API id, WebMethod method, const char* path, Record answer = Gives<>,
                  const TypeInfo* body = Nothing, int statuses = Common, bool isVersioned = true)
        : Endpoint{id, method, path, answer, body, uint8_t(statuses), isVersioned} {}
};

// The enum is only declared in Endpoint.h; its values come from WebRequest.h.
constexpr WebMethod Get = WebMethod::Get, Post = WebMethod::Post, Put = WebMethod::Put;
// Common contains neither S201 nor S403, so rows that expect these must add them. Errors alone
// contains no success at all: PostFriendRequestsFromMeSend combines it with S201, so there a 200
// has no record, while a 201 has one.
constexpr int S200 = Endpoint::S200, S201 = Endpoint::S201, S400 = Endpoint::S400, S403 = Endpoint::S403,
              S500 = Endpoint::S500, S503 = Endpoint::S503, Errors = Endpoint::Errors, Common = Endpoint::Common;
// For paths that must not get the usual beginning. The payment paths carry {appver} and {os} at a
// place of their own, and the version check has them in its query. As this is the last argument,
// such rows must also write out the body and the statuses, even where these are the defaults.
constexpr bool Unversioned = false;

// The order of the rows is part of the lookup: a new row belongs at the position of its number in
// API, and later numbers shift with it. The order within a path matters too, since inputs are
// matched by position. For example, "/raid/puzzle/start?raid_id&stage_id" takes the raid first and
// then the stage, whereas "ab_test_division=1" already has its value and takes no input. Renaming
// or reordering keys changes what callers must pass.
constexpr Endpoint s_Endpoints[] = {
    Row{API::GetCompetitionEatingPuzzleStart, Get, "/competition-eating/puzzle/start?stage_id",
        Gives<GetCompetitionPuzzleStartResponse>},
    Row{API::GetCompetitionEatingRanking, Get, "/competition-eating/ranking?ranking_id",
        Gives<GetCompetitionRankingResponse>},
    Row{API::GetCompetitionRacePuzzleStart, Get, "/competition-race/puzzle/start?stage_id",
        Gives<GetCompetitionPuzzleStartResponse>},
    Row{API::GetCompetitionRaceRanking, Get, "/competition-race/ranking?ranking_id",
        Gives<GetCompetitionRankingResponse>},
    Row{API::GetCompetitionPuzzleStart, Get, "/competition/puzzle/start?stage_id",
        Gives<GetCompetitionPuzzleStartResponse>},
    Row{API::GetCompetitionRanking, Get, "/competition/ranking?ranking_id", Gives<GetCompetitionRankingResponse>},
    Row{API::GetCompetitionRankingReward, Get, "/competition/ranking/reward?ranking_id",
        Gives<GetCompetitionRankingRewardResponse>},
    Row{API::GetConfiscateList, Get, "/confiscate/list", Gives<ConfiscateListResponse>},
    Row{API::GetFriendInvitation, Get, "/friend-invitation", Gives<GetFriendInvitationResponse>},
    Row{API::GetFriendRequestsFromMe, Get, "/friend-requests/from-me", Gives<ReqUserListResponse>},
    Row{API::GetFriendRequestsToMe, Get, "/friend-requests/to-me", Gives<ReqUserListResponse>},
    Row{API::GetFriends, Get, "/friends", Gives<FriendListResponse>},
    Row{API::GetGamedataBackup, Get, "/gamedata/backup", Gives<LoadGameDataResponse>},
    Row{API::GetGamedataRecover, Get, "/gamedata/recover", Gives<LoadGameDataResponse>},
    Row{API::GetGamedataVerify, Get, "/gamedata/verify?Level&MasterQuestLevel&TotalGem", Gives<VerifyGameDataResponse>},
    Row{API::GetLoginBonuses, Get, "/login/bonuses?ab_test_division=1", Gives<LoginBonusResponse>},
    Row{API::GetLoginBonusesBeginnerProgress, Get, "/login/bonuses/beginner/progress?ab_test_division=1",
        Gives<LoginBonusBeginnerResponse>},
    Row{API::GetLoginBonusesIndividual, Get, "/login/bonuses/individual?event_id", Gives<GetIndividualResponse>},
    Row{API::GetLoginBonusesIndividualList, Get, "/login/bonuses/individual/list", Gives<GetIndividualListResponse>},
    Row{API::GetMaintenanceCheck, Get, "/maintenance-check", Gives<MaintenanceResponse>, Nothing, S200 | S503},
    Row{API::GetMasterQuestPuzzleStart, Get, "/master-quests/puzzle/start?master_ranking_id&stage_id",
        Gives<GetMasterQuestPuzzleStartResponse>},
    Row{API::GetMasterRanking, Get, "/master-quests/ranking?master_ranking_id&master_ranking_count",
        Gives<GetMasterRankingResponse>},
    Row{API::GetMigrateLinked, Get, "/migrate/linked-id", Gives<GetMigrateLinkedResponse>},
    Row{API::GetUserByBackupCode, Get, "/migrate/user/backup-code?SupportID&BackupCode", Gives<MigrateUserResponse>},
    Row{API::GetUserByLinkedID, Get, "/migrate/user/linked-id?LinkedName&LinkedID", Gives<MigrateUserResponse>},
    Row{API::GetPaymentSubscription, Get, "/payment/{appver}/{os}/subscription?uuid&product_id&purchase_unique_id",
        Gives<GetSubscriptionResponse>, Nothing, Common, Unversioned},
    Row{API::GetPaymentUserExist, Get, "/payment/{appver}/{os}/user/exist?uuid", Gives<>, Nothing, Common, Unversioned},
    Row{API::GetPresents, Get, "/presents", Gives<GetPresentsResponse>},
    Row{API::GetPresentRestore, Get, "/presents/restore", Gives<GetRestorePresentsResponse>},
    Row{API::GetPromotionCodeExternalStock, Get, "/promotion/code/external/stock?external_project_id",
        Gives<ExternalPromotionCodeStockResponse>},
    Row{API::GetRaidFriendsCandidates, Get, "/raid/friends/candidates?max_num", Gives<GetCandidateFriendsResponse>},
    Row{API::GetRaidPuzzleStart, Get, "/raid/puzzle/start?raid_id&stage_id", Gives<GetRaidPuzzleStartResponse>},
    Row{API::GetSchedules, Get, "/schedules", Gives<ScheduleResponse>},
    Row{API::GetSchedulesAnnounce, Get, "/schedules/announce", Gives<ScheduleResponse>},
    Row{API::GetSearchEventStatus, Get, "/search-event/status?event_id", Gives<GetSearchEventStatusResponse>},
    Row{API::GetActivity, Get, "/users/activity?friend_id", Gives<GetActivityResponse>},
    Row{API::GetMewkin, Get, "/users/mewkin?friend_id&mewkin_hash", Gives<GetMewkinResponse>},
    Row{API::GetUsersDetail, Get, "/users/detail?friend_id", Gives<GetUserDetailResponse>},
    Row{API::GetIsland, Get, "/users/island?friend_id&island_hash", Gives<GetIslandResponse>},
    Row{API::GetRandomUsers, Get, "/users/random", Gives<RandomFriendResponse>},
    Row{API::GetUsersSearch, Get, "/users/search?FriendID", Gives<UserInfoResponse>},
    Row{API::GetVersionCheck, Get, "/version-check?os={os}&appver={appver}", Gives<VersionCheckResponse>, Nothing,
        S200 | S503, Unversioned},
    Row{API::GetVisitor, Get, "/visitor?limit", Gives<GetVisitorResponse>},
    Row{API::GetWordsCheck, Get, "/words/check?Word", Gives<NgWordCheckResponse>},
    Row{API::PostAgreementCollectDataRefuse, Post, "/agreement/collect-data/{}/refuse"},
    Row{API::PostCompetitionEatingPuzzleFinish, Post, "/competition-eating/puzzle/finish",
        Gives<PostCompetitionPuzzleFinishResponse>, Takes<PostCompetitionPuzzleFinishRequest>},
    Row{API::PostCompetitionEatingRankingMatching, Post, "/competition-eating/ranking/matching",
        Gives<PostCompetitionRankingMatchingResponse>, Takes<PostCompetitionRankingMatchingRequest>},
    Row{API::PostCompetitionRacePuzzleFinish, Post, "/competition-race/puzzle/finish",
        Gives<PostCompetitionPuzzleFinishResponse>, Takes<PostCompetitionPuzzleFinishRequest>},
    Row{API::PostCompetitionRaceRankingMatching, Post, "/competition-race/ranking/matching",
        Gives<PostCompetitionRankingMatchingResponse>, Takes<PostCompetitionRankingMatchingRequest>},
    Row{API::PostCompetitionPuzzleFinish, Post, "/competition/puzzle/finish",
        Gives<PostCompetitionPuzzleFinishResponse>, Takes<PostCompetitionPuzzleFinishRequest>},
    Row{API::PostCompetitionRankingMatching, Post, "/competition/ranking/matching",
        Gives<PostCompetitionRankingMatchingResponse>, Takes<PostCompetitionRankingMatchingRequest>},
    Row{API::PostFriendInvitationAccept, Post, "/friend-invitation/accept", Gives<FriendInvitationAcceptResponse>,
        Takes<FriendInvitationAcceptRequest>},
    Row{API::PostFriendRequestsFromMeSendMulti, Post, "/friend-requests/from-me/send/multi",
        Gives<PostFriendRequestsFromMeSendMultiResponse>, Takes<PostFriendRequestsFromMeSendMultiRequest>},
    Row{API::PostFriendRequestsFromMeSend, Post, "/friend-requests/from-me/{}/send", Gives<>, Nothing, Errors | S201},
    Row{API::PostGamedataTransactionFinish, Post, "/gamedata/transaction/finish", Gives<>,
        Takes<FinishGameDataTransactionRequest>},
    Row{API::PostGamedataTransactionStart, Post, "/gamedata/transaction/start",
        Gives<StartGameDataTransactionResponse>},
    Row{API::PostLogin, Post, "/login", Gives<LoginDevicesResponse>, Takes<LoginDevicesRequest>, Common | S201 | S403},
    Row{API::PostMasterQuestPuzzleFinish, Post, "/master-quests/puzzle/finish", Gives<>,
        Takes<PostMasterQuestPuzzleFinishRequest>},
    Row{API::PostMasterRankingMatching, Post, "/master-quests/ranking/matching",
        Gives<PostMasterRankingMatchingResponse>, Takes<PostMasterRankingMatchingRequest>},
    Row{API::PostMigrateBackupCode, Post, "/migrate/backup-code", Gives<BackupCodeResponse>},
    Row{API::PostMigrateQuickStart, Post, "/migrate/quick-start", Gives<PostQuickStartResponse>,
        Takes<PostQuickStartRequest>},
    Row{API::PostMigrateRestoreFinishByBackupCode, Post, "/migrate/restore/backup-code/finish", Gives<>,
        Takes<RestoreFinishByBackupCodeRequest>},
    Row{API::PostMigrateRestoreStartByBackupCode, Post, "/migrate/restore/backup-code/start",
        Gives<RestoreStartResponse>, Takes<RestoreStartByBackupCodeRequest>},
    Row{API::PostMigrateRestoreFinishByLinkedID, Post, "/migrate/restore/linked-id/finish", Gives<>,
        Takes<RestoreFinishByLinkedIDRequest>},
    Row{API::PostMigrateRestoreStartByLinkedID, Post, "/migrate/restore/linked-id/start", Gives<RestoreStartResponse>,
        Takes<RestoreStartByLinkedIDRequest>},
    Row{API::PostPaymentReceiptAck, Post, "/payment/{appver}/{os}/receipt/ack", Gives<>, Takes<PostReceiptAckRequest>,
        Common, Unversioned},
    Row{API::PostPaymentVerifyReceipt, Post, "/payment/{appver}/{os}/receipt/verify", Gives<PostVerifyReceiptResponse>,
        Takes<PostVerifyReceiptRequest>, Common, Unversioned},
    Row{API::PostPaymentVerifyTransaction, Post, "/payment/{appver}/{os}/transaction/verify",
        Gives<PostVerifyTransactionResponse>, Takes<PostVerifyTransactionRequest>, Common, Unversioned},
    Row{API::PostPresentsAck, Post, "/presents/ack", Gives<>, Takes<PresentAckRequest>},
    Row{API::PostPromotionCodeExternalAllocation, Post, "/promotion/code/external/allocation",
        Gives<AllocateExternalPromotionCodeResponse>, Takes<AllocateExternalPromotionCodeRequest>},
    Row{API::PostPromotionCodeUse, Post, "/promotion/code/use", Gives<PromotionCodeUseResponse>,
        Takes<PromotionCodeUseRequest>},
    Row{API::PostRaidHeart, Post, "/raid/heart", Gives<>, Takes<PostRaidHeartRequest>},
    Row{API::PostRaidPuzzleDoubleUp, Post, "/raid/puzzle/double-up", Gives<>, Takes<PostRaidDoubleUpRequest>},
    Row{API::PostRaidPuzzleFinish, Post, "/raid/puzzle/finish", Gives<>, Takes<PostRaidPuzzleFinishRequest>},
    Row{API::PostRaidStatus, Post, "/raid/status", Gives<PostRaidStatusResponse>, Takes<PostRaidStatusRequest>},
    Row{API::PostRaidTeamEdit, Post, "/raid/team/edit", Gives<PostRaidTeamEditResponse>,
        Takes<PostRaidTeamEditRequest>},
    Row{API::PostSearchEventDig, Post, "/search-event/dig", Gives<PostSearchEventDigResponse>,
        Takes<PostSearchEventDigRequest>},
    Row{API::PostUsersProfiles, Post, "/users/profile", Gives<UsersProfileResponse>, Takes<UsersProfileRequest>},
    Row{API::PostVersionUpdateConvert, Post, "/version-update/convert", Gives<>, Takes<VersionUpdateConvertRequest>},
    Row{API::PutActionLog, Put, "/action-log", Gives<>, Takes<PutActionLogRequest>, S200 | S400 | S500, Unversioned},
    Row{API::PutCompetitionEatingRankingMatchingPartner, Put, "/competition-eating/ranking/matching/partner",
        Gives<PostCompetitionRankingMatchingResponse>, Takes<PutCompetitionRankingMatchingPartnerRequest>},
    Row{API::PutCompetitionRaceRankingFinish, Put, "/competition-race/ranking/finish", Gives<>,
        Takes<PostCompetitionRankingFinishRequest>},
    Row{API::PutDebugCompetitionReset, Put, "/debug/competition/reset", Gives<>,
        Takes<PutDebugCompetitionResetRequest>},
    Row{API::PutDebugSearchEventReset, Put, "/debug/search-event/reset", Gives<>,
        Takes<PutDebugSearchEventResetRequest>},
    Row{API::PutFriendInvitationComplete, Put, "/friend-invitation/complete"},
    Row{API::PutFriendRequestsFromMeCancel, Put, "/friend-requests/from-me/{}/cancel"},
    Row{API::PutFriendRequestsToMeAccept, Put, "/friend-requests/to-me/{}/accept"},
    Row{API::PutFriendRequestsToMeRefuse, Put, "/friend-requests/to-me/{}/refuse"},
    Row{API::PutFriendsGoodSendAll, Put, "/friends/good/send/all"},
    Row{API::SendGood, Put, "/friends/good/{}/send"},
    Row{API::PutFriendsCancel, Put, "/friends/{}/cancel"},
    Row{API::PutGamedataBackup, Put, "/gamedata/backup", Gives<>, Takes<SaveGameDataRequest>},
    Row{API::PutGamedataTransactionBackup, Put, "/gamedata/transaction/backup", Gives<>,
        Takes<TransactionSaveGameDataRequest>},
    Row{API::PutLoginAck, Put, "/login/ack", Gives<>, Nothing, Common | S403},
    Row{API::PutLoginBonusesAck, Put, "/login/bonuses/ack", Gives<>, Takes<LoginBonusAckRequest>},
    Row{API::PutLoginBonusesActivate, Put, "/login/bonuses/activate", Gives<>, Takes<LoginBonusActivateRequest>},
    Row{API::PutActivity, Put, "/me/activity", Gives<>, Takes<PutActivityRequest>},
    Row{API::PutMewkin, Put, "/me/mewkin", Gives<>, Takes<PutMewkinRequest>},
    Row{API::PutMeCountry, Put, "/me/country", Gives<>, Takes<CountryUpdateRequest>},
    Row{API::PutCurrency, Put, "/me/currency", Gives<>, Takes<PutCurrencyRequest>},
    Row{API::MeAllDelete, Put, "/me/delete/all"},
    Row{API::PutDictionaryCount, Put, "/me/dictionary-count", Gives<>, Takes<PutDictionaryCountRequest>},
    Row{API::PutExtraItem, Put, "/me/extra-item", Gives<>, Takes<PutExtraItemRequest>},
    Row{API::PutHonorReward, Put, "/me/honor-reward", Gives<>, Takes<PutHonorRewardRequest>},
    Row{API::PutMeIdfa, Put, "/me/idfa", Gives<>, Takes<IdfaUpdateRequest>},
    Row{API::PutIsland, Put, "/me/island", Gives<>, Takes<PutIslandRequest>},
    Row{API::PutLevel, Put, "/me/level", Gives<>, Takes<PutLevelRequest>},
    Row{API::PutMasterRankingRibbon, Put, "/me/master-ranking-ribbon", Gives<>, Takes<PutMasterRankingRibbonRequest>},
    Row{API::PutMeRirePower, Put, "/me/rire-power", Gives<>, Takes<PutRirePowerRequest>},
    Row{API::PutPlayTime, Put, "/me/play-time", Gives<>, Takes<PutPlayTimeRequest>},
    Row{API::PutMeProfile, Put, "/me/profile", Gives<>, Takes<UserInfoUpdateRequest>},
    Row{API::PutMigrateAppleRefreshToken, Put, "/migrate/apple/refresh-token", Gives<>,
        Takes<PutAppleRefreshTokenRequest>},
    Row{API::PutCancelMigrateLinkedID, Put, "/migrate/linked-id/cancel", Gives<>, Takes<CancelLinkedIDRequest>},
    Row{API::PutRegisterMigrateLinkedID, Put, "/migrate/linked-id/register", Gives<>, Takes<LinkedIDRequest>},
    Row{API::PutPresentRestoreAck, Put, "/presents/restore/ack", Gives<>, Takes<PutRestorePresentsRequest>},
    Row{API::PutSearchEventStatus, Put, "/search-event/status", Gives<>, Takes<PutSearchEventStatusRequest>},
    Row{API::PutVoteSingle, Put, "/vote/single", Gives<>, Takes<PutVoteSingleRequest>},
};

// Returns the API number that belongs to a row. One number, the one just before
// PostMigrateBackupCode, has no row, so from there on the numbers are one ahead of the rows.
// PostMasterRankingMatching is row 58 and number 58, but PostMigrateBackupCode is row 59 and
// number 60. Of does the reverse, so both must be changed together if a gap is added or closed.
constexpr int NumberOf(size_t row) { return int(row) + (row >= size_t(API::PostMigrateBackupCode) - 1); }
// Evaluated by the compiler, so a misplaced row stops the build instead of sending a request to
// the wrong address. It goes over the rows and not over the enum: a number added at the end of API
// needs a row as well, which this check can't notice.
static_assert(
    [] {
        // If GetFriends and GetGamedataBackup changed places, row 11 would hold number 12 and the
        // check would fail there.
        for (size_t i = 0; i < std::size(s_Endpoints); ++i)
            if (int(s_Endpoints[i].Id) != NumberOf(i)) return false;
        return true;
    }(),
    "The rows stand in the order of the numbers.");

} // namespace

// The span covers static data and stays valid while the program runs. Callers should use the Id of
// an element and not its index as the number, since the two differ from row 59 on.
std::span<const Endpoint> Endpoint::All() { return s_Endpoints; }

// Takes one off the numbers from PostMigrateBackupCode on, to close the gap: number 58 gives row
// 58, and number 60 gives row 59. There is no range check, so the id must be one that has a row;
// number 59 has none.
const Endpoint& Endpoint::Of(AppServer::API id) { return s_Endpoints[int(id) - (id >= API::PostMigrateBackupCode)]; }

// A type is returned only if the status is known here and the row lists it. With 403, PostLogin
// gives ErrorResponse, but GetFriends gives an empty record, because Common lacks S403. The
// negative State values, such as TIMEOUT, match nothing and give an empty record too.
Endpoint::Record Endpoint::AnswerTo(int status) const {
    // Links HTTP statuses to their bits, which can't be calculated from the numbers. A new Status
    // value needs an entry here, or AnswerTo would never find it; Statuses has room for one more
    // bit.
    constexpr struct {
        int Number;
        Status Bit;
    } Known[] = {{200, S200}, {201, S201}, {400, S400}, {401, S401}, {403, S403}, {500, S500}, {503, S503}};
    for (const auto& known : Known) {
        // The numbers are all different, so a status whose bit isn't set in the row passes through
        // the rest of the loop and ends at the empty record.
        if (known.Number != status || !(Statuses & known.Bit)) continue;
        // Only 200 and 201 get here. They share one type, so a row that allows both, like
        // PostLogin, must expect the same record for either.
        if (status < 300) return Answer;
        // During maintenance, the type doesn't depend on the request: a 503 gives
        // MaintenanceResponse in every row that lists it. The other errors share ErrorResponse.
        return status == 503 ? Gives<MaintenanceResponse> : Gives<ErrorResponse>;
    }
    // Both pointers are null here, so callers must check the record before they use Type or call
    // Make.
    return {};
}

} // namespace AppServer
