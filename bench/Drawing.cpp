/*
 * Times the engine's share of drawing for three scenes: sprites with a canvas, particle effects,
 * and meshes. Each benchmark installs a CountingGpu, builds its scene and runs the frame loop,
 * which hands the finished draw lists to that object. Screen and Effects run some frames before
 * they clear the counters, so that the averages cover the measured frames alone. At the end, each
 * one resets the objects and the Gpu, so that the next run starts with an empty scene.
 */
#include "engine/draw/Camera.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/frame/FrameLoop.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/values/Random.h"

#include <benchmark/benchmark.h>
#include <sys/resource.h>

using namespace engine;

namespace {

// Takes draw calls like a graphics card, but renders nothing, so that only the engine's work is measured.
struct CountingGpu : Gpu {
    // Both counters add up over frames until a benchmark clears them, so they must be divided by
    // the number of iterations.
    int Calls = 0;
    size_t Vertices = 0;

    // Answers true although nothing gets rendered, because the preparation of draw lists is the
    // work to be measured.
    bool Draws() const override { return true; }
    void Draw(DrawList& list) override {
        // Finishing comes before the counting, which reads the final batches and vertices.
        list.Finish();
        Calls += static_cast<int>(list.Batches().size());
        Vertices += list.Vertices().size();
    }
};

Ref<SceneObject> MakeRect(const char* name, Ref<Transform> parent, Vector2 at, Vector2 size) {
    const Ref<SceneObject> object = SceneObject::CreateRect(name, parent);
    object->GetRect()->SetAnchoredPosition(at);
    object->GetRect()->SetSizeDelta(size);
    return object;
}

// Sprites of four atlases all over the scene, and a canvas with rows of a panel and a text. Of the hidden sprites, a
// third is inactive, a third outside of the view, and a third on another layer.
void Screen(benchmark::State& state) {
    CountingGpu& gpu = Gpu::Use<CountingGpu>();
    // The fixed seed puts the sprites at the same places in each run, so that results can be
    // compared.
    Random::Seed(1);
    const Ref<Camera> camera = SceneObject::Create("camera")->AddComponent<Camera>();
    camera->SetOrthographic(true);
    // The mask has one bit per layer. The value 1 admits layer 0 alone, which leaves out the
    // sprites that are put on layer 5 below.
    camera->SetLayerMask(1);
    camera->SetClearing(CameraClearing::Color);
    camera->GetTransform()->SetPosition({0, 0, -10});
    std::vector<Shared<Sprite>> sprites;
    for (int i = 0; i < 4; ++i) sprites.push_back(New<Sprite>(New<Texture2D>(32, 32)));

    const Ref<Transform> pieces = SceneObject::Create("pieces")->GetTransform();
    const Ref<Transform> hidden = SceneObject::Create("hidden")->GetTransform();
    // The order also selects the sprite, so sprites with the same texture share a sorting order
    // and can be drawn together. Height and depth are random; the caller chooses x.
    const auto put = [&](int order, float x, Ref<Transform> parent) {
        const Ref<SpriteRenderer> sprite = SceneObject::Create("piece", parent)->AddComponent<SpriteRenderer>();
        sprite->SetSprite(sprites[order]);
        sprite->SetSortingOrder(order);
        sprite->GetTransform()->SetPosition({x, Random::Range(-5.0f, 5.0f), Random::Range(0.0f, 1.0f)});
        return sprite->GetSceneObject();
    };
    // The visible sprites are placed before the hidden ones, so they take the same random numbers
    // whatever the argument is.
    for (int i = 0; i < 1000; ++i) put(i % 4, Random::Range(-8.0f, 8.0f), pieces);
    for (int i = 0; i < state.range(0); ++i) {
        if (i % 3 == 0) put(i % 4, 0, hidden)->SetActive(false);
        else if (i % 3 == 1) put(i % 4, 30, hidden);
        else put(i % 4, 0, hidden)->SetLayer(5);
    }

    const Ref<SceneObject> canvas = SceneObject::CreateRect("canvas");
    canvas->AddComponent<Canvas>();
    for (int i = 0; i < 200; ++i) {
        // Fills 8 columns and 25 rows, centered on the canvas: x runs from -840 to 840 and y from
        // -480 to 480. Item 13 is in column 5 and row 1, at (360, -440). The integer division must
        // come before the conversion, or the rows would slant.
        const Vector2 at(static_cast<float>(i % 8) * 240 - 840, static_cast<float>(i / 8) * 40 - 480);
        const Ref<SceneObject> row = MakeRect("row", canvas->GetTransform(), at, {230, 36});
        row->AddComponent<Image>()->SetSprite(sprites[0]);
        const Ref<Label> label = MakeRect("text", row->GetTransform(), {}, {220, 30})->AddComponent<Label>();
        label->SetText("Item " + std::to_string(i) + " of this list");
        label->SetFontSize(20);
    }
    // Lets the work of the first frames, such as preparing the texts, happen before the
    // measurement.
    for (int i = 0; i < 3; ++i) FrameLoop::Run(0.016f);

    gpu.Calls = 0;
    gpu.Vertices = 0;
    for (auto _ : state) {
        pieces->SetLocalPosition({Random::Range(0.0f, 0.1f), 0, 0}); // moves all visible sprites
        FrameLoop::Run(0.016f);
    }
    state.counters["calls"] = static_cast<double>(gpu.Calls) / static_cast<double>(state.iterations());
    // A quad has four vertices.
    state.counters["quads"] = static_cast<double>(gpu.Vertices / 4) / static_cast<double>(state.iterations());
    Lifecycle::Reset();
    Gpu::Reset();
}
BENCHMARK(Screen)->Arg(0)->Arg(10000)->Unit(benchmark::kMicrosecond);

// Measures a hundred effects on a board, with some twenty particles each.
void Effects(benchmark::State& state) {
    CountingGpu& gpu = Gpu::Use<CountingGpu>();
    const Ref<Camera> camera = SceneObject::Create("camera")->AddComponent<Camera>();
    camera->SetOrthographic(true);
    camera->GetTransform()->SetPosition({0, 0, -10});
    for (int i = 0; i < 100; ++i) {
        const Ref<ParticleSystem> sparks = SceneObject::Create("sparks")->AddComponent<ParticleSystem>();
        sparks->SetRate(20);
        sparks->GetTransform()->SetPosition({static_cast<float>(i % 10) - 5, static_cast<float>(i / 10) - 5});
    }
    // These frames last 1.6 seconds, enough for about 32 particles per system at 20 a second.
    // Without them, the loop would start with empty systems.
    for (int i = 0; i < 100; ++i) FrameLoop::Run(0.016f);
    gpu.Calls = 0;
    for (auto _ : state) FrameLoop::Run(0.016f);
    state.counters["calls"] = static_cast<double>(gpu.Calls) / static_cast<double>(state.iterations());
    Lifecycle::Reset();
    Gpu::Reset();
}
BENCHMARK(Effects)->Unit(benchmark::kMicrosecond);

// Measures an island full of meshes.
void Bodies(benchmark::State& state) {
    Gpu::Use<CountingGpu>();
    const Ref<Camera> camera = SceneObject::Create("camera")->AddComponent<Camera>();
    camera->SetOrthographic(true);
    camera->GetTransform()->SetPosition({0, 0, -10});
    // All bodies share this one mesh of a single triangle, so the number of objects matters here
    // and not their geometry.
    const Shared<Mesh> mesh = New<Mesh>();
    mesh->SetVertices({{{0, 0, 0}}, {{0, 1, 0}}, {{1, 0, 0}}});
    mesh->AddPart({0, 1, 2});
    for (int i = 0; i < 3000; ++i) {
        const Ref<MeshRenderer> body = SceneObject::Create("body")->AddComponent<MeshRenderer>();
        body->SetMesh(mesh);
        // Makes 50 rows of 60 bodies, with steps of 1/6 and 1/5. Body 125 is in column 5 and row
        // 2, at about (-4.17, -4.6).
        body->GetTransform()->SetPosition({static_cast<float>(i % 60) / 6 - 5, static_cast<float>(i / 60) / 5 - 5});
    }
    rusage before, after;
    getrusage(RUSAGE_SELF, &before);
    for (auto _ : state) FrameLoop::Run(0.016f);
    getrusage(RUSAGE_SELF, &after);
    // Counts page faults that needed no disk access, per frame and over all threads of the
    // process. A high number means that frames keep touching newly mapped memory.
    state.counters["faults"] =
        static_cast<double>(after.ru_minflt - before.ru_minflt) / static_cast<double>(state.iterations());
    Lifecycle::Reset();
    Gpu::Reset();
}
BENCHMARK(Bodies)->Unit(benchmark::kMicrosecond);

} // namespace
