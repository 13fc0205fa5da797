/*
 * Opens the dress preview for one companion, drags across its panel and compares the model's
 * rotation before and after.
 */
#include "characters/CompanionPicture.h"
#include "engine/anim/Animator.h"
#include "popups/companions/PreviewDressPopup.h"
#include "ui/PopupTest.h"

namespace {

struct PreviewDressPopupTest : PopupTest {};

// The player can rotate a companion by dragging it.
TEST_F(PreviewDressPopupTest, TurnsACompanionUnderTheFinger) {
    PreviewDressPopup::Show({200001}, {});
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    const Ref<PopupBase> popup = Manager->CurrentPopup();
    // Looks everything up anew on each call and gives null until both the picture and the animator
    // below it exist, so it can serve as a condition to wait for.
    const auto cat = [&] {
        const auto picture = popup->GetSceneObject()->GetComponent<CompanionPicture>(Search::Below);
        return picture ? picture->GetSceneObject()->GetComponent<Animator>(Search::Below) : Ref<Animator>();
    };
    RunUntil([&] { return static_cast<bool>(cat()); });
    const Vector3 before = cat()->GetTransform()->EulerAngles();
    Drag("PreViewDressPopup/Panel", {180, 0});
    EXPECT_GT((cat()->GetTransform()->EulerAngles() - before).Length(), 20);
}

} // namespace
