#include "HomeTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/puzzle/PuzzleRewardLotteryData.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Screen.h"
#include "engine/text/Format.h"
#include "island/IslandBuild.h"
#include "island/IslandManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/creatures/EnvironmentBiologyBaseController.h"
#include "island/creatures/EnvironmentBiologyBotCreator.h"
#include "island/creatures/IslandCreatures.h"
#include "island/residents/IslandResidents.h"
#include "save/companions/Mewkin.h"
#include "save/island/EnvironmentBiology.h"
#include "ui/companions/EfcGetMewkinFocus.h"

namespace {

using Newcomer = PuzzleRewardLotteryData::MewkinRewardGroupData;

// Tests that all cats and animals can be found on the island, in the state that it has when a stage can first give
// them.
struct HomeNewcomersTest : HomeTest {
    static IslandManager& Island() { return *IslandManager::Instance(); }

    void Reach(const Text& key) {
        Data::User::Island& save = *Save().mIsland;
        while (!save.IsPassedProgressKey(key))
            for (const auto& step : GetTables().IslandMasterData->progressList)
                if (!save.IsPassedProgressKey(key) && !save.IsPassedProgressId(step->id) &&
                    !step->unlockconditions.Find([&](const Text& one) { return !save.IsPassedProgressKey(one); }))
                    save.SetProgress(0, step->id, false);
        Island().IsEndInit = false;
        Island().Build->Begin();
        Await([] { return Island().IsEndInit; });
    }
    static bool IsCat(const Newcomer& who) { return who.type == static_cast<int32_t>(Newcomer::Type::Mewkin); }
    static void Win(const Newcomer& who) {
        if (IsCat(who)) {
            Save().mMewkin->AddPossessionMewkinIdList(who.id, true);
        } else {
            Save().EnvironmentBiology->AddPossessionIdList(who.id);
            Save().EnvironmentBiology->AddGetEventIdList(who.id);
        }
    }
    static Ref<Transform> BodyOf(const Newcomer& who) {
        if (!IsCat(who)) {
            const auto place = IslandCreatures::Instance()->PlaceOf(who.id);
            return place && place->Bot ? place->Bot->GetTransform() : Ref<Transform>();
        }
        if (const auto resident = Island().Residents->Find(who.id)) return resident->GetTransform();
        for (const auto& cat : Island().Companions->MewkinTouristList)
            if (cat && cat->MewkinInfo && cat->MewkinInfo->mewkinid == who.id) return cat->GetTransform();
        return nullptr;
    }
    // Returns the position relative to the window's size, from its lower left corner.
    static Vector2 PlaceOnScreen(const Ref<Transform>& body) {
        const Vector3 at = Island().Camera->WorldToScreen(body->Position());
        return {at.x / static_cast<float>(Screen::Get().Width), at.y / static_cast<float>(Screen::Get().Height)};
    }
};

TEST_F(HomeNewcomersTest, AreSeenAboveTheirNames) {
    constexpr float NameTop = 0.36f, RoomForHead = 0.2f, Edge = 0.1f;
    ComeHome();
    for (int32_t lesson = 1; lesson < static_cast<int32_t>(Define::IslandTutorialData::Id::Max); ++lesson)
        Save().mPlayer->IslandTutorialFlag.On(lesson); // open lessons would wait for taps
    List<Text> met = List<Text>::Empty();
    for (const auto& who : GetTables().PuzzleRewardLotteryMasterData->mewkindatalist) {
        const Text name = Format("{0} {1}", IsCat(*who) ? "cat" : "animal", who->id);
        if (who->id < 1 || met.Contains(name)) continue;
        met.Add(name);
        Reach(who->releaseprogressid);
        Win(*who);
        HomeGame::Instance()->ChangeState(HomeGame::STATE::ShowGetNewBonusMewkin);
        Await([] { return !Scenes::FindAll<EfcGetMewkinFocus>().IsEmpty(); });
        Frames(30);
        const Ref<Transform> body = BodyOf(*who);
        ASSERT_TRUE(body) << name.View();
        for (const auto& [width, height] : {std::pair(720, 1280), std::pair(1280, 720)}) {
            Screen::Get().Width = width;
            Screen::Get().Height = height;
            Frames(2);
            const Vector2 at = PlaceOnScreen(body);
            EXPECT_TRUE(at.x > Edge && at.x < 1 - Edge && at.y > NameTop && at.y < 1 - RoomForHead)
                << name.View() << " after " << who->releaseprogressid.View() << " in a window of " << width << " by "
                << height << ": " << at.x << ", " << at.y;
        }
        GoBackHome();
    }
}

} // namespace
