/*
 * Hands a player the letters from data/mail.json that are addressed to everybody or to their
 * support ID. Presents go through SendPresent, while restorations and confiscations become records
 * of their own, keyed by the letter's id, until the game fetches and acknowledges them.
 */
#include "Mail.h"

#include "Accounts.h"
#include "DataFile.h"

using namespace tavro_App_API;

DESCRIBE(Letter, FIELD(Id), FIELD(To), FIELD(Present), FIELD(Restoration), FIELD(Confiscation));

void Deliver(Store& data, const Text& player, const List<Letter>& letters, int64_t now) {
    const Text supportId = GetAccount(data, player).SupportID;
    for (const Letter& letter : letters) {
        if ((letter.To != "everybody" && letter.To != supportId) ||
            !data.GetText(player, "letter", letter.Id).IsAbsent())
            continue;
        // This mark stops a later call from delivering the letter again. It also makes a second
        // letter with the same id in this list count as delivered.
        data.PutText(player, "letter", letter.Id, "1");
        if (letter.Present) SendPresent(data, player, *letter.Present);
        if (letter.Restoration) {
            const Text json =
                Json::Write(TypeOf<RestorePresentData>, letter.Restoration.Get(), Json::Form::WithoutAbsent);
            data.Put(player, "restore", letter.Id, RestoreData{.Data = json, .RestoreID = letter.Id});
        }
        if (letter.Confiscation) {
            Confiscate order = *letter.Confiscation;
            // Replaces whatever the file gives, so the order carries the same id as its record.
            order.UniqueID = letter.Id;
            order.CreatedAt = order.UpdatedAt = now;
            data.Put(player, "confiscate", letter.Id, order);
        }
    }
}

void DeliverMail(Store& data, const Text& player, int64_t now) {
    // Reads the file each time, so that letters can be added while the server runs.
    constexpr const char* File = "mail.json";
    Deliver(data, player, DataFile::ReadEntries<Letter>(File, DataFile::Read(File)), now);
}
