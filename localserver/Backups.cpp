/*
 * Keeps the parts of a player's saved game and moves an account to another device. A backup
 * arrives either in one request or in batches, which replace the old backup when the upload is
 * finished. To move an account, the game finds its owner by a backup code or a linked account,
 * starts a restore, downloads the owner's parts and then finishes with the transaction ID from the
 * start. What must last between these calls is in the store: under the player, or under an empty
 * player name where a code, link, session or device has to lead to its owner.
 */
#include "Accounts.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/text/Split.h"
#include "server/Api.h"
#include "server/ApiRequest.h"
#include "server/records/BackupRecords.h"

using AppServer::API;
using namespace tavro_App_API;

namespace {

// Saved and Figures are kinds of records under a player. Restoring belongs to no player: its
// records lead from a session to the owner whose backup it may download.
constexpr const char *Saved = "backup", *Figures = "figures", *Restoring = "restoring";

// Backup codes give access to accounts, so only their digests are stored.
Text DigestOf(const Text& code) { return HexOf(Digest::Sha256(ByteView(code))); }

// Stores each part under its tag, so parts from several calls add up. The figures go straight to
// the player's own record, whatever the kind of the parts, and stay as they were if the request
// has none.
void KeepParts(Call& call, const Text& kind, const List<GameData>& parts, const Shared<GameDataVerifyParam>& figures) {
    for (const GameData& part : parts) call.Keep(kind.Str().c_str(), part.DataTag, part);
    if (figures) call.Keep(Figures, "", *figures);
}

// Turns the collected batches into the player's backup. Until this succeeds, the parts of the
// previous backup stay as they are.
void FinishUpload(Call& call) {
    const auto request = call.Read<FinishGameDataTransactionRequest>();
    // The game has repeated the request.
    if (call.Data.GetText(call.Player, "finished-upload", "") == request.TransactionID) return;
    const Text upload = "upload " + request.TransactionID;
    // The request lists the tags that must have arrived. With "a,b" listed and only "a" stored,
    // the call is refused before anything is removed, so the game can still send "b" and finish
    // again.
    const auto parts = call.Data.All<GameData>(call.Player, upload);
    // Refuses an incomplete upload, since it must not replace a complete backup.
    for (const Text& tag : Split(request.DataTags, ","))
        if (!parts.Find([&](const auto& part) { return part.first == tag; })) throw Refusal{400};
    // The old parts go first, since a tag that is missing from the new upload would otherwise
    // survive and mix two states of the game.
    call.Data.RemoveAll(call.Player, Saved);
    for (const auto& [tag, part] : parts) call.Keep(Saved, tag, part);
    call.Data.RemoveAll(call.Player, upload);
    // Remembers the latest finished upload. Its batches are gone by now, so without this record a
    // repeated request would not find its parts and would be refused.
    call.Data.PutText(call.Player, "finished-upload", "", request.TransactionID);
}

// Returns the account that is being restored in this session, or else the session's own player.
Text AccountToRestore(const Call& call) {
    const Text restored = call.Data.GetText("", Restoring, call.Session);
    return restored.IsAbsent() ? call.Player : restored;
}

// The owner is determined anew at each call, because it depends on the session. As the parameter
// is a plain function pointer, a lambda passed here can't capture anything.
Operation GivesBackup(Text (*owner)(const Call& call)) {
    return Does<LoadGameDataResponse>([owner](Call& call, LoadGameDataResponse& answer) {
        answer.Data = List<GameData>::Empty();
        for (const auto& [tag, part] : call.Data.All<GameData>(owner(call), Saved)) answer.Data.Add(part);
    });
}

// Return the account behind a backup code or a linked account of another service.
Text OwnerOfCode(const Call& call, const Text& supportId, const Text& code) {
    const Text owner = call.Data.GetText("", "backup-code", DigestOf(code));
    // A code counts only together with the support ID of its account. An unknown code and a wrong
    // support ID get the same refusal.
    if (owner.IsAbsent() || GetAccount(call.Data, owner).SupportID != supportId)
        throw Refusal{400, ApiRequest::GETMIGRATEINFO_CODE_INVALIDCODE};
    return owner;
}
Text OwnerOfLink(const Call& call, const Text& name, const Text& id) {
    const Text owner = call.Data.GetText("", "linked " + name, id);
    if (owner.IsAbsent()) throw Refusal{400, ApiRequest::GETMIGRATEINFO_CODE_INVALIDCODE};
    return owner;
}

// A link consists of two records, from the ID to the player and from the player to the ID. The ID
// is read from the second one, so that one must be removed last.
void Unlink(Store& data, const Text& player, const Text& name) {
    data.Remove("", "linked " + name, data.GetText(player, "linked", name));
    data.Remove(player, "linked", name);
}

// A template, because the answers to a lookup and to a quick start are different types with the
// same fields. The figures are those the game sent with its latest upload; they are not calculated
// from the parts. Free and paid currency are added up: 120 and 30 are shown as 150.
template <class Answer>
void Describe(const Call& call, const Text& owner, Answer& answer) {
    const auto figures = call.Data.Get<GameDataVerifyParam>(owner, Figures, "");
    answer.SupportID = GetAccount(call.Data, owner).SupportID;
    answer.UserName = GetProfile(call.Data, owner).Name;
    answer.Level = figures.Level;
    answer.MasterQuestLevel = figures.MasterQuestLevel;
    answer.CurrencyCount = figures.FreeCurrency + figures.PaidCurrency;
    answer.DictionaryCount = figures.DictionaryCount;
    answer.PlayTime = figures.PlayTime;
}

// While a restore runs, the session downloads the owner's backup, but all its other calls concern its own player.
// Finishing it moves the owner's account to the device. Both requests may arrive twice, since the game repeats those
// without a response.
void StartRestore(Call& call, const Text& owner, RestoreStartResponse& answer) {
    // An owner has one valid transaction at a time. A second start, from this or another session,
    // removes the first, so finishing needs the ID from the latest response.
    answer.TransactionID = RandomCode(4);
    call.Data.RemoveAll(owner, "restore-to");
    call.Data.PutText(owner, "restore-to", answer.TransactionID, call.Session);
    call.Data.PutText("", Restoring, call.Session, owner);
}
void FinishRestore(Call& call, const Text& transaction) {
    // The owner is read before the restoring record is removed below. When the request is
    // repeated, that record is gone, but the session then belongs to the owner, so the same
    // account results.
    const Text owner = AccountToRestore(call), device = call.Data.GetText("", "session-device", call.Session);
    // The transaction must have been started by this very session. The record is not removed
    // afterwards, since a repeated request has to pass this check too.
    if (call.Data.GetText(owner, "restore-to", transaction) != call.Session) throw Refusal{400};
    Account account = GetAccount(call.Data, owner);
    // False if the account is already on this device, as when the request is repeated. Then no
    // device has to be told of a move.
    if (account.Uuid != device) {
        call.Data.Remove("", "device", account.Uuid);
        call.Data.PutText("", "moved", account.Uuid, owner); // the old device is told at its next log-in
    }
    // From now on the device leads to the restored account instead of the one it had before.
    call.Data.PutText("", "device", device, owner);
    // Needed when an account returns. If it moved from device P to Q and now back to P, P still
    // bears the mark of the first move and would be told at its log-in that the account is
    // elsewhere.
    call.Data.Remove("", "moved", device);
    account.Uuid = device;
    call.Data.Put(owner, "account", "", account);
    call.Data.Remove("", Restoring, call.Session);
    // The session keeps its ID but changes its player, so the player it had before must give it up
    // first.
    if (owner != call.Player) {
        call.Data.Remove(call.Player, "session", "");
        StartSession(call.Data, owner, call.Session, device);
    }
}

// Returns a new backup code for the account, and invalidates the old one.
Text NewBackupCode(Call& call, const Text& owner) {
    // Four groups without their hyphens, since the digest is taken of exactly the text the game
    // sends back. The old value is already a digest, and so it names the record to remove although
    // the old code itself is not known.
    const Text code = RandomCode(4).Replace("-", ""), old = call.Data.GetText(owner, "backup-code", "");
    if (!old.IsAbsent()) call.Data.Remove("", "backup-code", old);
    call.Data.PutText(owner, "backup-code", "", DigestOf(code));
    call.Data.PutText("", "backup-code", DigestOf(code), owner);
    return code;
}

} // namespace

// The handlers keep no state of their own, so the order in which they are registered doesn't
// matter.
void AddBackups(Operations& operations) {
    operations.Put(API::GetGamedataVerify,
                   Does<VerifyGameDataResponse>([](Call&, VerifyGameDataResponse& answer) { answer.IsVerify = true; }));
    // Replaces the backup at once, so one request has to contain all parts. Parts with tags it
    // doesn't mention are dropped.
    operations.Put(API::PutGamedataBackup, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<SaveGameDataRequest>();
                       call.Data.RemoveAll(call.Player, Saved);
                       KeepParts(call, Saved, request.Data, request.VerifyParam);
                   }));
    // Nothing is stored yet. An upload comes into being with its first batch, under the ID given
    // here.
    operations.Put(API::PostGamedataTransactionStart,
                   Does<StartGameDataTransactionResponse>(
                       [](Call&, StartGameDataTransactionResponse& answer) { answer.TransactionID = RandomCode(4); }));
    operations.Put(API::PutGamedataTransactionBackup, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<TransactionSaveGameDataRequest>();
                       KeepParts(call, "upload " + request.TransactionID, request.Data, request.VerifyParam);
                   }));
    operations.Put(API::PostGamedataTransactionFinish,
                   Does<ResponseBase>([](Call& call, ResponseBase&) { FinishUpload(call); }));
    // During a restore this gives the owner's parts, while the next operation gives those of the
    // session's own player.
    operations.Put(API::GetGamedataBackup, GivesBackup(AccountToRestore));
    operations.Put(API::GetGamedataRecover, GivesBackup([](const Call& call) { return call.Player; }));

    operations.Put(API::PostMigrateBackupCode, Does<BackupCodeResponse>([](Call& call, BackupCodeResponse& answer) {
                       answer.BackupCode = NewBackupCode(call, call.Player);
                   }));
    operations.Put(API::GetUserByBackupCode, Does<MigrateUserResponse>([](Call& call, MigrateUserResponse& answer) {
                       Describe(call, OwnerOfCode(call, call.Inputs[0], call.Inputs[1]), answer);
                   }));
    operations.Put(API::PostMigrateRestoreStartByBackupCode,
                   Does<RestoreStartResponse>([](Call& call, RestoreStartResponse& answer) {
                       const auto request = call.Read<RestoreStartByBackupCodeRequest>();
                       StartRestore(call, OwnerOfCode(call, request.SupportID, request.BackupCode), answer);
                   }));
    // The transaction doesn't tell whether it began with a code or a link, so both ways finish
    // alike.
    operations.Put(API::PostMigrateRestoreFinishByBackupCode, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       FinishRestore(call, call.Read<RestoreFinishByBackupCodeRequest>().TransactionID);
                   }));

    operations.Put(API::PutRegisterMigrateLinkedID, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const auto request = call.Read<LinkedIDRequest>();
                       const Text links = "linked " + request.LinkedName;
                       // Removes the player's earlier link to this service first. If the same ID
                       // is registered again, no owner is found below.
                       Unlink(call.Data, call.Player, request.LinkedName);
                       // If A has linked this ID and B registers it, both of A's records must go.
                       // Otherwise A's later cancelling would remove the record that leads to B.
                       if (const Text owner = call.Data.GetText("", links, request.LinkedID); !owner.IsAbsent())
                           Unlink(call.Data, owner, request.LinkedName); // a linked account belongs to one save only
                       call.Data.PutText(call.Player, "linked", request.LinkedName, request.LinkedID);
                       call.Data.PutText("", links, request.LinkedID, call.Player);
                   }));
    operations.Put(API::PutCancelMigrateLinkedID, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       Unlink(call.Data, call.Player, call.Read<CancelLinkedIDRequest>().LinkedName);
                   }));
    operations.Put(API::GetMigrateLinked,
                   Does<GetMigrateLinkedResponse>([](Call& call, GetMigrateLinkedResponse& answer) {
                       // The names must be spelled as the game sends them when it registers a
                       // link, because they are compared as text.
                       const auto linked = [&](const char* name) {
                           const Text id = call.Data.GetText(call.Player, "linked", name);
                           return id.IsAbsent() ? Text("") : id;
                       };
                       answer.AppleID = linked("Apple");
                       answer.OrvaneID = linked("Orvane");
                       answer.FacebookID = linked("Facebook");
                       answer.GoogleID = linked("Google");
                   }));
    operations.Put(API::GetUserByLinkedID, Does<MigrateUserResponse>([](Call& call, MigrateUserResponse& answer) {
                       Describe(call, OwnerOfLink(call, call.Inputs[0], call.Inputs[1]), answer);
                   }));
    operations.Put(API::PostMigrateRestoreStartByLinkedID,
                   Does<RestoreStartResponse>([](Call& call, RestoreStartResponse& answer) {
                       const auto request = call.Read<RestoreStartByLinkedIDRequest>();
                       StartRestore(call, OwnerOfLink(call, request.LinkedName, request.LinkedID), answer);
                   }));
    operations.Put(API::PostMigrateRestoreFinishByLinkedID, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       FinishRestore(call, call.Read<RestoreFinishByLinkedIDRequest>().TransactionID);
                   }));
    // Lets a copy of the game on a new device find the account of the old device.
    operations.Put(API::PostMigrateQuickStart,
                   Does<PostQuickStartResponse>([](Call& call, PostQuickStartResponse& answer) {
                       const Text owner = call.Data.GetText("", "device", call.Read<PostQuickStartRequest>().SrcUUID);
                       answer.SupportID = "";
                       // An unknown device, or an account without saved parts, is offered neither
                       // a profile nor a code.
                       if (owner.IsAbsent() || call.Data.AllTexts(owner, Saved).IsEmpty()) return;
                       Describe(call, owner, answer);
                       // Gives the new device a code with which it can start a restore. A code
                       // that the owner received earlier stops working.
                       answer.BackupCode = NewBackupCode(call, owner);
                   }));
}
