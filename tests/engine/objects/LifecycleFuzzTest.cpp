/*
 * Plays random games with components that create, move, disable and destroy each other from within
 * their own handlers, routines and tasks. Each handler checks against the flags of its component
 * that it comes in a permitted order, notes the new state and then acts at random, which may call
 * further handlers inside it. After each frame the state of the survivors is compared with their
 * scene objects, and after a restart nothing may be left over. The seed decides the random
 * choices.
 */
#include "engine/async/Routine.h"
#include "engine/async/Strands.h"
#include "engine/async/Task.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"
#include "engine/values/Random.h"

#include <chrono>
#include <cstdlib>

namespace engine {
namespace {

// A component whose handlers, routines and tasks do random things to other imps or to itself.
struct Imp : Component {
    // The count goes down only in the destructor and so shows whether memory is really given back.
    // The list holds references that may outlive their imp, so its readers have to check them.
    Imp() {
        ++s_Alive;
        s_All.Add(this);
    }
    ~Imp() override { --s_Alive; }

    void OnAwake() override {
        Hear(!m_Awake && !m_Over, "OnAwake", [&] { m_Awake = true; });
    }
    void OnEnable() override {
        Hear(m_Awake && !m_On && !m_Over, "OnEnable", [&] { m_On = true; });
    }
    // The flag is not cleared again, so a second start after switching off and on would be
    // noticed.
    void OnStart() override {
        Hear(m_On && !m_Running, "OnStart", [&] { m_Running = true; });
    }
    void OnUpdate() override {
        Hear(m_On && m_Running && IsLive(), "OnUpdate", [] {});
    }
    void OnLateUpdate() override {
        Hear(m_On && m_Running && IsLive(), "OnLateUpdate", [] {});
    }
    void OnDisable() override {
        Hear(m_On && !m_Over, "OnDisable", [&] { m_On = false; });
    }
    // An imp that was on must have been switched off first, and one that never woke must not hear
    // this.
    void OnDestroy() override {
        Hear(m_Awake && !m_On && !m_Over, "OnDestroy", [&] { m_Over = true; });
    }

    // The note comes before the act, because the act may call the next handler of the same imp. If
    // OnEnable switches its object off, OnDisable already expects m_On.
    void Hear(bool fits, const char* handler, auto note) {
        EXPECT_TRUE(fits) << handler;
        EXPECT_FALSE(Ref(this).IsGone()) << handler;
        note();
        Act();
    }
    Routine Plot();
    Routine Wait() {
        // The dice end the wait sooner or later even for an imp that stays off.
        co_await Until([this] { return m_On || Dice(4) == 0; });
    }
    Task<int> Count();
    static void Act();

    static int Dice(int sides) { return Random::Range(0, sides); }
    // May return a reference to an imp destroyed in this frame, since the list is cleared only
    // between frames.
    static Ref<Imp> Any() {
        if (s_All.IsEmpty()) return {};
        return s_All[Dice(s_All.Count())];
    }

    bool m_Awake = false, m_On = false, m_Running = false, m_Over = false;
    Routine m_Plot;

    static inline int s_Alive = 0;
    // Acts nest through the handlers they set off; at a depth of six further ones do nothing.
    static inline Static<int> s_Depth;
    static inline Static<List<Ref<Imp>>> s_All;
};

// Brings a second update order into the game.
struct LateImp : Imp {
    static constexpr int UpdateOrder = 3;
};

Routine Imp::Plot() {
    // A reference that shows after each wait whether the host still exists.
    const Ref<Imp> self = this;
    while (Dice(8) != 0) {
        const int way = Dice(7);
        switch (way) {
            case 0: co_await Frame(); break;
            case 1: co_await Seconds(Dice(5) * 0.01); break;
            case 2: co_await EndOfFrame(); break;
            case 3: co_await Wait(); break;
            case 4: co_await Plot(); break;
            case 5: co_await Count(); break;
            case 6:
                // The other routine may be this one or wait for it in turn. Such a circle has to
                // end in an error, not in an endless wait.
                if (const Ref<Imp> other = Any(); other && other->m_Plot.HasStarted()) {
                    try {
                        co_await other->m_Plot;
                    } catch (const Error& error) {
                        EXPECT_STREQ(error.what(), "a routine awaits itself");
                    }
                }
                break;
        }
        // Only the plain waits 0 to 2 promise that the host is still there when the routine goes
        // on.
        EXPECT_TRUE(self || way > 2) << "a routine began a step on a destroyed host";
        Act();
    }
}

Task<int> Imp::Count() {
    int steps = 0;
    for (; Dice(5) != 0; ++steps) {
        if (Dice(2)) co_await Frame();
        else co_await BeforeUpdates();
        Act();
    }
    co_return steps;
}

void Imp::Act() {
    const Ref<Imp> one = Any(), other = Any();
    if (!one || !other || s_Depth > 5) return;
    ++s_Depth;
    SceneObject& object = *one->GetSceneObject();
    const Ref<Transform> place = other->GetTransform();
    // With fewer than 150 imps the result is -4 to 35, and 15 of the 40 values reach the default
    // case, which makes new ones. With more it ends at 19, so that none are added and the number
    // falls again.
    switch (Dice(s_All.Count() < 150 ? 40 : 24) - 4) {
        case 0: Destroy(one); break;
        case 1:
            if (Dice(3) == 0) Destroy(&object);
            break;
        case 2: DestroyNow(one); break;
        case 3:
            if (Dice(3) == 0) DestroyNow(&object);
            break;
        case 4: Destroy(&object, 0.05f, Dice(2) ? Clock::Game : Clock::Real); break;
        case 5:
        case 6: object.SetActive(!object.IsActive()); break;
        case 7: one->SetEnabled(!one->IsEnabled()); break;
        case 8:
            // An object can not be put below its own child; that would throw.
            if (!place->IsChildOf(*object.GetTransform())) object.GetTransform()->SetParent(place, Dice(2));
            break;
        case 9: object.GetTransform()->SetParent({}); break;
        case 10: object.GetTransform()->SetSiblingIndex(Dice(9)); break;
        case 11: one->StopRoutines(); break;
        case 12: one->m_Plot.Stop(); break;
        case 13: one->StartRoutine(one->m_Plot); break;
        case 14: one->m_Plot.Step(); break;
        case 15:
            // Rare, since it takes all objects of the scene with it.
            if (Dice(40) == 0) Scenes::Remove(object.GetScene());
            break;
        case 16: Scenes::Move(object.GetTransform()->Root()->GetSceneObject(), Scenes::Create("lair")); break;
        case 20:
            if (s_All.Count() < 300) Instantiate(one, Dice(2) ? place : Ref<Transform>(), Dice(2));
            break;
        case 17: StartTask(one, one->Count()); break;
        case -4:
        case -3:
        case -2:
        case -1:
        case 18:
        // The routine is stored before it starts, because its first step may already stop or await
        // m_Plot.
        case 19: one->StartRoutine(one->m_Plot = one->Plot()); break;
        default: {
            const Ref<SceneObject> made = Dice(3) ? SceneObject::Create("imp", place) : SceneObject::Create("imp");
            if (Dice(4) == 0) made->SetActive(false);
            // Adds one to three imps. Each may act while it wakes and destroy the new object, so
            // the loop looks at it again every time.
            for (int i = Dice(3); i >= 0 && made; --i) {
                if (Dice(2)) made->AddComponent<Imp>();
                else made->AddComponent<LateImp>();
            }
        }
    }
    --s_Depth;
}

struct LifecycleFuzzTest : GameTest {
    void Play(int seed);
};

void LifecycleFuzzTest::Play(int seed) {
    SCOPED_TRACE(seed);
    Random::Seed(seed);
    for (int frame = 0; frame < 300; ++frame) {
        while (Imp::s_All.Count() < 10) SceneObject::Create("imp")->AddComponent<Imp>();
        Imp::Act(); // from outside, in case all imps are disabled
        Frames();
        // Whatever was destroyed has gone by now, so the checks below meet only living imps.
        Imp::s_All.RemoveIf([](const Ref<Imp>& imp) { return !imp; });
        for (const Ref<Imp>& imp : Imp::s_All.Snapshot()) {
            const SceneObject& object = *imp->GetSceneObject();
            const Ref<Transform> parent = imp->GetTransform()->Parent();
            ASSERT_EQ(object.IsActiveInHierarchy(),
                      object.IsActive() && (!parent || parent->GetSceneObject()->IsActiveInHierarchy()));
            // Between frames no handler may be outstanding: an imp has heard OnEnable last exactly
            // if it is enabled on an active object.
            ASSERT_EQ(imp->m_On, object.IsActiveInHierarchy() && imp->IsEnabled());
            ASSERT_TRUE(object.GetScene());
        }
    }
    Restart();
    // An imp still counted here is kept by something, and a strand still counted never ended.
    EXPECT_EQ(Imp::s_Alive, 0);
    EXPECT_EQ(Strands::Count(), 0);
}

// FUZZ_SECONDS sets a longer time.
TEST_F(LifecycleFuzzTest, HandlersComeInOrderWhateverTheyDo) {
    using Clock = std::chrono::steady_clock;
    const char* seconds = std::getenv("FUZZ_SECONDS");
    const auto end = Clock::now() + std::chrono::duration<double>(seconds ? std::atof(seconds) : 0.25);
    // At least three seeds are played, however short the time. They count up from 0, so a failing
    // one can be played again.
    for (int seed = 0; seed < 3 || Clock::now() < end; ++seed) {
        Play(seed);
        if (HasFailure()) break;
    }
}

} // namespace
} // namespace engine
