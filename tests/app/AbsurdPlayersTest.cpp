#include "HomeTest.h"
#include "engine/describe/Json.h"
#include "home/player/HomeVisit.h"
#include "popups/player/FriendListUnitController.h"
#include "popups/player/OptionFriendPopup.h"
#include "popups/player/PlayerInfoPopup.h"
#include "server/records/FriendRecords.h"
#include "server/records/ProfileRecords.h"
#include "social/FriendManager.h"

// Other players can send any data with a modified game. The worst that may happen is that it isn't shown.
namespace {

using namespace tavro_App_API;
using S = HomeGame::STATE;

constexpr int32_t Most = INT32_MAX, Least = INT32_MIN;

Text Repeat(const char* part, int times) {
    std::string text;
    while (times-- > 0) text += part;
    return text;
}

struct AbsurdPlayersTest : HomeTest {
    static List<UserInfoResponse> Players() {
        const Text names[] = {Repeat("Mew", 300'000),
                              "<size=9000><color=#00000000>Mew",
                              "\n\n\n\tMew\r",
                              "",
                              Repeat("<", 5000),
                              Repeat("\xF0\x9F\x90\xB1", 500),
                              "\xE2\x80\xAE\xE2\x80\xAFweM",
                              Repeat("\xCC\x81", 5000),
                              "{0}{9999999}%s%n"};
        const Text looks[] = {
            "",
            "null",
            "[]",
            Repeat("[", 100'000),
            R"({"HelmItemId":2147483647,"MaterialItemId":-5,"WallPaperItemId":99999999,"EffectItemId":1})",
            R"({"HelmItemId":130003,"WearItemId":110001,"MaterialItemId":110001,"FaceItemId":1000})",
            R"({"HelmItemId":1e300,"WearItemId":"hat"})",
            R"({"MaterialItemId":)" + Repeat("9", 10'000) + "}"};
        const Text activities[] = {"", "{", R"({"questtime":-9e99})", R"({"questtime":9223372036854775807})",
                                   Repeat("{\"a\":", 100'000)};
        List<UserInfoResponse> players;
        for (int i = 0; i < 30; ++i) {
            UserInfoResponse player;
            player.FriendID = i == 29   ? Repeat("ID", 1000)
                              : i == 28 ? Text("a/../b?c=d&e")
                                        : Text("EVE" + std::to_string(i));
            player.Name = names[i % std::size(names)];
            player.MewkinData = looks[(i + i / 8) % std::size(looks)];
            player.ActivityData = activities[i % std::size(activities)];
            player.Level = player.RirePower = player.LastLogin = i % 2 == 0 ? Most : Least;
            player.AppVersion = i % 3 == 0 ? Least : 2233;
            player.MasterRankingRibbonID = i % 2 == 0 ? Least : Most;
            player.MasterRankingRibbonLimitedAt = i % 2 == 0 ? Most : Least;
            for (int medal = 0; medal < 3000; ++medal)
                player.HonerRewardList.Add({.Amount = Most - medal, .HonorID = medal - 1000});
            player.ExtraItemList.Add({.Amount = Least, .ItemID = 20});
            players.Add(player);
        }
        return players;
    }
    void AwaitDialog() {
        Await([] {
            return IsFront("OptionFriendPopup") && !FindObject<OptionFriendPopup>("OptionFriendPopup")->IsBusy();
        });
        Frames(5);
    }
};

TEST_F(AbsurdPlayersTest, AreListedAndLookedAt) {
    ComeHome();
    FriendListResponse friends;
    friends.Users = Players();
    const UserInfoResponse& worst = friends.Users[0];
    GetUserDetailResponse detail;
    detail.ActivityData = Repeat("{", 50'000);
    detail.MewkinData = friends.Users[4].MewkinData;
    detail.FriendName = worst.Name;
    detail.FriendStatus = 99;
    detail.HonerRewardList = worst.HonerRewardList;
    detail.BuildingCount = detail.RirePower = Least;
    detail.CostumeCount = detail.Level = Most;
    Server.Add({.Path = "/friends", .Count = 1000, .Body = Json::Write(friends)});
    Server.Add({.Path = "/users/detail", .Count = 1000, .Body = Json::Write(detail)});
    HomeGame::Instance()->ChangeState(S::Option_Friend);
    AwaitDialog();
    const auto list = FindObject<FriendListVerticalViewController>("OptionFriendPopup/Players");
    ASSERT_EQ(list->GetItemListData().Count(), 30);
    for (int i = 0; i < 30; ++i) {
        list->SetScrollPosition(i);
        list->OnTapped(list->GetItemListData()[i], FriendListUnitController::Tap::Select);
        Frames(5);
    }
    list->OnTapped(list->GetItemListData()[0], FriendListUnitController::Tap::Portrait);
    Await([] { return PopupManager::Instance()->GetActivePopupCount() > 1; });
    Frames(30);
    GoBackHome();
}

TEST_F(AbsurdPlayersTest, HaveIslandsThatCanBeLeft) {
    const std::string numbers = "1,2,3," + Repeat("7,", 300'000).Str() + "-1,2147483647";
    const Text islands[] = {
        "{\"Progress\":2147483647,\"ProgressList\":[" + numbers + "]}",
        R"({"Progress":-1,"ProgressList":[1,2,3,4,5,6,7,8,9],"PurrletCapacity":2147483647,"PurrletDataList":[{},{"x":1}],)"
        R"("SelectionPerProgerssDic":{"dictionary":[{"key":1,"value":2147483647},{"key":-2,"value":-7}]},)"
        R"("PossessionMewkinIdList":[-1,0,99999999,101,101,101],"PossessionIdList":[2147483647]})",
        R"({"ChoiceInfoPerSectionDic":{"dictionary":[{"key":-4,"value":{"ChoiceInfoDic":{"dictionary":[{"key":9,"value":9}]}}}]}})",
        Repeat("[", 200'000),
        "null",
        "",
        "{}"};
    ComeHome();
    int visited = 0;
    for (const Text& island : islands) {
        SCOPED_TRACE(island.Slice16(0, 60).Str());
        GetIslandResponse answer;
        answer.IslandData = island;
        Server.Add({.Path = "/users/island", .Body = Json::Write(answer)});
        Server.Add({.Path = "/users/mewkin", .Body = R"({"MewkinData":"{\"MaterialItemId\":-9}"})"});
        FriendManager::Instance()->FriendVisitIslandDataDic.Clear();
        const auto visit = StartProcessTask(HomeVisit::Go("EVE", HomeVisit::VisitType::FriendPop));
        Await([&] { return !visit.IsRunning(); });
        Server.EndFaults();
        if (*visit.Result()) {
            ++visited;
            Frames(100);
            PressBack();
        }
        Await(IsAtHome);
        EXPECT_FALSE(FriendManager::Instance()->IsFriendMode);
    }
    EXPECT_EQ(visited, 4) << "the others are none";
}

} // namespace
