#include "../puzzle/Pupil.h"
#include "HomeTest.h"
#include "assets/DownloadManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/describe/MessagePack.h"
#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Desktop.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Pointers.h"
#include "engine/ui/Selectable.h"
#include "puzzle/PuzzleGame.h"
#include "puzzle/board/BoardInput.h"
#include "puzzle/board/Hints.h"
#include "puzzle/define/Xorshift.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "save/companions/DressUp.h"
#include "save/events/EventSaves.h"
#include "save/items/Item.h"
#include "save/shop/Shop.h"
#include "server/RunningCalls.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/store/PracticeStore.h"
#include "social/FriendManager.h"

#include <chrono>

namespace {

using Clock = std::chrono::steady_clock;
using Stage = StageFlow::STATE;

// FUZZ_SECONDS sets a longer time.
bool IsLong() { return std::getenv("FUZZ_SECONDS"); }
double SecondsToPlay() { return IsLong() ? std::atof(std::getenv("FUZZ_SECONDS")) : 3; }

struct Start {
    int32_t Stage;
    const char* Step;  // the last completed step of the island
    const char* Event; // the running event
};

// Presses random buttons, also twice or with two fingers, while the server responds late, wrongly or not at all, and
// while the game is restarted again and again. The player must never get stuck, and must get everything they have paid
// for exactly once.
struct RestlessPlayerTest : HomeTest, testing::WithParamInterface<Start> {
    // Free jewels are spent first, so the number of paid ones tells what was bought.
    static constexpr int32_t FreeJewels = 1'000'000;

    Xorshift Numbers{1};
    int32_t Roll(int32_t sides) { return static_cast<int32_t>(Numbers.Next() % static_cast<uint32_t>(sides)); }

    std::vector<std::string> Pressed;    // the latest buttons
    std::map<Text, int32_t> Sold, Given; // number of products bought and received, by the store's product id
    int32_t PassedFrames = 0, CoveredFrames = 0;

    static Ref<PuzzleGame> Game() {
        const List<Ref<PuzzleGame>> games = Scenes::FindAll<PuzzleGame>();
        return games.IsEmpty() ? Ref<PuzzleGame>() : games[0];
    }
    void Prepare();
    // Runs this many frames, but stops when the game has quit.
    void Pass(int32_t frames) {
        while (frames-- > 0 && !FrameLoop::HasQuit()) {
            Frames();
            WatchDialogs();
            if (ShopManager::IsExist() && !ShopManager::Instance()->OnBuyShopItem) WatchMoney();
        }
    }
    void StartAnew() {
        Restart();
        Desktop::Use<ScriptedDesktop>(); // opens no browser
        Begin();
    }
    void WatchMoney();
    void WatchDialogs();
    void Trouble();
    void EndSession();
    void Swap(PuzzleGame& game);
    struct Place {
        Vector2 Middle;
        Ref<Selectable> Button;
    };
    static std::vector<Place> InReach(); // the buttons that can be pressed now
    void Touch();
    void Act();
    bool IsFree() const;
    void ComeToRest();
    void CheckMoney();
    Text Goods() const;
    void Play();
    void Note(std::string press) {
        Pressed.push_back(std::move(press));
        if (Pressed.size() > 30) Pressed.erase(Pressed.begin());
    }
    std::string Story() const {
        std::string story = "the latest presses:";
        for (const std::string& press : Pressed) story += "\n  " + press;
        return story;
    }
};

void RestlessPlayerTest::Prepare() {
    if (GetParam().Event) GoTo(GetParam().Event);
    Desktop::Use<ScriptedDesktop>();
    ComeHome(GetParam().Stage);
    Save().mPlayer->mLatestClearStageID = GetParam().Stage - 1;
    Save().mItem->AddFreeJewel(FreeJewels);
    Save().mItem->SetAcorn(100'000);
    for (const auto& step : GetTables().IslandMasterData->progressList) {
        Save().mIsland->SetProgress(0, step->id, false);
        if (step->objectname == GetParam().Step) break;
    }
    Save().SaveAll(true);
    StartAnew();
    ComeToRest();
}

// Counts purchases and received products. Called after each start, which creates a new store.
void RestlessPlayerTest::WatchMoney() {
    dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask =
        [this](Shared<PaymentStore::Product> product) -> Task<PracticeStore::Choice> {
        co_await Seconds(0.5f);
        if (Roll(3) == 0) co_return PracticeStore::Choice::Refuse;
        ++Sold[product->Id];
        co_return PracticeStore::Choice::Buy;
    };
    ShopManager::Instance()->OnBuyShopItem.Append(
        Process, [this](const ShopManager::Product& product) { ++Given[product.productid]; });
}

// Fails if something covers a dialog that waits for the player.
void RestlessPlayerTest::WatchDialogs() {
    constexpr int32_t Interval = 25, Longest = 1000; // frames
    if (++PassedFrames % Interval || !PopupManager::IsExist()) return;
    const auto isOnItsWay = [](const auto& call) { return !call->IsActionLog() && !call->Handle->IsDone(); };
    // The game may cover the screen until the server responds.
    if (tavro_App_API::GetRunningCalls().Calls.Find(isOnItsWay)) return;
    const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
    const bool isWaiting = front && front->IsPlayable() && !DownloadManager::instance->IsBusy();
    const auto isOnIt = [&](const Place& place) {
        return place.Button->GetTransform()->IsChildOf(*front->GetTransform());
    };
    CoveredFrames = isWaiting && std::ranges::none_of(InReach(), isOnIt) ? CoveredFrames + Interval : 0;
    if (CoveredFrames == Longest) ADD_FAILURE() << "Nobody can press " << front->Id().View() << "; " << Story();
}

// Adds a random fault of the server for a few calls.
void RestlessPlayerTest::Trouble() {
    if (Roll(8) == 0 && IsIn(State::Puzzle)) return EndSession();
    constexpr const char* Paths[] = {"/api", "/payment", "/friend", "/competition", "/raid", "/schedules", "/login"};
    Fault fault{.Path = Paths[Roll(std::size(Paths))], .Count = 1 + Roll(6)};
    switch (Roll(7)) {
        case 0: fault.Status = 500; break;
        case 1: fault.Status = 503; break;
        case 2: fault.Drop = true; break;
        case 3: fault.Lose = true; break;
        case 4: fault.Body = "{}"; break;
        // Twenty seconds are longer than players would wait.
        case 5: fault.Delay = IsLong() && Roll(5) == 0 ? 20.0f : 0.5f; break;
        default: fault.Delay = 0.05f * static_cast<float>(1 + Roll(5)); break;
    }
    Server.Add(fault);
}

// Ends the session. The new log-in either fails once, or the server has forgotten the player.
void RestlessPlayerTest::EndSession() {
    Fault login{.Path = "/login", .Status = 500};
    if (Roll(2)) login = {.Path = "/login", .Body = R"({"FriendID":"new","IsNew":true,"SessionID":"x"})"};
    Server.EndFaults();
    Server.Add(login);
    Server.Add({.Path = "/friends", .Status = 401, .Body = R"({"Code":7})"});
    Save().mPlayer->LatestLoginTime = 0;
    StartProcessTask(FriendManager::Instance()->GetFriendList(true));
    Note("(the session ends)");
}

void RestlessPlayerTest::Swap(PuzzleGame& game) {
    const auto& hint = game.Appeals->mAppealInfoBackup;
    if (!hint || !game.Flow->IsAtRest() || !game.Input->HasInput(hint->TriggerPO)) return;
    const Vector2Int step = hint->TriggerPOSwapPos - hint->TriggerPO->mBoardPos;
    game.Input->SwipePuzzleObject(hint->TriggerPO, step.x, step.y);
}

std::vector<RestlessPlayerTest::Place> RestlessPlayerTest::InReach() {
    const Vector2 window(static_cast<float>(Screen::Get().Width), static_cast<float>(Screen::Get().Height));
    std::vector<Place> buttons;
    for (const Ref<Selectable>& button : Scenes::FindAll<Selectable>()) {
        const Ref<SceneObject> object = button->GetSceneObject();
        if (!object->IsActiveInHierarchy() || !button->CanInteract() || !object->GetRect()) continue;
        const Ref<Canvas> canvas = object->GetComponent<Canvas>(Search::Above);
        if (!canvas) continue;
        const Vector2 middle = canvas->ToScreen(object->GetRect()->ToWorld(object->GetRect()->GetRect().Center()));
        if (!Rect(0, 0, window.x, window.y).Contains(middle)) continue;
        const Ref<Graphic> hit = Canvas::Hit(middle);
        if (hit && hit->GetTransform()->IsChildOf(*object->GetTransform())) buttons.push_back({middle, button});
    }
    return buttons;
}

// Presses a visible button, or sometimes any place on the screen.
void RestlessPlayerTest::Touch() {
    Vector2 place(static_cast<float>(Roll(Screen::Get().Width)), static_cast<float>(Roll(Screen::Get().Height)));
    std::string name = "somewhere";
    const std::vector<Place> buttons = InReach();
    if (!buttons.empty() && Roll(8)) {
        const auto& [middle, button] = buttons[Roll(static_cast<int32_t>(buttons.size()))];
        name = button->GetSceneObject()->Path().Str();
        // The account must not be deleted during the test.
        if (name.find("DeleteID") != name.npos) return;
        place = middle;
    }
    Note(name);
    const int32_t finger = Roll(10) == 0 ? 1 : 0;
    for (int32_t taps = Roll(5) == 0 ? 2 : 1; taps-- > 0;) {
        Input::Press(finger, place);
        Pass(1 + Roll(3));
        if (Roll(10) == 0) Input::Move(finger, place + Vector2(static_cast<float>(Roll(300) - 150), 0));
        Input::Release(finger);
        Pass(1 + Roll(8));
    }
}

void RestlessPlayerTest::Act() {
    if (Roll(12) == 0) Trouble();
    const Ref<PuzzleGame> game = Game();
    const bool isPlaying = game && game->Flow->mState == Stage::NORMAL;
    if (game) ObeyLesson(*game);
    if (isPlaying && Roll(30) == 0) game->Score->moveNum = 1;
    if (isPlaying && Roll(4)) Swap(*game);
    else if (Roll(12) == 0) PressBack();
    else Touch();
    Pass(Roll(40));
}

// Returns the player's items and progress, without values that change by themselves.
Text RestlessPlayerTest::Goods() const {
    const Data::User::Item& items = *Save().mItem;
    std::string goods = std::to_string(items.Acorn()) + " " + std::to_string(items.Ticket());
    for (const auto& [id, count] : items.mItemInventry)
        if (id > static_cast<int32_t>(Define::Item::Id::FreeJewel) &&
            id != static_cast<int32_t>(Define::Item::Id::CumulativeFreeJewel))
            goods += " " + std::to_string(id) + ":" + std::to_string(count);
    for (const Bytes& part : {MessagePack::Write(*Save().mEventSaves), MessagePack::Write(*Save().mDressUp),
                              MessagePack::Write(*Save().mIsland)})
        goods += " " + std::to_string(std::hash<std::string_view>()(
                           {reinterpret_cast<const char*>(part.Data()), static_cast<size_t>(part.Count())}));
    if (const Ref<PuzzleGame> game = Game()) goods += " moves " + std::to_string(game->Score->moveNum);
    return goods;
}

bool RestlessPlayerTest::IsFree() const {
    const Ref<PuzzleGame> game = Game();
    return IsAtHome() || (game && game->Flow->mState == Stage::NORMAL && game->Flow->IsAtRest());
}

// Checks that a player who wants to continue can reach the home or a stage with the visible buttons.
void RestlessPlayerTest::ComeToRest() {
    Server.EndFaults();
    constexpr int32_t FewestSteps = 1000; // enough for a minute on an idle machine; a busy one needs more time for them
    const auto latest = Clock::now() + std::chrono::seconds(60); // a response may be delayed for a third of this time
    for (int32_t step = 0; step < FewestSteps || Clock::now() < latest; ++step) {
        if (FrameLoop::HasQuit()) {
            StartAnew();
        }
        if (IsFree()) return;
        if (const char* way = WayOn()) {
            Note(way);
            Press(way);
        } else if (Roll(3) == 0) {
            PressBack();
        } else {
            Touch();
        }
        for (int32_t i = 0; i < 20; ++i) {
            if (const Ref<PuzzleGame> game = Game()) ObeyLesson(*game);
            Pass(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    RunUntil([&] { return IsFree(); }, 1); // times out with a message that tells what is missing
}

void RestlessPlayerTest::CheckMoney() {
    HomeTest::Await([] { return !ShopManager::Instance()->Buying->IsBusy(); });
    for (const auto& [product, times] : Sold)
        if (PurchaseManager::IsSubscription(product)) EXPECT_TRUE(Save().mShop->IsVipValid()) << Story();
        else EXPECT_EQ(Given[product], times) << product.View() << "; " << Story();
}

void RestlessPlayerTest::Play() {
    const auto end = Clock::now() + std::chrono::duration<double>(SecondsToPlay());
    for (int32_t act = 1; Clock::now() < end && !HasFailure(); ++act) {
        if (!Save().mEventSaves) ComeToRest(); // the game is restarting
        const int32_t jewels = Save().mItem->Jewel();
        const Text goods = Goods();
        Act();
        if (FrameLoop::HasQuit()) ComeToRest();
        if (Save().mEventSaves && Save().mItem->Jewel() < jewels)
            for (int32_t frames = 0; Goods() == goods; Frames())
                if (++frames == 300) {
                    ADD_FAILURE() << jewels - Save().mItem->Jewel() << " jewels were paid for nothing; " << Story();
                    break;
                }
        if (act % 50 == 0) ComeToRest();
        if (act % 150 == 0) { // kills the game
            StartAnew();
            ComeToRest();
        }
    }
    ComeToRest();
    CheckMoney();
}

TEST_P(RestlessPlayerTest, FindsNothing) {
    for (int32_t seed = GetParam().Stage; const char letter : std::string_view(GetParam().Event))
        Numbers.SetSeed(seed = seed * 31 + letter);
    try {
        Prepare();
        Play();
    } catch (const std::exception& error) {
        ADD_FAILURE() << error.what() << "\n" << Story();
    }
}

constexpr Start Starts[] = {{1001005, "S0000_05", "BeginnerEvent"},  {1001040, "S0004_03", "SeasonPassNS"},
                            {1001060, "S0005_03", "Bingo"},          {1001080, "S0007_02", "SearchEvent"},
                            {1001090, "S0008_02", "FashionFortune"}, {1001100, "S0009_02", "CoopMonsterBattleNS"},
                            {1001110, "S0010_02", "SP_Ranking"},     {1001120, "S0011_02", "Snoutle_Race"},
                            {1001130, "S0012_02", "EatingContest"},  {1001140, "S0013_02", "LogTrial"},
                            {1001150, "S0014_02", "SeasonPass"},     {1001160, "S0015_02", "EmergencyQuest"}};
INSTANTIATE_TEST_SUITE_P(During, RestlessPlayerTest, testing::ValuesIn(Starts),
                         [](const auto& info) { return info.param.Event; });

} // namespace
