#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSceneTest.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace {

// Takes the photos that the heroine's reports show, for content/models/photos.sh.
TEST_F(IslandSceneTest, DISABLED_TakesThePhotosOfTheReports) {
    constexpr int Width = 1440, Height = 960;
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(Width, Height));
    Frames(2);
    for (const auto& step : GetTables().IslandMasterData->progressList) {
        Island->Progress->UpdateProgressData(step->id);
        Data::UserData::Instance()->mIsland->SetProgress(0, step->id, false);
    }
    Data::UserData::Instance()->SaveAll();
    Island->IsEndInit = false;
    Island->Build->Begin();
    RunUntil([&] { return Island->IsEndInit; });
    Island->Companions->Update();
    Island->NextProgress->SetActive(false);
    Frames(200);
    for (const auto& section : Island->Sections->SectionDataList) {
        const auto host = section ? Island->Residents->GetMewkinResidentFromMewkinId(section->MewkinIcon) : nullptr;
        if (!host) continue;
        Island->Focus->LookAt(host->GetTransform()->Position(), 0.3f);
        Frames(60);
        const Ref<SceneObject> home = Island->GetTransform()->Parent()->GetSceneObject();
        for (const auto& sign : home->GetComponents<SpriteRenderer>(Search::Below)) sign->SetEnabled(false);
        for (const auto& cat : home->GetComponents<MewkinBaseController>(Search::Below)) cat->HideTalkIcon();
        Frames(2);
        Files::Write(Format("{0:D4}.png", section->MewkinIcon), ToPng(*Texture2D::OfScreen(0, 0, Width, Height)));
    }
}

} // namespace
