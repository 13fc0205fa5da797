/*
 * Benchmarks text labels in three situations: drawing many whose text stays the same, drawing one
 * whose text changes in each round, and asking for the corners of one that gets another character
 * in each round. The drawing benchmarks fill a fresh DrawList per round, so that the lists don't
 * grow during a run.
 */
#include "engine/draw/DrawList.h"
#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

List<Ref<Label>> MakeLabels(int count) {
    List<Ref<Label>> labels;
    for (int i = 0; i < count; ++i) {
        const Ref<SceneObject> object = SceneObject::CreateRect("label");
        object->GetRect()->SetSizeDelta({300, 60});
        labels.Add(object->AddComponent<Label>())->SetText("Lv. " + std::to_string(i) + " ねこの島をつくる");
    }
    return labels;
}

DrawList NewList() { return DrawList(Matrix4::Identity, 1920, 1080); }

} // namespace

static void DrawUnchangedLabels(benchmark::State& state) {
    const List<Ref<Label>> labels = MakeLabels(static_cast<int>(state.range(0)));
    const Shared<Material> outlined = New<Material>(Shader::Find("Text"));
    outlined->SetFloat("_OutlineWidth", 0.1f);
    // The second argument decides whether all labels share the one outlined material or keep the
    // material they were made with.
    if (state.range(1))
        for (const Ref<Label>& label : labels) label->SetMaterial(outlined);
    for (auto _ : state) {
        DrawList list = NewList();
        for (const Ref<Label>& label : labels) label->Draw(list);
    }
    Lifecycle::Reset();
}
BENCHMARK(DrawUnchangedLabels)->Args({200, false})->Args({200, true})->Unit(benchmark::kMicrosecond);

static void ChangeALabel(benchmark::State& state) {
    const Ref<Label> label = MakeLabels(1)[0];
    const char* texts[] = {"残り 00:12:34", "Rebuild the island with your cats!",
                           "ねこたちといっしょに島をつくろう！「警鐘」が鳴るころ"};
    const std::string text = texts[state.range(0)];
    int round = 0;
    for (auto _ : state) {
        DrawList list = NewList();
        // The added digit runs from 0 to 9 and round again, so each text differs from the one
        // before but has the same length.
        label->SetText(text + std::to_string(++round % 10));
        label->Draw(list);
    }
    Lifecycle::Reset();
}
BENCHMARK(ChangeALabel)->Arg(0)->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

static void MakeNewCharacters(benchmark::State& state) {
    const Ref<Label> label = MakeLabels(1)[0];
    char32_t next = 0x4E00;
    for (auto _ : state) {
        // Walks through 20,000 code points from 0x4E00 to 0x9C1F, beginning with 0x4E01 since the
        // step comes before the use.
        next = 0x4E00 + (next - 0x4E00 + 1) % 20000;
        // Builds the three bytes of UTF-8 by hand, which fits code points from 0x800 to 0xFFFF:
        // 0x4E01 becomes E4 B8 81. No zero follows them, so the length is passed along.
        const char utf8[] = {static_cast<char>(0xE0 | next >> 12), static_cast<char>(0x80 | (next >> 6 & 63)),
                             static_cast<char>(0x80 | (next & 63))};
        label->SetText(std::string_view(utf8, 3));
        label->Corners();
    }
    Lifecycle::Reset();
}
// The fixed 3,000 rounds stay below the 20,000 characters of the cycle, so none comes twice.
BENCHMARK(MakeNewCharacters)->Iterations(3000)->Unit(benchmark::kMicrosecond);
