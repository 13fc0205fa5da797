#include "popups/companions/MewkinChancePopup.h"

#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "engine/text/Format.h"
#include "ui/PopupTest.h"
#include "ui/companions/MewkinRendererTransformKeeper.h"
#include "ui/dialogs/UiHooks.h"

namespace {

struct MewkinChancePopupTest : PopupTest {};

TEST_F(MewkinChancePopupTest, StaysUntilTheCompanionIsThere) {
    const auto info = New<MewkinData::MewkinInfo>();
    info->chancewaitanimation = "wave";
    GetTables().MewkinMasterData = New<MewkinData>();
    GetTables().MewkinMasterData->MewkinIdDict.Put(7, info);
    Text shown;
    UiHooks::ShowMewkin = [&](const auto&, int32_t id, const Text& animation) { shown = ToText(id) + animation; };
    const Task<> seen = StartProcessTask(MewkinChancePopup::Show(7));
    RunUntil([&] { return Manager->CurrentPopup() && !Manager->CurrentPopup()->IsTweenig(); });
    Frames(5);
    Manager->Back();
    Frames(20);
    EXPECT_TRUE(seen.IsRunning());
    EXPECT_EQ(shown, "7wave");
    RunUntil([&] { return Manager->CurrentPopup()->IsPlayable(); });
    Manager->Back();
    RunUntil([&] { return !seen.IsRunning(); });
}

TEST_F(MewkinChancePopupTest, TheViewLeavesItsDialogWhileThatShows) {
    const Ref<SceneObject> dialog = SceneObject::CreateRect("dialog", Manager->GetTransform());
    const Ref<SceneObject> view = SceneObject::CreateRect("view", dialog->GetTransform());
    view->GetTransform()->SetLocalPosition({5, 0, 0});
    view->AddComponent<MewkinRendererTransformKeeper>();
    for (int i = 0; i < 2; ++i) {
        Frames(2);
        EXPECT_EQ(view->GetTransform()->Parent(), Manager->GetTransform());
        EXPECT_EQ(view->GetTransform()->LocalPosition().x, 5);
        dialog->SetActive(false);
        Frames(2);
        EXPECT_EQ(view->GetTransform()->Parent(), dialog->GetTransform());
        dialog->SetActive(true);
    }
    Destroy(dialog);
    Frames(3);
    EXPECT_FALSE(view);
}

} // namespace
