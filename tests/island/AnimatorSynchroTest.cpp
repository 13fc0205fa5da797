/*
 * Checks how animators that dance together are kept in time. Dancers join a numbered group through
 * a setter on their own object, and the manager made in the constructor has to exist before that.
 * Some tests look at the animation times after a few frames, others at the life of the groups or
 * at the triggers that make a whole group begin anew.
 */
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/objects/SceneObject.h"
#include "island/synchro/AnimatorSynchroGroupSetter.h"
#include "island/synchro/AnimatorSynchronizeManager.h"
#include "island/synchro/SynchronizeTriggers.h"
#include "ui/PopupTest.h"

#include <cmath>

namespace {

struct AnimatorSynchroTest : PopupTest {
    AnimatorSynchroTest() { SceneObject::Create("Synchronizer")->AddComponent<AnimatorSynchronizeManager>(); }

    // Creates a dancer whose animation has this length.
    static Ref<Animator> Dancer(float seconds) {
        const auto clip = New<AnimationClip>("dance", seconds);
        const auto motions = New<AnimatorController>();
        motions->Layers = {{.States = {{.Name = "rest"}, {.Name = "dance", .Clip = clip, .Loops = true}}}};
        const Ref<Animator> made = SceneObject::Create("Dancer")->AddComponent<Animator>();
        made->SetController(motions);
        return made;
    }
    // The setter sits on the dancer's own object, so it's destroyed along with it. The state's
    // name is set before Init, which makes it join the group.
    static Ref<AnimatorSynchroGroupSetter> Join(int32_t group, int32_t id, const Ref<Animator>& who,
                                                eSynchroType type = eSynchroType::None) {
        const auto setter = who->GetSceneObject()->AddComponent<AnimatorSynchroGroupSetter>();
        setter->setSynchroAnimStateName("dance", "");
        setter->Init(group, id, who, true, type);
        return setter;
    }
    static float TimeOf(const Ref<Animator>& who) { return who->CurrentState().NormalizedTime; }
};

TEST_F(AnimatorSynchroTest, LetsAllKeepTimeWithTheLastOne) {
    const Ref<Animator> all[] = {Dancer(2), Dancer(2), Dancer(2)};
    for (int i = 0; i < 3; ++i) {
        Join(1, i, all[i]);
        // They start at 0, 0.3 and 0.6 of the dance. The last one must be past 0.6 at the end,
        // which shows that the others came to it and not the other way round.
        all[i]->Play("dance", 0, 0.3f * static_cast<float>(i));
    }
    Frames(10);
    EXPECT_NEAR(TimeOf(all[0]), TimeOf(all[2]), 0.01f);
    EXPECT_NEAR(TimeOf(all[1]), TimeOf(all[2]), 0.01f);
    EXPECT_GT(TimeOf(all[2]), 0.6f);
}

TEST_F(AnimatorSynchroTest, BringsChildrenToTheSecondOfTheirParent) {
    const Ref<Animator> parent = Dancer(2), child = Dancer(1);
    Join(1, 0, parent, eSynchroType::Parent);
    Join(1, 1, child, eSynchroType::Children);
    parent->Play("dance", 0, 0.5f);
    Frames(3);
    // These times are fractions of each one's own animation. Half of the parent's 2 seconds is 1
    // second, which is the whole of the child's, hence the factor 2.
    EXPECT_NEAR(TimeOf(child), 2 * TimeOf(parent), 0.05f);
}

// A group ends with its last member or by RemoveSetter, and the end of group 1 leaves group 11
// alone.
TEST_F(AnimatorSynchroTest, KeepsGroupsAsLongAsSomebodyIsThere) {
    const Ref<AnimatorSynchroGroupSetter> first = Join(1, 0, Dancer(1));
    Join(11, 5, Dancer(1));
    EXPECT_EQ(AnimatorSynchroGroupSetter::GetAllReceiver(1).Count(), 1);
    Destroy(first->GetSceneObject());
    Frames(2);
    EXPECT_FALSE(AnimatorSynchroGroupSetter::GetGroup(1));
    EXPECT_TRUE(AnimatorSynchroGroupSetter::GetGroup(11));
    AnimatorSynchroGroupSetter::RemoveSetter(11);
    EXPECT_FALSE(AnimatorSynchroGroupSetter::GetGroup(11));
}

TEST_F(AnimatorSynchroTest, BeginsAnewWhenAllTriggersSaySo) {
    const Shared<AnimatorSynchronizer> group = AnimatorSynchronizeManager::CreateSynchronizer();
    int32_t dancers = 0, begun = 0;
    const auto post = New<SynchronizePostTrigger>();
    group->SetTrigger(post);
    group->SetTrigger(New<SynchronizeNumTrigger>([&] { return dancers; }));
    group->OnCallTriggerAction.Set(Process, [&] { ++begun; });
    const Ref<Animator> dancer = Dancer(1);
    group->SetSyncReceiver(dancer, false, "dance");
    // The post trigger has fired, but the number is still 0, so the group waits. The call isn't
    // lost: it counts as soon as the number changes, too.
    post->Call();
    Frames(2);
    EXPECT_EQ(begun, 0);
    dancers = 1;
    Frames(20);
    EXPECT_EQ(begun, 1);
    EXPECT_TRUE(dancer->CurrentState().Is("dance"));
    // Within this second, triggers don't start anything. They are remembered, though, and the
    // group begins again once the time is over.
    group->SetCheckTriggerIgnoreTime(1);
    post->Call();
    dancers = 2;
    Frames(20);
    EXPECT_EQ(begun, 1);
    Frames(60);
    EXPECT_EQ(begun, 2);
    AnimatorSynchronizeManager::Release(group);
}

TEST_F(AnimatorSynchroTest, TriggersTellEachEventOnce) {
    const int32_t numbers[] = {0, 1, 1, 2};
    const bool isPlaying[] = {true, true, false, true};
    int i = 0;
    SynchronizeNumTrigger number([&] { return numbers[i]; });
    // Both read the step i by reference, so each round of the loop shows them the next values. The
    // one without a function must never fire.
    SynchronizeParentTrigger parent([&] { return isPlaying[i]; }), nobody(nullptr);
    Text told = "";
    for (; i < 4; ++i)
        told = told + (number.Check() ? "n" : "-") + (parent.Check() ? "p" : "-") + (nobody.Check() ? "!" : " ");
    // The number tells of a change only, so neither the 0 at the beginning nor the second 1
    // counts. The parent tells when it starts to play: in the first round, and in the last one
    // after its pause.
    EXPECT_EQ(told, "-p n- -- np ");
}

} // namespace
