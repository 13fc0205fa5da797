/*
 * Checks effects that change a label's characters over time or in place, and links inside its
 * text. The tests set the text first, then add the effect to the same object and read the result
 * from the character corners or from callbacks. Frame lengths are given where progress is compared
 * with a time.
 */
#include "engine/fonts/TextMesh.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Desktop.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "ui/buttons/RichTextLinkClickHandler.h"
#include "ui/effects/ArchedText.h"
#include "ui/effects/TypeScaleText.h"
#include "ui/effects/TypeText.h"

namespace {

struct TextEffectsTest : GameTest {
    Ref<Label> Shown;
    TextEffectsTest() {
        const Ref<SceneObject> canvas = SceneObject::CreateRect("canvas");
        canvas->AddComponent<Canvas>();
        Shown = SceneObject::CreateRect("text", canvas->GetTransform())->AddComponent<Label>();
        Shown->GetTransform()->AsRect()->SetSizeDelta({800, 100});
        Frames();
    }
    // Each character has four corners, and 0 and 2 are opposite ones. A character that isn't
    // visible yet has height 0.
    float Height(int character) const {
        return Shown->Corners()[character * 4].Position.y - Shown->Corners()[character * 4 + 2].Position.y;
    }
};

// Tags take no time, and the last character appears at the end.
TEST_F(TextEffectsTest, ATextIsTypedInItsTime) {
    Shown->SetText("<b>wwww</b>w");
    const Ref<TypeText> type = Shown->GetSceneObject()->AddComponent<TypeText>();
    int ends = 0;
    type->onComplete.Append(type, [&] { ++ends; });
    type->Play(); // no effect, since the text starts by itself
    // 30 frames of 1/60 s are half of the one second that the text takes. The 35 after them go
    // slightly past the end.
    Frames(30, 1 / 60.0f);
    EXPECT_NEAR(type->Progress(), 0.5f, 0.05f);
    EXPECT_EQ(ends, 0);
    Frames(35, 1 / 60.0f);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(type->IsPlaying());
    EXPECT_EQ(type->Progress(), 1);

    // The values fit characters that each take 0.6 of the time and start 0.1 apart: the first runs
    // from 0 to 0.6, the last from 0.4 to 1.
    EXPECT_EQ(TypeText::SeparationRate(0.5f, 0, 5, 0.5f), 0.5f / 0.6f);
    EXPECT_EQ(TypeText::SeparationRate(1, 4, 5, 0.5f), 1);
    EXPECT_EQ(TypeText::SeparationRate(0.4f, 4, 5, 0.5f), 0);
}

TEST_F(TextEffectsTest, CharactersGrowOneAfterTheOther) {
    // The space at the end has nothing to grow, but the effect must still finish.
    Shown->SetText("ww ");
    const float whole = Height(0);
    const Ref<TypeScaleText> type = Shown->GetSceneObject()->AddComponent<TypeScaleText>();
    int ends = 0;
    type->OnFinish.Append(type, [&] { ++ends; });
    Frames(6, 0.02f);
    EXPECT_GT(Height(0), 0);
    EXPECT_LT(Height(0), whole);
    EXPECT_EQ(Height(1), 0);
    RunUntil([&] { return ends == 1; });
    EXPECT_FLOAT_EQ(Height(1), whole);
}

TEST_F(TextEffectsTest, AnArchedTextKeepsItsEndAndItsDistances) {
    Shown->SetText("wwwww");
    // The centre between opposite corners stays put when a character turns around it, so it shows
    // movement without rotation.
    const auto middle = [&](int i) {
        const Vector3 a = Shown->Corners()[i * 4].Position, b = Shown->Corners()[i * 4 + 2].Position;
        return Vector2((a.x + b.x) / 2, (a.y + b.y) / 2);
    };
    const Vector2 first = middle(0), second = middle(1);
    Shown->GetSceneObject()->AddComponent<ArchedText>();
    Shown->Rebuild();
    EXPECT_NEAR(middle(0).x, first.x, 12); // the first character is only rotated
    EXPECT_GT(middle(2).y, middle(0).y);
    EXPECT_NEAR((middle(1) - middle(0)).Length(), (second - first).Length(), 12);
}

TEST_F(TextEffectsTest, OnlyLinksLeadAnywhere) {
    Shown->SetText("<link=https://example.com>wwwwwwwwwww</link>");
    Shown->GetSceneObject()->AddComponent<RichTextLinkClickHandler>();
    const List<Text>& opened = Desktop::Use<ScriptedDesktop>().Browsed;
    TouchDown("canvas/text");
    Frames();
    TouchUp();
    Frames();
    // The touch misses the words, which don't reach the middle of the wide label until they are
    // centred below.
    EXPECT_TRUE(opened.IsEmpty());
    Shown->SetAlign(TextAlign::Center);
    Shown->SetPlace(TextPlace::Middle);
    Frames();
    TouchDown("canvas/text");
    Frames();
    TouchUp();
    Frames();
    EXPECT_EQ(opened, List<Text>({"https://example.com"}));
}

} // namespace
