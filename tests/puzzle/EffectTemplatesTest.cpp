/*
 * Plays the board's effects side by side and checks that each one tried shows something and
 * reports its end within three seconds. Load collects their templates by way of the asset catalog.
 * The test then makes an effect from each, starts it, and watches for particles frame by frame,
 * while a callback notes the end.
 */
#include "assets/AddressCatalog.h"
#include "assets/AddressablePseudo.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/fonts/TextRenderer.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/testing/GameTest.h"
#include "puzzle/effects/POGOEffect.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffectJewel.h"
#include "puzzle/effects/PuzzleEffectNumber.h"
#include "puzzle/effects/PuzzleEffectOneShot.h"

struct EffectTemplatesTest : GameTest {
    EffectTemplatesTest() { Settings::Load(Folders::Package() + "/settings.ini"); }

    // Loads all effects in the bundle of the board.
    static Task<> Load(List<Shared<Template>>& into) {
        const auto layer = AddressablePseudo::Instance();
        co_await layer->Init();
        const Text bomb = "Ef_Bomb";
        const auto catalog = layer->GetCatalogByAddress(bomb);
        for (const auto& asset : catalog->AddressMap) {
            // The catalog maps addresses to bundles, so an equal value means that the asset lies
            // in the same bundle as the bomb.
            if (asset.Value != catalog->AddressMap[bomb]) continue;
            const Shared<Template> made = (co_await layer->LoadAssetAsync<Asset>(asset.Key)).As<Template>();
            if (made && made->Get<PuzzlePoolObject>()) into.Add(made);
        }
    }
};

// The board waits for some effects, so that these must end. Others would accumulate.
TEST_F(EffectTemplatesTest, EachShowsSomethingAndEnds) {
    List<Shared<Template>> templates = List<Shared<Template>>::Empty();
    // The task writes into templates by reference, so the list must outlive it; it is read only
    // after the task has finished.
    const Task<> loading = StartProcessTask(Load(templates));
    RunUntil([&] { return !loading.IsRunning(); }, 100000);

    struct Seen {
        Text Name;
        Ref<PuzzlePoolObject> Effect;
        bool HasShown = false, HasEnded = false;
    };
    std::vector<std::unique_ptr<Seen>> all;
    for (const Shared<Template>& made : templates) {
        // The comparison of classes matches the base class itself and not the classes derived from
        // it, which a cast would let through as well.
        const Ref<PuzzlePoolObject> effect = Instantiate(made->Root())->GetComponent<PuzzlePoolObject>();
        // Glows last until they are stopped, and a jewel needs its counter.
        if (&effect->Class() == &ClassOf<PuzzlePoolObject>() || effect.As<PuzzleEffectJewel>()) continue;
        // Such effects count as shown from the start, because they may have no particles to wait
        // for.
        const bool isText = effect.As<PuzzleEffectNumber>() || // these show a text that the test doesn't set
                            effect->GetSceneObject()->GetComponent<TextRenderer>(Search::Below);
        // The callback below keeps a reference to this entry. Each is allocated on its own, so
        // that it stays in place when the vector grows.
        Seen& seen = *all.emplace_back(std::make_unique<Seen>(Seen{made->Root()->Name(), effect, isText}));
        effect->Init(0, nullptr, {Process, [&seen] { seen.HasEnded = true; }});
        // Flights don't set off through Init alone; they need a way to fly before they can arrive
        // and end.
        if (const auto flight = effect.As<PuzzleEffectFlight>())
            flight->Fly(PuzzleEffectFlight::Way::Straight({}, {5, 0, 0}));
        if (const auto copy = effect.As<POGOEffect>())
            copy->Fly({{.Seconds = 0.5f, .To = Vector3(1, 0, 0), .Trail = true}});
    }
    // Guards against passing with nothing tested, for example if the bundle were not found.
    ASSERT_GT(all.size(), 50u);
    constexpr float Longest = 3;
    for (float time = 0; time < Longest; time += FrameTime) {
        Frames();
        // Particles may be visible for a few frames only, so each frame is looked at and a
        // sighting is kept. An effect can be gone before the time is up, hence the check of its
        // reference.
        for (const auto& seen : all)
            if (seen->Effect)
                for (const auto& system : seen->Effect->GetSceneObject()->GetComponents<ParticleSystem>(Search::Below))
                    seen->HasShown |= !system->Particles().IsEmpty();
    }
    for (const auto& seen : all) {
        EXPECT_TRUE(seen->HasShown) << seen->Name.View();
        EXPECT_TRUE(seen->HasEnded) << seen->Name.View();
    }
}
