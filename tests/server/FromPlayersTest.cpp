/*
 * Reads one JSON object with unusable names, looks and numbers as several record types, and checks
 * that reading alone has already cut or replaced these values. The test builds the object once,
 * and the template compares just the fields that each type has.
 */
#include "engine/describe/Json.h"
#include "engine/testing/GameTest.h"
#include "server/records/ContestRecords.h"
#include "server/records/FriendRecords.h"
#include "server/records/ProfileRecords.h"

namespace {

using namespace tavro_App_API;

struct FromPlayersTest : GameTest {
    // The type of player depends on Record, so a requires clause for a field it lacks is false and
    // the check is dropped. A record with none of these names passes without a comparison.
    template <class Record>
    static void Receive(const Text& json) {
        SCOPED_TRACE(DescriptionOf<Record>().Name);
        const auto player = Json::Read<Record>(json.View());
        if constexpr (requires { player.Name; }) EXPECT_EQ(player.Name, "Boo");
        if constexpr (requires { player.FriendName; }) EXPECT_EQ(player.FriendName, "Boo");
        if constexpr (requires { player.MewkinData; }) EXPECT_EQ(player.MewkinData, "");
        if constexpr (requires { player.RirePower; }) EXPECT_EQ(player.RirePower, 0);
        if constexpr (requires { player.Score; }) EXPECT_EQ(player.Score, 0);
        if constexpr (requires { player.Level; }) EXPECT_EQ(player.Level, 0);
    }
};

TEST_F(FromPlayersTest, NobodysNameOrNumberArrivesAsItWasSent) {
    // In the raw string, the backslash and the n stay two characters, which become a line break
    // when the JSON is read.
    const std::string name = R"("<size=900>Boo\n)" + std::string(5000, '<') + '"', looks = std::string(50'000, '[');
    const Text json = R"({"Name":)" + name + R"(,"FriendName":)" + name + R"(,"MewkinData":")" + looks +
                      R"(","RirePower":-2147483648,"Score":-1,"Level":-5})";
    Receive<UserInfoResponse>(json); // friends and search results
    Receive<FriendRequestUserInfo>(json);
    Receive<FriendCandidate>(json);
    Receive<VisitorInfo>(json);
    Receive<RankingUserProfile>(json);
    Receive<GetUserDetailResponse>(json);
    Receive<CompetitionRankingMatchingUsers>(json);
    Receive<CompetitionUserRecord>(json);
    Receive<MasterRankingMatchingUser>(json);
    Receive<MasterUserRecord>(json);
    Receive<RaidStatusFriendInfo>(json);
    Receive<RaidTeamEditFriendInfo>(json);
    Receive<SearchEventUserInfo>(json);
    Receive<UserInfoUpdateRequest>(json); // stored by the server
}

} // namespace
