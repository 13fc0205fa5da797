#include "development/DevelopmentScreen.h"

#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Device.h"
#include "engine/sound/SoundSource.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

struct DevelopmentScreenTest : GameTest {
    DevelopmentScreenTest() {
        Settings::Load(Folders::Package() + "/settings.ini");
        Device::Get().FixedReachability = Network::None;
        StartProcessTask(DevelopmentScreen::Open());
        RunUntil([] { return static_cast<bool>(Scenes::Find("Screen(Clone)")); });
        Frames(2);
    }
};

TEST_F(DevelopmentScreenTest, ShowsItsWidgets) {
    constexpr int Width = 1280, Height = 720;
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(Width, Height));
    Frames(2);
    const Shared<Texture2D> picture = Texture2D::OfScreen(0, 0, Width, Height);
    const auto placeOf = [](const char* path, Vector2 from) {
        const Ref<RectTransform> rect = FindObject(path)->GetRect();
        return rect->ToWorld(rect->GetRect().Center() + from * rect->Size());
    };
    const auto at = [&](float x, float y) {
        return picture->Pixels()[static_cast<int>(y) * Width + static_cast<int>(x)];
    };

    const struct {
        const char* Object;
        Vector2 From; // its middle, in parts of its size
        Color32 Colour;
    } places[] = {
        {"Panel", {0, 0.4f}, {255, 247, 227, 255}},
        {"Panel", {-0.483f, 0}, {209, 149, 89, 255}},
        {"Panel/Celebrate", {-0.4f, 0.05f}, {154, 213, 86, 255}},
        {"Panel/NextCat", {-0.4f, 0.05f}, {118, 203, 232, 255}},
        {"Panel/Sail", {-0.4f, 0.05f}, {227, 203, 148, 255}}, // paler while it cannot be used
        {"Panel/Music/Mark", {0, -0.15f}, {242, 121, 106, 255}},
        {"Panel/Volume", {-0.4f, 0}, {143, 208, 83, 255}},
        {"Panel/Volume", {0.4f, 0}, {232, 207, 162, 255}},
        {"Screen(Clone)/Cat", {0, 0.2f}, {255, 182, 95, 255}},
        {"Pieces/orange", {0, 0}, {255, 157, 60, 255}},
        {"Stage/Sky", {0.37f, -0.09f}, {255, 198, 65, 255}}, // the turning star
    };
    for (const auto& place : places) {
        const Vector3 point = placeOf(place.Object, place.From);
        const Color32 shown = at(point.x, point.y);
        const int difference = std::abs(shown.r - place.Colour.r) + std::abs(shown.g - place.Colour.g) +
                               std::abs(shown.b - place.Colour.b);
        EXPECT_LT(difference, 40) << place.Object << ": " << int{shown.r} << ", " << int{shown.g} << ", "
                                  << int{shown.b};
    }

    for (const char* text : {"Languages/English/Text", "Languages/日本語/Text", "Languages/한국어/Text",
                             "Languages/简体中文/Text", "Bubble"}) {
        const Vector3 from = placeOf(text, {-0.5f, -0.5f}), to = placeOf(text, {0.5f, 0.5f});
        int dark = 0;
        for (float y = from.y; y < to.y; ++y)
            for (float x = from.x; x < to.x; ++x) dark += at(x, y).g < 90;
        EXPECT_GT(dark, 200) << text << " is not to be seen";
    }
}

TEST_F(DevelopmentScreenTest, AnswersThePlayer) {
    Type("Panel/Name", "Yuki <b>");
    Press("Languages/日本語");
    const Text greeting = FindObject<Label>("Bubble")->GetText();
    EXPECT_TRUE(greeting.Contains("Yuki ‹b>") && greeting.Contains("こんにちは")) << greeting.View();
    const Shared<Sprite> cat = FindObject<Image>("Screen(Clone)/Cat")->GetSprite();
    Press("Panel/NextCat");
    EXPECT_NE(FindObject<Image>("Screen(Clone)/Cat")->GetSprite(), cat);

    const Ref<SoundSource> music = FindObject<SoundSource>("Song");
    EXPECT_TRUE(music->IsPlaying());
    Press("Panel/Music");
    EXPECT_FALSE(music->IsPlaying());
    Drag("Volume/Way/Handle", {-500, 0});
    EXPECT_EQ(music->Volume(), 0);

    Press("Panel/Celebrate");
    EXPECT_TRUE(FindObject<SoundSource>("Cheer")->IsPlaying());
}
