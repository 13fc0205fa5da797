#include "DialogScreen.h"
#include "engine/describe/Json.h"
#include "engine/platform/Device.h"
#include "engine/text/Format.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollView.h"
#include "popups/player/FriendListUnitController.h"
#include "popups/player/OptionFriendPopup.h"
#include "server/records/FriendRecords.h"

#include <benchmark/benchmark.h>

namespace {

// The screen of a player with the maximum number of friends, whose companions all look different.
struct Board : DialogScreen {
    Board() {
        Device::Get().FixedReachability = Network::Local;
        tavro_App_API::FriendListResponse answer;
        answer.Users = List<tavro_App_API::UserInfoResponse>::Empty();
        for (int32_t i = 0; i < 30; ++i) {
            tavro_App_API::UserInfoResponse user;
            user.FriendID = Format("FRIEND{0:D6}", i);
            user.Name = Format("Friend {0}", i);
            user.Level = i;
            user.MewkinData = Json::Write(VisitMyMewkinData{
                .HelmItemId = 110000 + i % 7, .WearItemId = 130000 + i % 6, .MaterialItemId = 100000 + i % 8});
            answer.Users.Add(user);
        }
        Web.On("/friends", ScriptedAnswer{.Body = Json::Write(answer).Str()});
        ShowAnother();
    }

    void Open() {
        StartProcessTask(OptionFriendPopup::Show());
        RunUntil([] {
            const auto list = Scenes::FindAll<FriendListVerticalViewController>();
            return !list.IsEmpty() && !list[0]->Cells().IsEmpty();
        });
        Frames(1);
    }
};

} // namespace

// Measures the time from the tap until the list of friends is open, when nothing of it is loaded yet.
static void FriendsOpen(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        auto board = std::make_unique<Board>();
        state.ResumeTiming();
        board->Open();
        state.PauseTiming();
        board.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(FriendsOpen)->Unit(benchmark::kMillisecond)->Iterations(3)->UseRealTime();

// Measures a frame while the list scrolls and the portraits are still being rendered.
static void FriendsScroll(benchmark::State& state) {
    Board board;
    board.Open();
    const Ref<ScrollView> view = Scenes::FindAll<FriendListVerticalViewController>()[0]->GetComponent<ScrollView>();
    float place = 1;
    for (auto _ : state) {
        view->SetVerticalPosition(place = place > 0.01f ? place - 0.01f : 1);
        board.Frames(1);
    }
}
BENCHMARK(FriendsScroll)->Unit(benchmark::kMillisecond)->Iterations(200)->UseRealTime();

// Measures the time until all visible portraits are rendered, on average over the whole list.
static void FriendsPortraits(benchmark::State& state) {
    Board board;
    board.Open();
    const auto list = Scenes::FindAll<FriendListVerticalViewController>()[0];
    const auto isPainted = [&] {
        return !list->Cells().Find([](const Ref<SceneObject>& cell) {
            const auto face = cell->GetComponent<FriendListUnitController>()->Portrait()->GetComponent<RawImage>();
            return !face->IsEnabled();
        });
    };
    int32_t row = 0;
    for (auto _ : state) {
        list->SetScrollPosition(row);
        board.Frames(1);
        while (!isPainted()) board.Frames(1);
        row += 4;
    }
}
BENCHMARK(FriendsPortraits)->Unit(benchmark::kMillisecond)->Iterations(7)->UseRealTime();
