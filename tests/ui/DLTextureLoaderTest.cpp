/*
 * Serves a picture from a scripted web answer and checks how the loader of a banner deals with
 * failures. The first FailingCalls requests get status 503, later ones a small PNG, and Calls
 * counts them all. Tests set FailingCalls before Show, which starts the download.
 */
#include "ui/DLTextureLoader.h"

#include "engine/draw/PictureFile.h"
#include "engine/draw/Texture2D.h"
#include "engine/ui/Image.h"
#include "popups/events/InfoBanner.h"
#include "ui/PopupTest.h"

namespace {

struct DLTextureLoaderTest : PopupTest {
    int Calls = 0, FailingCalls = 0;

    DLTextureLoaderTest() {
        Web.On("/hat.png", [this](const WebCall&) {
            if (++Calls <= FailingCalls) return ScriptedAnswer{.Status = 503};
            return ScriptedAnswer{.Body = std::string(ByteView(ToPng(Texture2D(4, 4))).View())};
        });
    }
    Ref<DLTextureLoader> Show() {
        const auto fill = [](const Ref<InfoBanner>& popup) {
            popup->Set_DLTexture("https://tavro.example/hat.png", {});
        };
        return Open<InfoBanner>("InfoBannerImage", fill)
            ->GetSceneObject()
            ->GetComponent<DLTextureLoader>(Search::Below);
    }
};

TEST_F(DLTextureLoaderTest, TriesAgainAndShowsThePicture) {
    FailingCalls = 2;
    const Ref<DLTextureLoader> loader = Show();
    // The image stays transparent until there is a picture, then fades in.
    EXPECT_EQ(loader->GetComponent<Image>()->GetColor().a, 0);
    RunUntil([&] { return loader->IsLoaded(); }, 2000);
    Frames(30);
    EXPECT_EQ(loader->GetComponent<Image>()->GetColor().a, 1);
    // Two failures and one success.
    EXPECT_EQ(Calls, 3);
}

TEST_F(DLTextureLoaderTest, GivesUpInTheEnd) {
    FailingCalls = 100;
    Show();
    Frames(60 * 150);
    // The long run leaves time for further attempts, but the tenth is the last.
    EXPECT_EQ(Calls, 10);
}

} // namespace
