/*
 * Times the copying of an object tree together with the removal of the copy, as when a popup opens
 * and closes. The popup is built once, outside of the measured loop.
 */
#include "engine/objects/Instantiate.h"

#include "engine/objects/Lifecycle.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

#include <benchmark/benchmark.h>

using namespace engine;

// Copies a popup of 41 objects with 80 widgets, and destroys the copy.
static void CopyPopup(benchmark::State& state) {
    const Ref<SceneObject> popup = SceneObject::CreateRect("popup");
    // Each row adds two objects and four widgets, which with the popup itself makes 1 + 20 * 2 =
    // 41 objects and 20 * 4 = 80 widgets.
    for (int i = 0; i < 20; ++i) {
        const Ref<SceneObject> row = SceneObject::CreateRect("row", popup->GetTransform());
        row->AddComponent<Image>();
        row->AddComponent<Button>();
        const Ref<SceneObject> label = SceneObject::CreateRect("label", row->GetTransform());
        label->AddComponent<Label>()->SetText("Buy");
        label->AddComponent<Image>();
    }
    Scenes::Move(popup, Scenes::Templates());
    for (auto _ : state) {
        Destroy(Instantiate(popup));
        // Carries out the pending destruction. No frame loop runs here to do it, so copies would
        // pile up.
        Lifecycle::DestructionPoint();
    }
    Lifecycle::Reset();
}
BENCHMARK(CopyPopup)->Unit(benchmark::kMicrosecond);
