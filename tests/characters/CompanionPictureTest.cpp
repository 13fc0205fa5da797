#include "characters/CompanionPicture.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/objects/Scene.h"
#include "ui/PopupTest.h"

namespace {

struct CompanionPictureTest : PopupTest {
    static bool IsSimple(const Ref<SkinnedMeshRenderer>& body) {
        return body->GetMesh() && body->GetMesh()->Name().StartsWith("Far");
    }
};

// The simple ones are made to be seen from above.
TEST_F(CompanionPictureTest, ShowsFineBodies) {
    const Ref<SceneObject> view = SceneObject::CreateRect("View", Manager->GetTransform());
    for (const auto& companion : GetTables().MewkinMasterData->mewkininfolist) {
        SCOPED_TRACE(companion->mewkinid);
        CompanionPicture::ShowMewkin(view, companion->mewkinid, "");
        RunUntil([&] {
            const auto bodies = view->GetComponents<SkinnedMeshRenderer>(Search::Below, true);
            return !bodies.IsEmpty() && !bodies.Find(IsSimple);
        });
    }
}

} // namespace
