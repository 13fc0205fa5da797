/*
 * Renders PNG pictures of the finished island: a portrait for each section whose host is found,
 * and three staged scenes with their own hour, zoom and visitors. Both tests first complete the
 * island, then aim the camera, and then hand over to a shared step that waits, hides the signs and
 * saves the screen. Their names begin with DISABLED_, so GoogleTest leaves them out of a normal
 * run and they must be asked for explicitly.
 */
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"
#include "island/IslandCameraController.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSceneTest.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace {

// Takes the photos for the island's menu on the completed island. Used by content/models/photos.sh.
struct MenuPhotosTest : IslandSceneTest {
    static constexpr int Width = 1440, Height = 960;

    void FinishIsland() {
        // The hidden screen has the same size as the rectangle that Take reads back, so a photo
        // covers all of it.
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(Width, Height));
        Frames(2);
        for (const auto& step : GetTables().IslandMasterData->progressList) {
            Island->Progress->UpdateProgressData(step->id);
            Data::UserData::Instance()->mIsland->SetProgress(0, step->id, false);
        }
        Data::UserData::Instance()->SaveAll();
        BuildAgain();
        Island->Companions->Update();
        Island->NextProgress->SetActive(false);
        Frames(200);
    }
    void Take(const Text& name) {
        Frames(60); // waits for the camera
        const Ref<SceneObject> home = Island->GetTransform()->Parent()->GetSceneObject();
        // Signs and talk icons are hidden after the wait, so that those which appear during the 60
        // frames are caught too. Two more frames are drawn before the screen is read.
        for (const auto& sign : home->GetComponents<SpriteRenderer>(Search::Below)) sign->SetEnabled(false);
        for (const auto& cat : home->GetComponents<MewkinBaseController>(Search::Below)) cat->HideTalkIcon();
        Frames(2);
        Files::Write(name + ".png", ToPng(*Texture2D::OfScreen(0, 0, Width, Height)));
    }
};

TEST_F(MenuPhotosTest, DISABLED_TakesThePhotosOfTheReports) {
    FinishIsland();
    for (const auto& section : Island->Sections->SectionDataList) {
        // A section may be null and its host may be missing; both cases end in a null host and
        // give no photo.
        const auto host = section ? Island->Residents->GetMewkinResidentFromMewkinId(section->MewkinIcon) : nullptr;
        if (!host) continue;
        Island->Focus->LookAt(host->GetTransform()->Position(), 0.3f);
        // The id is padded to four digits, so a host with the id 52 is saved as 0052.png.
        Take(Format("{0:D4}", section->MewkinIcon));
    }
}

// The memories in the crystals: a lamp by the sea, a picnic, and songs around the fire.
TEST_F(MenuPhotosTest, DISABLED_TakesThePicturesOfTheMemories) {
    constexpr int32_t KeeperOfTheLamp = 52;
    // The scene with a lone visitor stands last, because its setup removes the tourists and
    // nothing in the loop brings the crowd back.
    constexpr struct {
        const char* Name;
        Vector3 Place;
        float Zoom, Hour;
        int32_t Alone; // id of the only visitor, 0 for a crowd
    } memories[] = {{"Memory2", {8, 0.26f, 23.8f}, 0.6f, 12, 0},
                    {"Memory3", {-2.1f, 0.26f, -3.7f}, 0.9f, 20, 0},
                    {"Memory1", {6.3f, 0.26f, -3.2f}, 0.95f, 20.5f, KeeperOfTheLamp}};
    FinishIsland();
    for (const auto& memory : memories) {
        Data::UserData::Instance()->mIsland->IslandHour = memory.Hour;
        Island->Focus->Introduce(memory.Place);
        Island->CameraController->SetTargetZoom(memory.Zoom);
        if (memory.Alone) {
            Island->Companions->RemoveMewkinTouristAll();
            Island->Companions->CreateMewkinTourist(memory.Alone, 0);
            // The wait for a filled list only means something because the tourists were removed
            // before; entry 0 is then the new visitor.
            RunUntil([&] { return !Island->Companions->MewkinTouristList.IsEmpty(); });
            const auto cat = Island->Companions->MewkinTouristList[0];
            cat->EventGetInit(cat->PurrletData, memory.Place, 0);
        }
        Take(memory.Name);
    }
}

} // namespace
