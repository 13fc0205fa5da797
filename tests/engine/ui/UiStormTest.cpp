/*
 * Compares incremental layout and drawing with a full rebuild while a widget tree changes at
 * random. A step destroys an object or makes up to four changes, runs the frames and takes a
 * Picture; then MakeAllAnew rebuilds everything and a second Picture must match. The first one has
 * to be taken before the rebuild, which would repair whatever an update had missed. The fixed seed
 * makes a run repeatable, so the step named in a failure can be reached again.
 */
#include "engine/draw/DrawList.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RowLayoutGroup.h"
#include "engine/ui/SizeFitter.h"
#include "engine/ui/UiTest.h"

#include <random>

namespace engine {
namespace {

// Changes trees of widgets at random. The result of the incremental updates must be the same as that of a complete
// rebuild.
struct UiStormTest : UiTest {
    // Yields 0 to end - 1. The end is a divisor, so it must be above 0.
    int Roll(int end) { return static_cast<int>(m_Random() % static_cast<unsigned>(end)); }
    float Length() { return static_cast<float>(Roll(200)); }

    List<Ref<SceneObject>> Objects() {
        List<Ref<SceneObject>> objects;
        // Inactive objects are included, so that later changes reach them and can switch them on
        // again. Screen is in the list too, which gives the first step something to change.
        for (const Ref<RectTransform>& rect : Screen->GetComponents<RectTransform>(Search::Below, true))
            objects.Add(rect->GetSceneObject());
        return objects;
    }

    void AddSomething(Ref<SceneObject> object) {
        // Keeps an object from collecting components without limit over the 500 steps.
        if (object->Components().Count() > 5) return;
        switch (Roll(8)) {
            case 0: object->AddComponent<Image>(); break;
            case 1: object->AddComponent<CanvasGroup>()->SetAlpha(0.5f); break;
            case 2: object->AddComponent<Mask>(); break;
            case 3: object->AddComponent<LayoutElement>()->SetPreferredSize({Length(), Length()}); break;
            case 4: object->AddComponent<SizeFitter>()->SetFits(Roll(2), Roll(2)); break;
            case 5: object->AddComponent<Canvas>()->SetOwnOrder(Roll(2)); break;
            // Rolls 6 and 7 both land here, so a layout group is tried in a quarter of the cases.
            // An object that already has one gets no second.
            default:
                if (object->GetComponent<LayoutGroup>()) break;
                if (Roll(3) == 0) object->AddComponent<GridLayoutGroup>()->SetCellSize({Length(), Length()});
                else object->AddComponent<HorizontalLayoutGroup>()->SetControlsSize(Roll(2), Roll(2));
        }
    }

    void Change(Ref<SceneObject> object, Ref<SceneObject> other) {
        const Ref<RectTransform> rect = object->GetRect();
        const Ref<Component> part = object->Components()[Roll(object->Components().Count())];
        switch (Roll(9)) {
            case 0:
            case 1: Box("new", object, {Length(), Length()}, {Length(), Length()}); break;
            case 2: AddSomething(object); break;
            case 3: object->SetActive(!object->IsActive()); break;
            case 4:
                // Putting an object below its own descendant would make a loop in the tree.
                if (object != Screen && !other->GetTransform()->IsChildOf(*rect))
                    rect->SetParent(other->GetTransform(), Roll(2));
                break;
            case 5: rect->SetSiblingIndex(Roll(5)); break;
            case 6: rect->SetSizeDelta({Length(), Length()}); break;
            case 7:
                // The RectTransform is spared, since the other changes and Picture rely on it.
                // Screen keeps its components, its Canvas among them.
                if (part != rect && object != Screen) Roll(2) ? part->SetEnabled(!part->IsEnabled()) : Destroy(part);
                break;
            case 8:
                if (object != Screen && Roll(3) == 0) Destroy(object);
                else rect->SetAnchorMax({1, 1});
        }
    }

    // Returns the places and sizes of all active objects, and what the canvases draw.
    std::string Picture() {
        std::string picture;
        for (const Ref<Canvas>& canvas : Screen->GetComponents<Canvas>(Search::Below)) {
            DrawList list(Matrix4::Identity, 1920, 1080);
            if (canvas->IsOn() && canvas->ShowsIn(nullptr)) canvas->Draw(list);
            // Numbers are written without decimals, so 10.2 and 10.4 both read 10 and tiny float
            // differences seldom show.
            for (const Vertex& corner : list.Vertices())
                picture += Format("{0:F0},{1:F0} ", corner.Position.x, corner.Position.y).Str();
        }
        for (const Ref<RectTransform>& rect : Screen->GetComponents<RectTransform>(Search::Below))
            picture += Format("{0}: {1:F0}x{2:F0}; ", rect->Id(), rect->Size().x, rect->Size().y).Str();
        return picture;
    }

    void MakeAllAnew() {
        for (const Ref<SceneObject>& object : Objects()) object->GetTransform()->TreeChanged();
        Layout::RebuildNow(Screen->GetRect());
    }

private:
    std::mt19937 m_Random{7};
};

TEST_F(UiStormTest, NothingThatChangesIsMissed) {
    for (int step = 0; step < 500; ++step) {
        const List<Ref<SceneObject>> objects = Objects();
        // Starts at index 1 to spare Screen, on which the whole tree hangs. Above 60 objects a
        // step makes no other change, which keeps the tree small.
        if (objects.Count() > 60) Destroy(objects[1 + Roll(5)]);
        else
            for (int i = 0; i < 4; ++i) {
                const Ref<SceneObject> object = objects[Roll(objects.Count())], other = objects[Roll(objects.Count())];
                // An earlier change in this step may have destroyed an object that is still in the
                // list; its Ref then tests false.
                if (object && other) Change(object, other);
            }
        Frames();
        const std::string before = Picture();
        MakeAllAnew();
        ASSERT_EQ(before, Picture()) << "after step " << step;
    }
}

} // namespace
} // namespace engine
