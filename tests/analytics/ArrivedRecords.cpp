/*
 * Unpacks the records from the requests that the test server has heard and matches them against
 * short expected lines. Compare pairs lines and records with the help of Fits and returns the
 * differences as text.
 */
#include "ArrivedRecords.h"

#include "engine/text/Split.h"

// The line is split at spaces and "=", so a value can contain neither. Values are compared as
// JSON, which is why texts need their quotes, as in stage_id="0". Fields that the line leaves out
// are ignored.
static bool Fits(const ArrivedRecord& record, const Text& line) {
    const List<Text> words = Split(line, " ");
    if (record.Kind != words[0]) return false;
    for (int i = 1; i < words.Count(); ++i) {
        const List<Text> field = Split(words[i], "=");
        if (Json::Write(record.Fields[field[0].View()]) != field[1]) return false;
    }
    return true;
}

List<ArrivedRecord> ArrivedRecords(const GameServer& server) {
    List<ArrivedRecord> records = List<ArrivedRecord>::Empty();
    for (const GameServer::Request& request : server.Heard()) {
        if (request.Operation != "PutActionLog") continue;
        const JsonValue body = Json::Parse(request.Body);
        for (const JsonValue& log : body["Logs"].Items())
            records.Add(
                {log["FlagName"].ToText(), log["FlagBody"].ToText(), Json::Parse(log["FlagBody"].ToText().View())});
    }
    return records;
}

Text Compare(List<ArrivedRecord> arrived, std::span<const ExpectedRecord> expected) {
    std::string told;
    for (const auto& [line, times] : expected)
        for (int i = 0; i < times; ++i) {
            // Takes the first record that fits and removes it, so that one record can't satisfy
            // two lines.
            const auto* found = arrived.Find([&](const ArrivedRecord& record) { return Fits(record, line); });
            if (found) arrived.RemoveAt(static_cast<int>(found - arrived.Data()));
            else told += std::string("Missing: ") + line + "\n";
        }
    // Whatever is left was not expected. Its body is cut at "version", where the player's state
    // begins.
    for (const ArrivedRecord& record : arrived)
        told += "Besides: " + record.Kind.Str() + " " +
                std::string(record.Body.View().substr(0, record.Body.View().find("\"version\""))) + "\n";
    return told;
}
