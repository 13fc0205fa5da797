/*
 * Fills the store with simulated players, described in data/players.json, who look like ordinary
 * ones to the rest of the server. MoveIn writes their records under their own ids. After that, Act
 * is called on behalf of a real player and lets the neighbours refresh their profiles, ask for
 * friendship, accept requests and send goods. Contest points aren't stored: PointsAfter derives
 * them from the pace and the elapsed time. All these paths share one list of descriptions, which
 * is read at first use and again by MoveIn.
 */
#include "Neighbours.h"

#include "Accounts.h"
#include "DataFile.h"
#include "Friends.h"
#include "core/ciphers/CryptograpUtil.h"
#include "core/define/Common.h"
#include "core/define/Item.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/events/UserActivityManifest.h"
#include "design/island/VisitIslandData.h"
#include "server/records/ProfileRecords.h"

#include <atomic>
#include <list>
#include <mutex>

using namespace tavro_App_API;

namespace {

constexpr const char* Kind = "neighbour";
constexpr int64_t AcceptSeconds = 60;
constexpr int32_t StrangerPace = 15, MostPace = 59;

struct Neighbour {
    Text FriendID, Name;
    int32_t Level = 0, RirePower = 0;
    int32_t Step = 0;                     // the step that the island has reached
    int32_t Pace = 0;                     // points per round of a contest
    Dict<int32_t, List<int32_t>> Designs; // of the buildings, by section of the island
    VisitMyMewkinData Looks;
    Dict<int32_t, int32_t> Medals; // amounts, by item id
    int32_t Master = 0;            // number of master stages won; each gives a crystal shard
    DESCRIBED(Neighbour);

    void AfterRead() {
        Required(FriendID, "FriendID");
        // ProfileOf divides by a multiple of MostPace + 1 - Pace, so a higher pace could make the
        // divisor zero or negative.
        if (Pace < 0 || Pace > MostPace) ThrowError(ErrorKind::Format, Format("the pace {0} isn't possible", Pace));
    }
};
DESCRIBE(Neighbour, FIELD(FriendID), FIELD(Name), FIELD(Level), FIELD(RirePower), FIELD(Step), FIELD(Pace),
         FIELD(Designs), FIELD(Looks), FIELD(Medals), FIELD(Master));

// Points to the newest list in Describe. Readers take it without the lock.
std::atomic<const List<Neighbour>*> s_Described;

// Reads data/players.json. Keeps the previous descriptions, since tests run several servers at once.
void Describe() {
    static std::mutex s_Lock;
    // A std::list doesn't move its elements when it grows, so references from Described() and
    // pointers from Find stay valid after another reading.
    static std::list<List<Neighbour>> s_All;
    constexpr const char* File = "players.json";
    const std::lock_guard guard(s_Lock);
    s_Described = &s_All.emplace_back(DataFile::ReadEntries<Neighbour>(File, DataFile::Read(File)));
}

const List<Neighbour>& Described() {
    if (!s_Described) Describe();
    return *s_Described;
}

VisitIslandData IslandOf(const Neighbour& neighbour) {
    VisitIslandData island;
    island.Progress = neighbour.Step;
    for (int32_t step = 0; step <= neighbour.Step; ++step) island.ProgressList.Add(step);
    // One companion is there from the start and another joins every 8 steps. Step 20 gives 1 + 20
    // / 8 = 3, so the ids 1 to 3.
    for (int32_t companion = 1; companion <= 1 + neighbour.Step / 8; ++companion)
        island.PossessionMewkinIdList.Add(companion);
    for (const auto& [section, designs] : neighbour.Designs) {
        ChoiceInfo choice;
        for (int32_t place = 0; place < designs.Count(); ++place)
            choice.ChoiceInfoDic.Dictionary()->Put(place, designs[place]);
        island.ChoiceInfoPerSectionDic.Dictionary()->Put(section, choice);
    }
    return island;
}

// Returns the looks of a neighbour's companion. Hat and clothes change every day.
VisitMyMewkinData LooksOf(const Neighbour& neighbour, int64_t now) {
    constexpr int32_t Hats = 110000, HatCount = 7, Clothes = 130000, ClothesCount = 6;
    const auto day = static_cast<int32_t>(GameDay(now));
    VisitMyMewkinData looks = neighbour.Looks;
    // Level and pace shift the cycle, so that neighbours can differ on the same day. On day 20000,
    // level 5 gives 20005 % 7 = 6 and thus hat 110006, and pace 10 gives 20010 % 6 = 0 and thus
    // clothes 130000.
    looks.HelmItemId = Hats + (day + neighbour.Level) % HatCount;
    looks.WearItemId = Clothes + (day + neighbour.Pace) % ClothesCount;
    return looks;
}

// Returns a neighbour's profile. The time of the last log-in lies at most a few hours back, less for those with a
// higher pace.
UserInfoResponse ProfileOf(const Neighbour& neighbour, int64_t now) {
    constexpr int64_t Quarter = 900;
    // Rounds the time down to a multiple of a span that shrinks with the pace: 900 seconds at pace
    // 59, 13500 at pace 45. The result is never later than now.
    const int64_t played = now - now % (Quarter * (MostPace + 1 - neighbour.Pace));
    UserInfoResponse profile;
    profile.FriendID = neighbour.FriendID;
    profile.Name = neighbour.Name;
    profile.Level = neighbour.Level;
    profile.RirePower = neighbour.RirePower;
    profile.AppVersion = Define::Common::Ver;
    profile.MewkinData = Json::Write(LooksOf(neighbour, now));
    profile.LastLogin = static_cast<int32_t>(played);
    using enum UserActivityManifest::TYPE;
    // Names a kind of stage that can be played on any day, since events end.
    const auto quest = neighbour.Master > 0 ? MASTER_QUEST : neighbour.Level % 2 ? SUB_QUEST : QUEST;
    profile.ActivityData = Json::Write(
        UserActivityManifest{.logintime = played, .questtime = played, .questtype = static_cast<int32_t>(quest)});
    profile.HonerRewardList = List<HonorReward>::Empty();
    for (const auto& [medal, count] : neighbour.Medals)
        profile.HonerRewardList.Add({.Amount = count, .HonorID = medal});
    profile.ExtraItemList = List<ExtraItem>::Empty();
    if (neighbour.Master > 0)
        profile.ExtraItemList.Add(
            {.Amount = neighbour.Master, .ItemID = static_cast<int32_t>(Define::Item::Id::CrystalShard)});
    return profile;
}

// Updates the profiles of all neighbours every half hour.
void Live(Store& data, int64_t now) {
    const Text round = ToText(now / Neighbours::RoundSeconds);
    // Compares for equality, so a clock that was set back also starts a new round.
    if (data.GetText("", "neighbours-round", "") == round) return;
    data.PutText("", "neighbours-round", "", round);
    for (const Neighbour& each : Described()) data.Put(each.FriendID, "profile", "", ProfileOf(each, now));
}

} // namespace

void Neighbours::MoveIn(Store& data, int64_t now) {
    Describe();
    for (const Neighbour& each : Described()) {
        const Text& id = each.FriendID;
        // The empty player holds the list of neighbours that All() returns, with the id as the
        // entry's name.
        data.PutText("", Kind, id, "1");
        data.Put(id, "account", "", Account{.FriendID = id, .IsConfirmed = true});
        data.Put(id, "profile", "", ProfileOf(each, now));
        // The text is kept in a variable because the hash must be computed from exactly the text
        // that is stored.
        const Text island = Json::Write(IslandOf(each));
        data.Put(id, "island", "",
                 PutIslandRequest{.IslandData = island, .IslandHash = CryptograpUtil::GetStringCRC(island)});
        data.Put(id, "figures-shown", "",
                 PutRirePowerRequest{
                     .BuildingCount = each.Step / 6, .CostumeCount = each.Level / 2, .MasterQuestLevel = each.Master});
    }
}

List<Text> Neighbours::All(const Store& data) {
    List<Text> all = List<Text>::Empty();
    for (const Store::Entry& entry : data.AllTexts("", Kind)) all.Add(entry.Name);
    return all;
}

// Returns null for an id that isn't described, such as that of a real player.
static const Neighbour* Find(const Text& id) {
    return Described().Find([&](const Neighbour& each) { return each.FriendID == id; });
}

bool Neighbours::IsMaster(const Text& id) {
    const Neighbour* known = Find(id);
    return known && known->Master > 0;
}

// Lets a neighbour send the player a friend request each day, from the second day on. Skipped while another request
// waits for an answer.
static void AskPlayer(Store& data, const Text& player, int64_t now) {
    const Text today = ToText(GameDay(now)), last = data.GetText(player, "neighbour-asked", "");
    if (last == today) return;
    // Marks the day before the checks below, so a day on which no request can be sent isn't tried
    // again. On the first day, this mark is all that happens.
    data.PutText(player, "neighbour-asked", "", today);
    if (Described().IsEmpty()) return;
    // The neighbours take turns by day: with 7 of them, day 20000 falls to index 20000 % 7 = 1.
    const Text& id = Described()[static_cast<int32_t>(GameDay(now) % Described().Count())].FriendID;
    if (last.IsAbsent() || !data.AllTexts(player, Friends::Received).IsEmpty()) return;
    if (Friends::Are(data, id, player) || !data.GetText(player, Friends::Sent, id).IsAbsent()) return;
    // A request consists of two entries, one with the sender and one with the receiver, both
    // holding its time.
    data.PutText(id, Friends::Sent, player, ToText(now));
    data.PutText(player, Friends::Received, id, ToText(now));
}

void Neighbours::Act(Store& data, const Text& player, int64_t now) {
    Live(data, now);
    AskPlayer(data, player, now);
    for (const Neighbour& each : Described()) {
        const Text &id = each.FriendID, asked = data.GetText(id, Friends::Received, player);
        // A request made at 1000 is accepted by the first call from 1060 on.
        const bool isDecided = !asked.IsAbsent() && std::atoll(asked.Str().c_str()) + AcceptSeconds <= now;
        // Counts the friends anew for each neighbour, since several may accept in one call. With a
        // full list, the request keeps waiting.
        if (isDecided && Friends::CountOf(data, player) < Friends::Most) Friends::Join(data, id, player);
        // Neighbours give on every second day, and which days depends on whether their level is
        // even. On the other days they only return what the player has sent today.
        const bool isGenerous = (GameDay(now) + each.Level) % 2 == 0 || Friends::HasSentToday(data, player, id, now);
        if (isGenerous && Friends::Are(data, id, player) && !Friends::HasSentToday(data, id, player, now))
            Friends::SendGood(data, id, player, now);
    }
}

int32_t Neighbours::PointsAfter(const Text& id, int64_t seconds) {
    // A stranger's pace lies between 15 and 24. An id with '7' (code 55) as its seventh character
    // gives 15 + 5 = 20. Shorter ids use their last character.
    const Neighbour* known = Find(id);
    // Rivals without a profile differ by the number in their id.
    const int32_t pace = known ? known->Pace : StrangerPace + id.Str()[std::min<size_t>(6, id.Size() - 1)] % 10;
    // Only full rounds count, so two and a half rounds at pace 20 give 40 points. Clamping before
    // the multiplication turns negative times into 0 and keeps the product within int32_t, at most
    // 1000 * 59.
    return static_cast<int32_t>(std::clamp<int64_t>(seconds / RoundSeconds, 0, 1000)) * pace;
}
