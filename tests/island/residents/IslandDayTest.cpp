/*
 * Builds the island with its progress steps recorded, lets game time run, and checks that the
 * characters keep moving and don't stand inside each other. The fixture's constructor does the
 * building, so a test body starts on a finished island. LookAtThem then alternates between running
 * three seconds of frames and sampling the characters, comparing each sample with the one before.
 * A separate test checks that the waypoints can be reached at all, both on the navigation ground
 * and along their own links.
 */
#include "../IslandSceneTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/island/IslandSelectBuildingData.h"
#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Files.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "island/IslandFocus.h"
#include "island/companions/AStarWayPoint.h"
#include "island/companions/AStarWayPointList.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityBaseController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <cstdlib>
#include <map>

namespace {

using S = MewkinTouristController::TouristStates;

// Watches all characters on the completed island. DAY_SECONDS sets the length, 86400 for a whole day, and DAY_PICTURES
// a folder for screenshots.
struct IslandDayTest : IslandSceneTest {
    using Cat = Ref<MewkinBaseController>;

    // Steps are recorded before Begin, so that the island is built from them. DAY_UNTIL names the
    // last step to record, itself included; a name that matches no step records the whole list.
    IslandDayTest() {
        const char* last = std::getenv("DAY_UNTIL");
        for (const auto& step : GetTables().IslandMasterData->progressList) {
            Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->AddProgress(step->id, step->objectname);
            if (last && step->objectname == last) break;
        }
        Island->Build->Begin();
        RunUntil([&] { return Island->IsEndInit; });
        if (const char* folder = std::getenv("DAY_PICTURES")) {
            m_Folder = folder;
            Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(1600, 900));
        }
        // DAY_VIEW holds x, z and zoom, as in "10 -5 2". If the zoom is left out, it stays 1.
        if (const char* view = std::getenv("DAY_VIEW")) {
            Vector3 place;
            float zoom = 1;
            std::sscanf(view, "%f %f %f", &place.x, &place.z, &zoom);
            Island->Focus->LookAt(place, zoom);
        }
        Frames(60);
        // The camera stays off from here on, except while TakePicture needs it.
        Island->Camera->SetEnabled(false);
    }
    // The default of 400 leaves room for the 240 seconds after which LookAtThem reports a standing
    // tourist; a shorter run can't reach that limit.
    static int Seconds() {
        const char* asked = std::getenv("DAY_SECONDS");
        return asked ? std::atoi(asked) : 400;
    }
    // Starts at the parent of IslandRoot, so that characters placed beside the root are found as
    // well.
    List<Cat> Everybody() const {
        return Island->IslandRoot->GetTransform()->Parent()->GetSceneObject()->GetComponents<MewkinBaseController>(
            Search::Below);
    }
    int32_t CountObjects() const {
        return Island->IslandRoot->GetTransform()
            ->Parent()
            ->GetSceneObject()
            ->GetComponents<Transform>(Search::Below)
            .Count();
    }
    // Characters without a tourist controller never count as walking, so they have no part in the
    // share of held walkers.
    static bool IsWalking(const Cat& cat) {
        const auto walker = cat->GetComponent<MewkinTouristController>();
        return walker && (walker->CheckTouristState(S::TARGET_MOVE) || walker->CheckTouristState(S::FACILITY_MOVE) ||
                          walker->CheckTouristState(S::BRIDGE_MOVE));
    }
    static bool IsVisiting(const Cat& cat) {
        const auto walker = cat->GetComponent<MewkinTouristController>();
        return walker && walker->IsPerforming();
    }
    static Text Doing(const Cat& cat) {
        const auto walker = cat->GetComponent<MewkinTouristController>();
        return walker ? Format("{0}@{1}", EnumName(walker->TouristState), walker->AreaGroup) : Text("lives there");
    }
    static Text Name(const Cat& cat) {
        const Vector3 at = cat->GetTransform()->Position();
        return Format("{0} {1} ({2:F1} {3:F1})", cat->MewkinInfo ? cat->MewkinInfo->mewkinid : -1, Doing(cat), at.x,
                      at.z);
    }
    // The two frames let the camera draw before the screen is read. Seconds are padded to five
    // digits, as in 00060.png, so the pictures of a whole day sort by time.
    void TakePicture(int second) {
        if (m_Folder.IsEmpty()) return;
        Island->Camera->SetEnabled(true);
        Frames(2, 0.05f);
        Files::Write(Format("{0}/{1:D5}.png", m_Folder, second), ToPng(*Texture2D::OfScreen(0, 0, 1600, 900)));
        Island->Camera->SetEnabled(false);
    }

    // Fails if a character stays in one place for too long or inside another one, or if the number of objects keeps
    // growing.
    void LookAtThem(int seconds);

private:
    // Empty means that no pictures are taken.
    Text m_Folder = "";
};

TEST_F(IslandDayTest, OneGetsEverywhereOnFoot) {
    // Paths are searched from the first waypoint to each one, so a place that is cut off from it
    // is reported by name.
    const auto all = Island->IslandRoot->GetComponents<AStarAlgorithm::WayPoint>(Search::Below);
    for (const Ref<AStarAlgorithm::WayPoint>& place : all)
        EXPECT_TRUE(NavigationGround::Current()->FindPath(all[0]->Position(), place->Position()).IsComplete)
            << place->GetTransform()->Parent()->Name().Str() << " " << place->Name().Str();
    // The same question for the links between waypoints: a list can be on walkable ground and
    // still lack a connection.
    for (const auto& ways : Island->IslandRoot->GetComponents<AStarAlgorithm::AStarWayPointList>(Search::Below))
        for (const Ref<AStarAlgorithm::WayPoint>& place : ways->WayPointListAll)
            EXPECT_EQ(AStarAlgorithm::AStarWayPoint(ways->WayPointListAll, ways->WayPointListAll[0], place).SearchAll(),
                      AStarAlgorithm::SearchState::Completed)
                << ways->Name().Str() << " " << place->Name().Str();
}

void IslandDayTest::LookAtThem(int seconds) {
    // Both limits must be multiples of Step, because they are compared with ==. That way a stay is
    // reported once, when it reaches the limit, and not again at each later sample.
    constexpr int Step = 3, LongestInOnePlace = 240, Longest = 15;
    Island->Companions->LoadMewkinTourist(60, false);
    Frames(30);
    const int32_t objects = CountObjects();
    struct Life {
        Vector3 Place;
        int SecondsThere = 0;
        bool WasWalking = false;
    };
    std::map<const void*, Life> lives;
    std::map<std::string, int> where;
    int walks = 0, held = 0, crowded = 0;
    for (int second = 0; second < seconds; second += Step) {
        // 30 frames of 0.1 seconds make the 3 seconds of a step.
        Frames(Step * 10, 0.1f);
        const List<Cat> all = Everybody();
        for (int32_t i = 0; i < all.Count(); ++i) {
            const Cat& cat = all[i];
            const Vector3 now = cat->GetTransform()->Position();
            Life& life = lives[cat.Get()];
            const bool hasMoved = Distance(now, life.Place) > 0.3f, isWalking = IsWalking(cat);
            walks += isWalking;
            // Held means walking in two samples in a row with at most 0.3 between them. A
            // character seen for the first time can't count, as WasWalking starts as false.
            held += isWalking && life.WasWalking && !hasMoved;
            life = {now, hasMoved ? 0 : life.SecondsThere + Step, isWalking};
            if (cat->GetComponent<MewkinTouristController>() && life.SecondsThere == LongestInOnePlace)
                ADD_FAILURE() << second << ": " << Name(cat).Str() << " has been there for long";
            // Pairs are formed with earlier indices only, so each is counted once and the other's
            // entry in lives already belongs to this sample.
            for (int32_t k = 0; k < i; ++k) {
                if (Distance(now, all[k]->GetTransform()->Position()) >= 0.55f) continue;
                ++crowded;
                ++where[Format("{0} {1:F0} {2:F0}", Doing(cat), now.x, now.z).Str() + " " + Doing(all[k]).Str()];
                // The smaller time counts: if one has stood for 60 seconds and another joins it,
                // the failure comes 15 seconds after the second has settled.
                if (std::min(life.SecondsThere, lives[all[k].Get()].SecondsThere) == Longest && !IsVisiting(cat) &&
                    !IsVisiting(all[k])) // visitors are moved by the place that they visit
                    ADD_FAILURE() << second << ": inside each other: " << Name(cat).Str() << ", " << Name(all[k]).Str();
            }
        }
        // Since second grows by 3, this is true at 0, 60, 120 and so on.
        if (second % 60 < Step) TakePicture(second);
    }
    // With 1000 walking samples, fewer than 30 may be held. The comparison also fails if nobody
    // walked, as 0 is not less than 0.
    EXPECT_LT(held, walks * 0.03) << "of " << walks;
    // One and a half pairs per sample: 400 seconds allow fewer than 200.
    EXPECT_LT(crowded, seconds * 3 / 2 / Step) << "pairs that pass through each other";
    EXPECT_LT(CountObjects(), objects * 1.05f);
    if (!std::getenv("DAY_SECONDS")) return;
    std::cout << "held " << held << " of " << walks << ", crowded " << crowded << "\n";
    // Lists just the spots that were crowded often, for a whole day those with more than 432
    // pairs.
    for (const auto& [place, count] : where)
        if (count > Seconds() / 200) std::cout << count << " " << place << "\n";
}

TEST_F(IslandDayTest, EverybodyGoesAboutTheirBusiness) { LookAtThem(Seconds()); }

TEST_F(IslandDayTest, NobodyWaitsForPlacesWhoseBuildingsAreMissing) {
    // The constructor has already built the island with the real keys, so the change only shows
    // after BuildAgain.
    for (const auto& [id, design] : GetTables().IslandSelectBuildingMasterData->data) design->templatekey = "Nowhere";
    BuildAgain();
    Frames(60);
    LookAtThem(300);
}

} // namespace
