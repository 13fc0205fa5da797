/*
 * Checks how a label turns its text into placed characters: reading tags, breaking and aligning
 * lines, choosing fonts, finding links and building the mesh. Most tests set a text or a property
 * and then read the characters or sizes, which must reflect the change without an explicit
 * rebuild. There is one character for each UTF-16 unit that remains after the tags, in the order
 * of the text. The expected numbers follow from the fixture's size of 400 by 200 units and its
 * font size of 40.
 */
#include "engine/fonts/TextBlock.h"

#include "engine/fonts/Font.h"
#include "engine/fonts/FontFace.h"
#include "engine/fonts/MeshEffect.h"
#include "engine/fonts/TextMesh.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

namespace engine {
namespace {

// A label of 400 by 200 units, with a font size of 40.
struct TextBlockTest : GameTest {
    TextBlockTest() : Object(SceneObject::CreateRect("label")), Shown(Object->AddComponent<Label>()) {
        Object->GetRect()->SetSizeDelta({400, 200});
        Shown->SetFontSize(40);
    }

    // Returns the visible text with "|" between the lines.
    Text Lines() {
        const std::u16string units = PlainText().Units();
        std::u16string lines;
        int line = 0;
        for (size_t i = 0; i < units.size(); ++i) {
            const TextCharacter& character = Shown->Characters()[static_cast<int>(i)];
            if (character.Line != line) lines += u'|';
            line = character.Line;
            if (units[i] != '\n') lines += units[i];
        }
        return Text::FromUnits(lines);
    }
    Text PlainText() { return Plain.IsAbsent() ? Shown->GetText() : Plain; }

    const Ref<SceneObject> Object;
    const Ref<Label> Shown;
    Text Plain;
};

TEST_F(TextBlockTest, BreaksLinesAsEachLanguageWantsIt) {
    // A full-width character is as wide as the font size, so 400 / 40 = 10 of them fit on a line.
    // Where a line below has fewer, a rule has moved the break forward. A word that is wider than
    // the label is the exception and breaks between letters.
    const std::pair<const char*, const char*> cases[] = {
        {"The cat sleeps on the roof", "The cat sleeps on |the roof"},
        {"一二三四五六七八九十。百", "一二三四五六七八|九十。百"},                 // no line begins with a full stop
        {"一二三四五六七八九十ょう百", "一二三四五六七八|九十ょう百"},             // no line begins with a small kana
        {"これ、ぜんぶひとりでつくったの？", "これ、ぜんぶひとりで|つくったの？"}, // phrases aren't broken
        {"これはここで見つけたんだ", "これはここで|見つけたんだ"},                 // verbs keep their endings
        {"つめたい海に落ちちゃった", "つめたい海に|落ちちゃった"},
        {"ピクニックにさそったんだ", "ピクニックに|さそったんだ"},           // kana words aren't broken
        {"センチャのふとんでおひるね", "センチャのふとんで|おひるね"},       // honorific prefixes stay with their words
        {"整洁的地方会让他打喷嚏！", "整洁的地方会让他|打喷嚏！"},           // Chinese words aren't broken
        {"섬을 다시 만들어요 고양이들과", "섬을 다시 만들어요 |고양이들과"}, // Korean words aren't broken
        {"one\n\ntwo\r\nthree\n", "one||two\r|three"},
        {"Geschwindigkeitsbegrenzung", "Geschwindigkeitsbe|grenzung"},
        {"", ""},
    };
    for (const auto& [text, lines] : cases) {
        Shown->SetText(text);
        EXPECT_EQ(Lines(), lines);
    }
    // To keep phrases whole, the text may take an additional line if there is room for it.
    Shown->SetText("ステージをクリアするとジュエルがたまる");
    EXPECT_EQ(Lines(), "ステージをクリア|するとジュエルが|たまる");
    // A line is about 50 units high, so there is room for two lines now, not for the three that
    // were used at a height of 200. The text returns to fuller lines of 10 and 9 characters.
    Object->GetRect()->SetSizeDelta({400, 110});
    EXPECT_EQ(Lines(), "ステージをクリアする|とジュエルがたまる");
    // Without wrapping the text stays on one line, even beyond the edge of the label.
    Shown->SetWrapping(false);
    Shown->SetText("The cat sleeps on the roof and snores");
    EXPECT_EQ(Lines(), Shown->GetText());
}

TEST_F(TextBlockTest, LeavesNoSingleWordBelowCentredLines) {
    Shown->SetAlign(TextAlign::Center);
    // Centred lines are made similar in length: twelve ideographs become 6 and 6, not 10 and 2.
    // This is limited to the lines between two line breaks, so the "one" in the last case stays
    // alone.
    const std::pair<const char*, const char*> cases[] = {
        {"The cats sleep on roofs today", "The cats sleep |on roofs today"},
        {"一二三四五六七八九十百千", "一二三四五六|七八九十百千"},
        {"島じゅうがピカピカ！つづきはまたあした。", "島じゅうがピカピカ！|つづきはまたあした。"},
        {"one\nThe cat sleeps", "one|The cat sleeps"},
    };
    for (const auto& [text, lines] : cases) {
        Shown->SetText(text);
        EXPECT_EQ(Lines(), lines);
    }
}

TEST_F(TextBlockTest, ReadsTagsAndLeavesTheRest) {
    // Known tags vanish, even if they close nothing or have an unusable number such as "nan".
    // Unknown names, unfinished tags and a size without a value remain as text.
    const std::pair<const char*, const char*> cases[] = {
        {"<b>a</b><i>b</i>", "ab"},
        {"<size=50%>a</size><color=#12345678>b</color><color=red>c<link=x>d</link>", "abcd"},
        {"</b>a</size>", "a"},
        {"a < b > c <3 <player> <b", "a < b > c <3 <player> <b"},
        {"<color=\"#FFF\">a", "a"},
        {"<material=99999>a<material=-1>b<size=>c<size=nan>d<size=1e30>", "ab<size=>cd"},
    };
    for (const auto& [text, shown] : cases) {
        Shown->SetText(text);
        // Only the lengths are compared, in UTF-16 units, so a tag that left an entry behind would
        // show here.
        EXPECT_EQ(Shown->Characters().Count(), static_cast<int>(Text(shown).Length16())) << text;
    }
    Shown->SetText("<b>a</b>");
    Shown->SetTags(false);
    // With tags switched off, all 8 characters of "<b>a</b>" are shown.
    EXPECT_EQ(Shown->Characters().Count(), 8);
}

TEST_F(TextBlockTest, MeasuresAndAligns) {
    Shown->SetText("Cat");
    const float width = Shown->PreferredWidth();
    EXPECT_NEAR(width, 40 * 1.8f, 8);
    EXPECT_NEAR(Shown->PreferredHeight(400), 50, 1);
    Shown->SetFontSize(80);
    EXPECT_NEAR(Shown->PreferredWidth(), width * 2, 0.01f);
    // Half of 80 is the 40 with which the width was measured first.
    Shown->SetText("<size=50%>Cat</size>");
    EXPECT_NEAR(Shown->PreferredWidth(), width, 0.01f);
    // A label with exactly the preferred width keeps the text on one line.
    Shown->SetText("The cat sleeps on the roof");
    Object->GetRect()->SetSizeDelta({Shown->PreferredWidth(), 200});
    EXPECT_EQ(Shown->LineCount(), 1);

    Shown->SetFontSize(40);
    Shown->SetText("Cat");
    Object->GetRect()->SetSizeDelta({400, 200});
    // The order is left, top, right, bottom. The preferred width includes the margins at the
    // sides, 10 + 30 = 40.
    Shown->SetMargins({10, 20, 30, 40});
    EXPECT_NEAR(Shown->PreferredWidth(), width + 40, 0.01f);
    const auto left = [&] { return Shown->Characters()[0].Left; };
    // Positions count from the middle of the label, which reaches from -200 to 200. With the
    // margins, text may stand between -190 and 170, and the middle of that is -10.
    EXPECT_NEAR(left(), -190, 0.01f);
    Shown->SetAlign(TextAlign::Right);
    EXPECT_NEAR(left(), 170 - width, 0.01f);
    Shown->SetAlign(TextAlign::Center);
    EXPECT_NEAR(left(), -10 - width / 2, 0.01f);
    const float top = Shown->Characters()[0].Baseline;
    Shown->SetPlace(TextPlace::Bottom);
    // The margins leave 200 - 20 - 40 = 140 units of height. A line takes 50 of them, so it moves
    // down by 90 from top to bottom.
    EXPECT_NEAR(Shown->Characters()[0].Baseline, top - 90, 0.01f);
}

TEST_F(TextBlockTest, BecomesSmallerUntilItFits) {
    // This lets the text shrink from its font size of 40 down to 10 at most.
    Shown->SetSmallestSize(10);
    Shown->SetText("short");
    EXPECT_EQ(Shown->ShownSize(), 40);
    // No word is broken in order to keep a larger font size.
    Shown->SetText("Geschwindigkeitsbegrenzung");
    EXPECT_EQ(Shown->LineCount(), 1);
    EXPECT_LT(Shown->ShownSize(), 40);
    // The preferred width is still measured with the full font size. Scaled to the shown size, it
    // must nearly fill the 400 units, or the text has become smaller than necessary.
    EXPECT_NEAR(Shown->PreferredWidth() * Shown->ShownSize() / 40, 400, 15);
    // This can't fit at any permitted size, so the smallest one is kept and the text overflows.
    Shown->SetText(std::string(5000, 'w'));
    EXPECT_EQ(Shown->ShownSize(), 10);
}

TEST_F(TextBlockTest, TakesMissingCharactersFromFallbacks) {
    // A font without a face draws a box for each character, so missing letters remain visible.
    const Shared<Font> base = New<Font>();
    const Shared<Font> noto = New<Font>(FontFace::Installed("opentype/noto/NotoSansCJK-Regular.ttc"));
    Shown->SetFont(base);
    Shown->SetText("WWW");
    const float boxes = Shown->PreferredWidth();
    EXPECT_TRUE(Shown->Characters()[0].IsVisible);
    // Two fonts that are each other's fallback must not cause an endless loop.
    noto->SetFallbacks({base});
    base->SetFallbacks({noto});
    // The label must notice the new fallbacks by itself, since its text hasn't been set again. The
    // real letters are clearly wider than the boxes.
    EXPECT_GT(Shown->PreferredWidth(), boxes * 1.2f);
    // This is U+10FFFF, which is never assigned to a character. The search has to pass through
    // both fonts, end, and fall back to a box.
    Shown->SetText("\xF4\x8F\xBF\xBF");
    EXPECT_TRUE(Shown->Characters()[0].IsVisible);
    // Each font holds the other one, so the circle is opened before the test lets go of them.
    base->SetFallbacks({});
    noto->SetFallbacks({});
}

TEST_F(TextBlockTest, LetsTheFontOfTheLanguageDrawWhatTheBaseHasToo) {
    const Shared<Font> base = New<Font>(FontFace::Installed("opentype/noto/NotoSansCJK-Bold.ttc", 0));
    const Shared<FontFace> chinese = FontFace::Installed("opentype/noto/NotoSansCJK-Bold.ttc", 2);
    // Both faces contain this character, so the answer depends only on the order in which the
    // fonts are asked.
    const auto isChinese = [&] { return base->Find(U'关', false).Face == chinese.Get(); };
    base->SetFallbacks({New<Font>(chinese)});
    EXPECT_FALSE(isChinese());
    // From here on the fallbacks are asked before the font's own face.
    base->ComeLast();
    EXPECT_TRUE(isChinese());
    base->SetFallbacks({});
    // Coming last still means being asked: without fallbacks, the font's own face supplies the
    // character.
    EXPECT_TRUE(base->Find(U'关', false).Face);
}

TEST_F(TextBlockTest, FindsLinks) {
    Shown->SetText("Read <link=news>all news</link> and <link=\"https://a.b/?c=d\">more</link>");
    // The index doesn't count tags: in "Read all news and more", 5 is the "a" of "all" and 19 the
    // "o" of "more". The point lies midway between the character's edges and a little above the
    // baseline, thus inside the line.
    const auto at = [&](int character) {
        const TextCharacter& there = Shown->Characters()[character];
        return Shown->LinkAt({(there.Left + there.Right) / 2, there.Baseline + 10});
    };
    EXPECT_EQ(at(1), nullptr);
    EXPECT_EQ(at(5), "news");
    // The quotation marks around the target aren't part of it.
    EXPECT_EQ(at(19), "https://a.b/?c=d");
    EXPECT_EQ(Shown->LinkAt({1000, 0}), nullptr);

    // The label isn't on a canvas yet, so a screen position can't hit it.
    EXPECT_EQ(Shown->LinkUnder({0, 0}), nullptr);
    const Ref<SceneObject> screen = SceneObject::CreateRect("screen");
    const Ref<Canvas> canvas = screen->AddComponent<Canvas>();
    Object->GetTransform()->SetParent(screen->GetTransform(), false);
    Frames();
    const TextCharacter& news = Shown->Characters()[5];
    // The point goes from the label through the world to the screen, and LinkUnder has to find the
    // way back.
    const Vector3 place = Object->GetTransform()->ToWorld({news.Left + 1, news.Baseline + 10, 0});
    EXPECT_EQ(Shown->LinkUnder(canvas->ToScreen(place)), "news");
}

// Moves all vertices up by 7 and notes how many it was given. The label finds it as a component of
// its own object.
struct Raise : Component, MeshEffect {
    int Vertices = 0;
    void ModifyMesh(List<Vertex>& triangles) override {
        Vertices = triangles.Count();
        for (Vertex& vertex : triangles) vertex.Position.y += 7;
    }
};

TEST_F(TextBlockTest, LetsEffectsMoveCharacters) {
    Shown->SetText("<b>ab</b> c");
    const List<Vertex> plain = Shown->Corners();
    const Ref<Raise> raise = Object->AddComponent<Raise>();
    int built = 0;
    Shown->OnBuilt.Append(raise, [&] { ++built; });
    Shown->Rebuild();
    // The text "ab c" has 4 characters, and each has two triangles of 3 vertices, the space
    // included. Corners() has only 4 entries per character, hence the 16 below.
    EXPECT_EQ(raise->Vertices, 4 * 6);
    EXPECT_EQ(built, 1);
    const List<Vertex> raised = Shown->Corners();
    for (int i = 0; i < 16; ++i) EXPECT_EQ(raised[i].Position, plain[i].Position + Vector3(0, 7, 0));

    // Corners that are set directly are shown as they are: no effect runs over them, or they would
    // be higher by 7 again.
    Shown->SetCorners(plain);
    EXPECT_EQ(Shown->Corners()[0].Position, plain[0].Position);
    Object->GetRect()->SetAnchoredPosition({5, 5});
    EXPECT_EQ(built, 1); // moving the label doesn't rebuild the text
    // A new text is built from scratch and replaces the corners set by hand. Its 5 characters have
    // 5 * 4 = 20.
    Shown->SetText("other");
    EXPECT_EQ(Shown->Corners().Count(), 20);
    EXPECT_EQ(built, 2);
}

TEST_F(TextBlockTest, RunsFromRightToLeftWhereItMust) {
    Shown->SetText("a \u05D0\u05D1 12 b");
    // Characters keep the order of the text, and only their positions show the direction. The
    // Hebrew letters are 2 and 3, the digits 5 and 6, and the "b" is 8.
    const List<TextCharacter>& characters = Shown->Characters();
    EXPECT_GT(characters[2].Left, characters[3].Left);
    EXPECT_LT(characters[5].Left, characters[2].Left); // the number is placed to the left
    EXPECT_LT(characters[5].Left, characters[6].Left); // but its digits run from left to right
    EXPECT_GT(characters[8].Left, characters[2].Left);
}

TEST_F(TextBlockTest, SurvivesHostileTexts) {
    const auto many = [](std::string_view part, int count) {
        std::string text;
        for (int i = 0; i < count; ++i) text += part;
        return text;
    };
    // These texts strain one part each: line breaking, nested or unfinished tags, combining marks
    // without end, bytes that aren't valid UTF-8, changes of direction nested deeper than Unicode
    // permits, and characters without width.
    const std::string texts[] = {
        many("word ", 500'000),        many("x", 2'000'000),       many("<b>", 200'000) + "a",
        many("<size=<", 200'000),      many("<link=a>b", 100'000), many("a\xCC\x81", 50'000),
        many("\xCC\x81", 100'000),     many("\n", 100'000),        many("\xFF\xC0\x80\xED\xA0\x80", 100'000),
        many("\u202E\u05D0a", 50'000), many("\u2067", 1000) + "a", many("\u200B\u200D\uFE0F", 50'000),
        std::string(1000, '\0')};
    for (const std::string& text : texts) {
        Shown->SetText(text);
        // Longer texts are cut, so the two million letters may leave at most 65536 characters.
        EXPECT_LE(Shown->Characters().Count(), 1 << 16);
    }
}

} // namespace
} // namespace engine
