/*
 * Checks that LinkBannerManager shares one download of a picture among its callers, does not keep
 * a failure, and fades a picture into an image. The fixture plays the server, counts the calls and
 * can refuse the first of them.
 */
#include "assets/LinkBannerManager.h"

#include "engine/draw/PictureFile.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Image.h"

namespace {

// The first FailingCalls requests get status 503, later ones a picture of 40 by 20. That answer
// takes five frames, so a second caller arrives while the first is still waiting.
struct LinkBannerManagerTest : GameTest {
    int Calls = 0;
    int FailingCalls = 0;

    LinkBannerManagerTest() {
        Web.On("/summer.png", [this](const WebCall&) {
            if (++Calls <= FailingCalls) return ScriptedAnswer{.Status = 503};
            return ScriptedAnswer{.Body = std::string(ByteView(ToPng(Texture2D(40, 20))).View()), .Frames = 5};
        });
    }
    static StartedTask<Shared<Texture>> Get() {
        return StartProcessTask(LinkBannerManager::Instance()->GetTexture("https://tavro.example/summer.png"));
    }
};

TEST_F(LinkBannerManagerTest, FetchesAPictureOnceForAll) {
    const auto first = Get(), second = Get();
    RunUntil([&] { return first.Result() && second.Result(); });
    ASSERT_TRUE(*first.Result());
    EXPECT_EQ((*first.Result())->Width(), 40);
    // Both hold the same texture, not two copies of it.
    EXPECT_EQ(*first.Result(), *second.Result());
    EXPECT_EQ(Calls, 1);
}

TEST_F(LinkBannerManagerTest, TriesAgainAfterAFailure) {
    FailingCalls = 1;
    const auto first = Get();
    RunUntil([&] { return first.Result(); });
    // A failure ends with an empty result, which must not be stored as the picture, or the second
    // call would never reach the server.
    EXPECT_FALSE(*first.Result());
    const auto second = Get();
    RunUntil([&] { return second.Result(); });
    EXPECT_TRUE(*second.Result());
}

TEST_F(LinkBannerManagerTest, LetsTheTargetAppearWithItsPicture) {
    const auto image = SceneObject::CreateRect("Banner")->AddComponent<Image>();
    image->SetColor({1, 1, 1, 0.5f});
    const auto attached = StartProcessTask(LinkBannerManager::Instance()->AttachFadeAsync(
        image, "https://tavro.example/summer.png", Ease::Linear, 1, true));
    // The image is hidden at once, before the picture has come. The fade ends at the alpha that
    // the image had before, here 0.5 and not 1, and the image takes on the size of the picture.
    EXPECT_EQ(image->GetColor().a, 0);
    RunUntil([&] { return !attached.IsRunning(); });
    EXPECT_FLOAT_EQ(image->GetColor().a, 0.5f);
    EXPECT_EQ(image->GetTransform()->AsRect()->Size(), Vector2(40, 20));
}

} // namespace
