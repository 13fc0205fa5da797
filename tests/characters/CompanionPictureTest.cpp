/*
 * Shows companions in a plain view and checks which models appear there. Pictures load over
 * several frames, so one test lets a fixed number of frames pass and counts what is left, while
 * the other waits until the bodies meet a condition.
 */
#include "characters/CompanionPicture.h"

#include "characters/AvatarPicture.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/objects/Scene.h"
#include "island/companions/IslandCompanions.h"
#include "ui/PopupTest.h"

namespace {

struct CompanionPictureTest : PopupTest {
    // The name of the mesh decides; a body that has no mesh yet doesn't count as simple.
    static bool IsSimple(const Ref<SkinnedMeshRenderer>& body) {
        return body->GetMesh() && body->GetMesh()->Name().StartsWith("Far");
    }
};

// The player may choose another companion before the first one is loaded.
TEST_F(CompanionPictureTest, ShowsOnlyTheLastOneThatWasAskedFor) {
    const Ref<SceneObject> view = SceneObject::CreateRect("View", Manager->GetTransform());
    const auto& companions = GetTables().MewkinMasterData->mewkininfolist;
    // No frame runs between the two requests, so the second comes while the first may still be
    // loading.
    for (const int i : {0, 1}) CompanionPicture::ShowMewkin(view, companions[i]->mewkinid, "");
    for (int i = 0; i < 2; ++i) AvatarPicture::ShowMyMewkin(view, "idle01");
    // A fixed wait, not one for the first picture: an outdated picture that arrives late must have
    // time to show itself.
    Frames(60);
    const auto pictures = view->GetComponents<CompanionPicture>(Search::Below, true);
    EXPECT_EQ(pictures.Count(), 1);
    const Ref<Component> body = pictures[0]->GetSceneObject()->GetComponent<Animator>(Search::Below, true);
    ASSERT_TRUE(body);
    // A model named "X(Clone)" becomes "BLTIN_X", which must be the asset key of the companion
    // asked for last.
    EXPECT_EQ("BLTIN_" + body->GetSceneObject()->Name().Replace("(Clone)", ""),
              IslandCompanions::GetMewkinAssetDataKeyName(companions[1]->templateid));
    EXPECT_EQ(view->GetComponents<AvatarPicture>(Search::Below, true).Count(), 1);
}

// The simple models are only made to be seen from above on the island.
TEST_F(CompanionPictureTest, ShowsFineBodies) {
    const Ref<SceneObject> view = SceneObject::CreateRect("View", Manager->GetTransform());
    for (const auto& companion : GetTables().MewkinMasterData->mewkininfolist) {
        SCOPED_TRACE(companion->mewkinid);
        CompanionPicture::ShowMewkin(view, companion->mewkinid, "");
        // The wait itself is the check. It asks for at least one body, since an empty view would
        // otherwise pass as having no simple ones.
        RunUntil([&] {
            const auto bodies = view->GetComponents<SkinnedMeshRenderer>(Search::Below, true);
            return !bodies.IsEmpty() && !bodies.Find(IsSimple);
        });
    }
}

} // namespace
