/*
 * Checks general helpers: making and finding scene objects, wording and splitting times, hashing
 * content, walking enumerations and resizing textures. Most tests call a helper and compare its
 * result at once. Resizing runs as a task, so ResizeTest wraps it in a call that turns the clock
 * until the task is over. Wording comes through a replaced text hook, which keeps the expected
 * strings independent of real texts.
 */
#include "core/GameUtil.h"
#include "core/GameUtilTexture.h"

#include "core/define/Common.h"
#include "core/hooks/TextHooks.h"
#include "engine/draw/Texture2D.h"
#include "engine/platform/Screen.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace {

struct GameUtilTest : GameTest {};

TEST_F(GameUtilTest, MakesObjectsAtTheirParent) {
    const Ref<SceneObject> parent = SceneObject::Create("parent");
    parent->SetLayer(5);
    // Layer, place, scale and turn all differ from their defaults, so the checks can tell what the
    // child takes over: the layer and the place, but neither a local scale of its own nor the
    // turn.
    parent->GetTransform()->SetPosition({3, 4, 5});
    parent->GetTransform()->SetLocalScale({2, 2, 2});
    parent->GetTransform()->SetEulerAngles({0, 90, 0});
    const Ref<SceneObject> child = GameUtil::CreateSceneObject("child", parent->GetTransform());
    EXPECT_EQ(child->Layer(), 5);
    EXPECT_EQ(child->GetTransform()->LocalScale(), Vector3::One);
    EXPECT_EQ(child->GetTransform()->Position(), Vector3(3, 4, 5));
    EXPECT_TRUE(Same(child->GetTransform()->Rotation(), Quaternion::Identity)) << "it does not turn with the parent";
    EXPECT_EQ(GameUtil::CreateSceneObject("root")->Layer(), 0);
    const Ref<SceneObject> button = SceneObject::CreateRect("button");
    // Below a rect object the child must be able to carry an Image.
    EXPECT_TRUE(GameUtil::CreateSceneObject("filter", button->GetTransform())->AddComponent<Image>());
}

TEST_F(GameUtilTest, FindsWhatLiesBelow) {
    const Ref<SceneObject> panel = SceneObject::CreateRect("panel");
    const Ref<SceneObject> row = SceneObject::CreateRect("row", panel->GetTransform());
    const Ref<SceneObject> title = SceneObject::CreateRect("title", row->GetTransform());
    const Ref<SceneObject> titleIcon = SceneObject::CreateRect("titleIcon", panel->GetTransform());
    title->AddComponent<Label>();
    titleIcon->AddComponent<Image>();
    row->SetActive(false);

    // The list starts with the object itself and goes depth first, so title comes before
    // titleIcon. Without inactive objects, row also takes the title below it out of the list.
    EXPECT_EQ(GameUtil::GetAllChildren(panel, true), (List<Ref<SceneObject>>{panel, row, title, titleIcon}));
    EXPECT_EQ(GameUtil::GetAllChildren(panel, false), (List<Ref<SceneObject>>{panel, titleIcon}));
    const Ref<Transform> top = panel->GetTransform();
    // With true, part of a name is enough, so titleIcon matches as well. With false the name must
    // be equal, which is why no Image is found below, although titleIcon has one. The inactive row
    // hides nothing from either search.
    EXPECT_EQ(GameUtil::FindChildren<Graphic>(top, "title", true).Count(), 2);
    EXPECT_EQ(GameUtil::FindChild<Graphic>(top, "title", false), title->GetTransform());
    EXPECT_FALSE(GameUtil::FindChild<Image>(top, "title", false));

    GameUtil::DestroyAllChildren(panel);
    // The children are gone within the same frame, and only the panel itself is left.
    EXPECT_EQ(GameUtil::GetAllChildren(panel, true).Count(), 1);
}

TEST_F(GameUtilTest, KnowsLongScreens) {
    Screen::Get().Width = 2000;
    Screen::Get().Height = 1000;
    // A ratio of exactly 2 is not long yet, while 2.001 is.
    EXPECT_FALSE(GameUtil::IsSpecialAspectLikeIPX());
    Screen::Get().Width = 2001;
    EXPECT_TRUE(GameUtil::IsSpecialAspectLikeIPX());
}

TEST_F(GameUtilTest, TellsTheLastLogIn) {
    // The keys are told apart by their endings, and any other key reads as "today".
    TextHooks::GetWording = [](const Text& key) {
        return key.EndsWith("HEADER") ? "Seen " : key.EndsWith("DAYS") ? "d" : "today";
    };
    // Days are rounded down to the steps 1, 3, 7, 15 and 30, so 4.2 days give 3 and 14.9 give 7.
    // Less than 24 hours is today, and so is a log-in that lies in the future. Anything beyond 30
    // days stays at 30.
    const struct {
        double Hours;
        const char* Text;
    } cases[] = {{-5, "Seen today"},  {23.99, "Seen today"},  {24, "Seen 1d"},       {4.2 * 24, "Seen 3d"},
                 {7 * 24, "Seen 7d"}, {14.9 * 24, "Seen 7d"}, {15 * 24, "Seen 15d"}, {900 * 24, "Seen 30d"}};
    for (const auto& each : cases)
        EXPECT_EQ(GameUtil::GenerateLoginTimeText(DateTimeUtil::Now() - TimeSpan::FromHours(each.Hours)), each.Text)
            << each.Hours;
}

TEST_F(GameUtilTest, TellsWhatTimeIsLeft) {
    const int64_t now = DateTimeUtil::NowSeconds();
    // 90061 s is 25 * 3600 + 60 + 1. The hours run on past 24, since there is no place for days.
    const auto [hours, minutes, seconds] = GameUtil::GetRemainTimeHMS(now + 90061);
    EXPECT_EQ(hours, 25);
    EXPECT_EQ(minutes, 1);
    EXPECT_EQ(seconds, 1);
    // A time that has passed leaves zero, not a negative span.
    EXPECT_EQ(GameUtil::GetRemainTime(now - 5), TimeSpan());
    EXPECT_EQ(GameUtil::GetRemainTime(DateTimeUtil::UnixTimeStampToDateTime(static_cast<double>(now + 60)), false),
              TimeSpan::FromMinutes(1));
}

TEST_F(GameUtilTest, KeysCatalogsByTheirContent) {
    // Empty content has an empty key, not the hash of nothing.
    EXPECT_EQ(GameUtil::GenerateHash({}), "");
    const Text hash = GameUtil::GenerateHash({1, 2, 3});
    EXPECT_EQ(hash.Size(), 32u);
    EXPECT_EQ(hash.Str().find_first_not_of("0123456789ABCDEF"), std::string::npos);
    EXPECT_NE(hash, GameUtil::GenerateHash({1, 2, 4}));
}

// The values are out of order and one is negative, so the walk below shows how they are sorted.
ENUM(Fruit, int32_t, Pear = 2, Apple = 0, Unripe = -1);

TEST_F(GameUtilTest, WalksEnumerations) {
    EXPECT_TRUE(GameUtil::ContainsKey<Fruit>("Pear"));
    EXPECT_FALSE(GameUtil::ContainsKey<Fruit>("pear"));
    // Only names count as keys, in their exact case. The number of a value is not accepted.
    EXPECT_FALSE(GameUtil::ContainsKey<Fruit>("2"));
    EXPECT_EQ(GameUtil::EnumHasCount<Fruit>(), 3);
    std::string story;
    const Observable<GameUtil::EnumItem<Fruit>> all = GameUtil::ForEachEnum<Fruit>();
    // A second subscriber gets the whole walk again from index 0.
    for (int i = 0; i < 2; ++i)
        all.Subscribe(Process, [&](const GameUtil::EnumItem<Fruit>& item) {
            story += std::to_string(item.Index) + item.Name.Str() + std::to_string(static_cast<int>(item.Value)) + " ";
        });
    // The order follows the values read as unsigned numbers: 0, 2, and then -1, whose bits make
    // the largest one. Index counts along this order, not along the declaration.
    EXPECT_EQ(story, "0Apple0 1Pear2 2Unripe-1 0Apple0 1Pear2 2Unripe-1 ");
}

// Makes a texture with the values in its red channel, row by row. The other channels stay as they
// were, so tests should compare red only.
Shared<Texture2D> Grey(int width, int height, const List<int>& values) {
    const Shared<Texture2D> texture = New<Texture2D>(width, height);
    List<Color32> pixels = texture->Pixels();
    for (int i = 0; i < values.Count(); ++i) pixels[i].r = static_cast<uint8_t>(values[i]);
    texture->SetPixels(pixels);
    return texture;
}

struct ResizeTest : GameTest {
    // Runs the task to its end and returns its texture, or null when it has no result.
    Shared<Texture2D> Resize(const Shared<Texture2D>& from, Vector2Int to, bool destroy = false) {
        const Task<Shared<Texture2D>> task = StartProcessTask(GameUtil::ResizeTexture2D(from, to, destroy, {}));
        RunUntil([&] { return !task.IsRunning(); }, 100000);
        return task.Result() ? *task.Result() : nullptr;
    }
};

TEST_F(ResizeTest, BlendsNeighbours) {
    // Each source place is the target index times (from - 1) / to. From 3 to 2 the step is 1,
    // which takes columns and rows 0 and 1; from 2 to 4 it is 0.25, which gives 0, 25, 50 and 75.
    // The last source pixel is therefore not reached. A single pixel has step 0 and is repeated.
    const struct {
        Vector2Int From, To;
        List<int> Values, Expected;
    } cases[] = {
        {{3, 3}, {2, 2}, {10, 20, 30, 40, 50, 60, 70, 80, 90}, {10, 20, 40, 50}},
        {{2, 2}, {4, 1}, {0, 100, 0, 100}, {0, 25, 50, 75}},
        {{1, 1}, {2, 2}, {7}, {7, 7, 7, 7}},
    };
    for (const auto& each : cases) {
        const Shared<Texture2D> resized = Resize(Grey(each.From.x, each.From.y, each.Values), each.To);
        ASSERT_TRUE(resized);
        for (int i = 0; i < each.Expected.Count(); ++i) EXPECT_EQ(resized->Pixels()[i].r, each.Expected[i]) << i;
    }
}

TEST_F(ResizeTest, KeepsWhatFits) {
    const Shared<Texture2D> picture = Grey(2, 2, {1, 2, 3, 4});
    // At an equal size the same texture comes back, so it must survive even though the call was
    // told to destroy its source.
    EXPECT_EQ(Resize(picture, {2, 2}, true), picture);
    EXPECT_EQ(picture->Width(), 2);
    ExpectError("to parameter is less equal 0.");
    EXPECT_FALSE(Resize(picture, {0, 2}, true));
    EXPECT_EQ(picture->Width(), 2) << "a failure destroys nothing";
    EXPECT_EQ(Resize(picture, {1, 1}, true)->Width(), 1);
    // A destroyed texture has no width. Only a resize that succeeded takes its source away.
    EXPECT_EQ(picture->Width(), 0);
    EXPECT_FALSE(Resize(nullptr, {1, 1}));
}

} // namespace
