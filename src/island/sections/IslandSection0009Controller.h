#pragma once

#include "engine/async/Routine.h"
#include "island/IslandSectionBaseController.h"
#include "island/sections/SectionObject.h"

namespace engine {
class Animator;
}
class SnoutleBaseController;

// The park, with a slide, two swings, a gate, and pigs. At first, the pigs stand behind a cart that somebody left in
// their way. Later they use everything that the cats have built.
class IslandSection0009Controller : public IslandSectionBaseController {
public:
    ENUM(UniqueObjectType, int32_t, None = -1, Slide = 0, Swing, Gate);
    ENUM(UniqueProgressType, int32_t, None = -1, Snoutle1 = 0, Snoutle2, Car, Snoutle_Omutsu, Snoutle_Cloth,
         Snoutle_After_SectionOpen);
    ENUM(SnoutleState0009, int32_t, NONE, SWING, EATING1, EATING2, SLIDE1, SLIDE2, RUN1, RUN2, SLEEP, MAX);
    ENUM(UniquePerformType, int32_t, Snoutle1Create, Snoutle2Create, SnoutleFreed);
    ENUM(UniquePerformTypeInStoryDemo, int32_t, LockGate, UnLockGate, DisableSnoutleRender, EnableSnoutleRender);

    struct UniqueObjectInfo0009 : UniqueSectionObjectInfo {
        UniqueObjectType ObjectType = UniqueObjectType::None;
        DESCRIBED(UniqueObjectInfo0009);
    };
    // A pig in one phase of its life, or the cart.
    struct UniqueProgressInfo0009 : UniqueProgressObjectInfo {
        UniqueProgressType ObjectType = UniqueProgressType::None;
        SnoutleState0009 State = SnoutleState0009::NONE; // what the pig does in the open park
        Ref<Transform> AfterFreedPos;
        float WaitSeconds = 0.6f;
        Routine Life; // not stored

        Ref<SnoutleBaseController> Pig(); // null for the cart, and while the pig isn't there
        DESCRIBED(UniqueProgressInfo0009);
    };

    void OnEnable() override;
    void UpdateSectionMewkin(bool isForce) override;
    Task<> UniquePerform(int32_t param, Ref<IslandProgressController> place) override;
    Task<> UniquePerformForStory(StoryLine line) override;

    // Returns a moving part of the slide, the swings or the gate by its path. Null before they are built.
    Ref<Transform> PartOf(UniqueObjectType type, std::string_view path) const;
    Ref<Animator> getSlideAnimator() const { return AnimatorOf(UniqueObjectType::Slide, SlideSeat); }
    Ref<Animator> getSwingAnimator() const { return AnimatorOf(UniqueObjectType::Swing, SwingSeat); }
    Ref<Transform> getSlidePlayerPos() const { return PartOf(UniqueObjectType::Slide, SlidePoint); }
    Ref<Transform> getSwingPlayerPos() const { return PartOf(UniqueObjectType::Swing, SwingPoint); }
    Ref<Transform> getGateLObject() const { return PartOf(UniqueObjectType::Gate, "Snoutle_Park_Gate_01_door_02"); }
    Ref<Transform> getGateRObject() const { return PartOf(UniqueObjectType::Gate, "Snoutle_Park_Gate_01_door_01"); }

private:
    using Entry = Shared<UniqueProgressInfo0009>;
    static constexpr std::string_view SlideSeat = "Snoutle_Park_Slide",
                                      SlidePoint = "Snoutle_Park_Slide/PositionAdjust/PlayerPoint",
                                      SwingSeat = "Snoutle_Park_Buranko2/Snoutle_Park_Buranko_01_buranko1",
                                      SwingPoint = "Snoutle_Park_Buranko2/Snoutle_Park_Buranko_01_buranko1/ChiarInPos";

    Ref<SceneObject> Ride(UniqueObjectType type) const;
    Ref<Animator> AnimatorOf(UniqueObjectType type, std::string_view path) const;
    Task<> Settle(Entry entry);
    void Live(const Entry& entry);
    Routine SetSnoutleInSwing(Entry entry);
    Routine SnoutleSlider(Entry entry);
    Task<> Create(UniqueProgressType type);
    Task<> Free();
    static Routine GoFreeSnoutle(Entry entry);

    List<Shared<UniqueObjectInfo0009>> UniqueObjectList = List<Shared<UniqueObjectInfo0009>>::Empty();
    List<Entry> UniqueProgressList = List<Entry>::Empty();
    Ref<SceneObject> mSnoutleFreeProgress; // has the name of the step that frees the pigs
    // Where pigs go: back to their slide, and up to it.
    List<Ref<Transform>> mSnoutleSlideWayPointList = List<Ref<Transform>>::Empty();
    Ref<Transform> mSnoutleSlideSetPos, mSnoutleSlideEntrance;
    Ref<Transform> RunSnoutle1Transform, RunSnoutle2Transform; // moving parents of the pigs that run
    Ref<SnoutleBaseController> m_Slider;                       // the pig on the slide
    DESCRIBED(IslandSection0009Controller);
};
