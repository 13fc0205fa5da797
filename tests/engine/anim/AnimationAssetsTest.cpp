#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/assets/AssetReader.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct GoesOnAfter : StateBehaviour {
    Text To;
    int Frames = 1;
    void OnUpdate(Animator& animator, const AnimatorState&) override {
        if (--Frames == 0) animator.Play(To);
    }
    DESCRIBED(GoesOnAfter);
};
STATE_BEHAVIOUR(GoesOnAfter, FIELD(To), FIELD(Frames));

struct AnimationAssetsTest : GameTest {
    template <class T>
    static Shared<T> Read(const char* file, std::string_view content, Dict<Text, Shared<Asset>> links = {}) {
        const std::unique_ptr<AssetReader> reader = AssetType::ForFile(file)->MakeReader();
        reader->Decode(ByteView(content).Copy());
        return reader->Finish(AssetLinks(std::move(links))).As<T>();
    }
};

constexpr std::string_view Controller = R"({
    "Parameters": [{"Name": "Shown", "Kind": "Flag"}],
    "Layers": [{"States": [
        {"Name": "In", "OwnClip": {"Length": 0.1}, "Transitions": [{"To": "Walk", "After": 1}]},
        {"Name": "Walk", "Clip": "Cat/Walk", "Loops": true,
         "Behaviours": [{"Class": "GoesOnAfter", "To": "Out", "Frames": 3}]},
        {"Name": "Out", "Clip": "Cat/Gone"}
    ]}]
})";

TEST_F(AnimationAssetsTest, ControllersAndClipsComeFromFiles) {
    const Shared<AnimationClip> walk = Read<AnimationClip>("Walk.AnimationClip.json", R"({
        "Length": 0.5,
        "Tracks": [{"Field": "Scale", "Curves": [[[[0, 2, 0, 0]]], [[[0, 3, 0, 0]]], [[[0, 4, 0, 0]]]]}],
        "Events": [{"Time": 0.5, "Operation": "OnEnd"}, {"Time": 0.25, "Operation": "OnStep", "Integer": 2}]
    })");
    EXPECT_EQ(walk->Events()[0].Operation, "OnStep");

    EXPECT_EQ(AssetType::ForFile("Wink.AnimationClip.json")->References(std::string_view(
                  R"({"Tracks": [{"Component": "Image", "Field": "Sprite", "Assets": ["Cat/Open", "Cat/Shut"]}]})")),
              (List<Text>{"Cat/Open", "Cat/Shut"}));
    EXPECT_EQ(AssetType::ForFile("Cat.AnimatorController.json")->References(Controller),
              (List<Text>{"Cat/Walk", "Cat/Gone"}));
    const Ref<Animator> cat = SceneObject::Create("cat")->AddComponent<Animator>();
    cat->SetController(Read<AnimatorController>("Cat.AnimatorController.json", Controller, {{"Cat/Walk", walk}}));
    RunUntil([&] { return cat->CurrentState().Is("Walk"); });
    Frames();
    EXPECT_EQ(cat->GetTransform()->LocalScale(), Vector3(2, 3, 4));
    RunUntil([&] { return cat->CurrentState().Is("Out"); }, 3);
    EXPECT_TRUE(cat->HasEnded()) << "a missing clip holds nobody up";
}

TEST_F(AnimationAssetsTest, FaultsAreNamed) {
    const struct {
        const char* Content;
        const char* Part;
    } cases[] = {
        {R"({"Layers": [{"States": [{"Speed": "fast"}]}]})", "Speed"},
        {R"({"Layers": [{"States": [{"Behaviours": [{"Class": "Sleeps"}]}]}]})", "Sleeps"},
        {R"({"Layers": )", ""},
    };
    for (const auto& each : cases) {
        try {
            Read<AnimatorController>("Cat.AnimatorController.json", each.Content);
            ADD_FAILURE() << each.Content;
        } catch (const Error& error) {
            EXPECT_NE(std::string(error.what()).find(each.Part), std::string::npos) << error.what();
        }
    }
}

} // namespace
} // namespace engine
