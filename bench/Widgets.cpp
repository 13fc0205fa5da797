/*
 * Benchmarks a screen full of widgets: frames at rest, frames after a text change, a new layout,
 * filling the draw list, and finding what lies under a point. Each benchmark builds its own
 * Screen, whose constructor also runs three frames, so the work of the first frames is over before
 * timing starts. The destructor calls Lifecycle::Reset, so the benchmarks need no cleanup of their
 * own.
 */
#include "engine/draw/DrawList.h"
#include "engine/draw/Gpu.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RowLayoutGroup.h"
#include "engine/ui/SizeFitter.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

// 1,000 widgets: 10 columns with 20 rows of a panel, a button, an icon and two texts, all placed by layout groups.
struct Screen {
    Screen() {
        for (int i = 0; i < 10; ++i) {
            const Ref<SceneObject> column = Make("column", Canvas->GetTransform());
            column->AddComponent<VerticalLayoutGroup>()->SetControlsSize(true, true);
            column->AddComponent<SizeFitter>()->SetFits(false, true);
            // Column 0 lies at -860 and column 9 at 850. The step of 190 leaves 10 between columns
            // that are 180 wide.
            column->GetRect()->SetAnchoredPosition({static_cast<float>(i) * 190 - 860, 0});
            // Only the width is fixed; the height is left to the SizeFitter.
            column->GetRect()->SetSizeDelta({180, 0});
            for (int j = 0; j < 20; ++j) AddRow(column);
        }
        Frame(3);
    }
    ~Screen() { Lifecycle::Reset(); }

    static Ref<SceneObject> Make(const char* name, Ref<Transform> parent) {
        return SceneObject::CreateRect(name, parent);
    }
    static void Frame(int count = 1) {
        while (count-- > 0) FrameLoop::Run(0.016f);
    }
    void AddRow(Ref<SceneObject> column) {
        const Ref<SceneObject> row = Make("row", column->GetTransform());
        row->AddComponent<Image>();
        row->AddComponent<HorizontalLayoutGroup>()->SetControlsSize(true, true);
        const Ref<SceneObject> button = Make("button", row->GetTransform());
        button->AddComponent<Image>();
        button->AddComponent<Button>();
        Make("icon", row->GetTransform())->AddComponent<Image>();
        for (const char* text : {"Item", "x 3"}) {
            // Overwritten for each text, so in the end Last is the "x 3" label of the last row in
            // the last column. OneTextChanges alters that one.
            Last = Make("text", row->GetTransform())->AddComponent<Label>();
            Last->SetFontSize(20);
            Last->SetText(text);
        }
    }

    // Set before the constructor's body runs, which hangs the columns under it. Inside Screen the
    // member hides the class of the same name, hence engine::Canvas.
    Ref<SceneObject> Canvas = Make("canvas", {})->AddComponent<engine::Canvas>()->GetSceneObject();
    Ref<Label> Last;
};

// Measures a whole frame without rendering.
void WidgetsAtRest(benchmark::State& state) {
    Screen screen;
    for (auto _ : state) Screen::Frame();
}
BENCHMARK(WidgetsAtRest)->Unit(benchmark::kMicrosecond);

void OneTextChanges(benchmark::State& state) {
    Screen screen;
    int count = 0;
    for (auto _ : state) {
        // Counts from "x 0" to "x 99" and starts over, so the text differs in each round but stays
        // short.
        screen.Last->SetText("x " + std::to_string(count++ % 100));
        Screen::Frame();
    }
}
BENCHMARK(OneTextChanges)->Unit(benchmark::kMicrosecond);

void AllIsLaidOut(benchmark::State& state) {
    Screen screen;
    // Calls the layout directly, so that the other work of a frame isn't counted.
    for (auto _ : state) Layout::RebuildNow(screen.Canvas->GetRect());
}
BENCHMARK(AllIsLaidOut)->Unit(benchmark::kMicrosecond);

void AddingToTheDrawList(benchmark::State& state) {
    Screen screen;
    for (auto _ : state) {
        // A new list per round keeps the vertices of earlier rounds from piling up.
        DrawList list(Matrix4::Identity, 1920, 1080);
        screen.Canvas->GetComponent<Canvas>()->Draw(list);
        benchmark::DoNotOptimize(list.Vertices().data());
    }
}
BENCHMARK(AddingToTheDrawList)->Unit(benchmark::kMicrosecond);

void FindingWhatATapHits(benchmark::State& state) {
    Screen screen;
    // Hit isn't given the screen, but the variable has to stay, since it provides the widgets to
    // search.
    for (auto _ : state) benchmark::DoNotOptimize(Canvas::Hit({5, 5}));
}
BENCHMARK(FindingWhatATapHits)->Unit(benchmark::kMicrosecond);

} // namespace
