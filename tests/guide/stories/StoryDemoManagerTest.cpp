/*
 * Tests how stories are told on the talk screen: turning pages, skipping, answers, choices, music
 * and dialogs. Tell plays a script written in the test, while Play loads one by its address, which
 * some tests have replaced before. WasSkipped receives the result when a story ends, and must be
 * reset before the next one, or the waits would take the old result for the new one. Where the
 * order of commands matters, Listen records the executed ones in Words. The last tests go through
 * the story files of the game and check their texts, models and labels.
 */
#include "StoryTest.h"
#include "assets/SoundManager.h"
#include "assets/TMPFontSetter.h"
#include "core/hooks/PlayerHooks.h"
#include "engine/files/Files.h"
#include "engine/fonts/Font.h"
#include "engine/ui/Label.h"
#include "guide/stories/StoryActor.h"
#include "guide/stories/StoryWords.h"
#include "guide/stories/TalkArea.h"
#include "popups/puzzle/WinRewardItem.h"
#include "save/island/Island.h"
#include "ui/effects/TypeText.h"

namespace {

struct StoryDemoManagerTest : StoryTest {
    static TalkArea& Place() { return Stories()->Area(); }
    // Returns the whole text of the page, even while it is still being written. How much of it is
    // visible is told by Progress.
    static Text Page() { return Place().typeText->GetText()->GetText(); }
    static bool WaitsForTap() { return IsSeenInArea("WindowParent/WaitingMarker"); }
    List<Text> Words = List<Text>::Empty(); // the commands that were executed
    // The list goes on growing over several stories, so a test that plays more than one clears it
    // in between.
    void Listen() {
        Stories()->OnCommand().Subscribe(Process, [this](const Text& word) { Words.Add(word); });
    }
};

TEST_F(StoryDemoManagerTest, ATapShowsThePageAndTheNextTurnsIt) {
    Tell(
        "MEWKIN_TEXT L1 1 TIPS_ISLAND\n"
        "MEWKIN_TEXT R2 2 TIPS_HEARTS");
    // After 12 frames, the page is only partly written. The first tap must therefore complete it,
    // and only the second may turn it.
    Frames(12);
    const Text first = Page();
    EXPECT_FALSE(first.IsEmpty());
    EXPECT_LT(Place().typeText->Progress(), 1);
    Press(Next);
    RunUntil(WaitsForTap);
    EXPECT_EQ(Place().typeText->Progress(), 1);
    EXPECT_EQ(Page(), first);
    EXPECT_TRUE(IsSeenInArea("WindowParent/WindowNormal/mArrowL"));

    Press(Next);
    RunUntil([&] { return Page() != first; });
    // "L1 1" gave the normal window with its arrow on the left, "R2 2" gives the shouting one with
    // its arrow on the right.
    EXPECT_TRUE(IsSeenInArea("WindowParent/WindowShout/mArrowR"));
    RunUntil(WaitsForTap); // continues without a tap, too
    Press(Next);
    RunUntil([&] { return HasEnded(); });
    EXPECT_EQ(WasSkipped, false);
    EXPECT_FALSE(Stories()->IsPlaying());
    EXPECT_FALSE(IsSeen(Area));
}

// A skip stops where the player's input is needed or at the end of the scene. Otherwise it ends the story.
TEST_F(StoryDemoManagerTest, ASkipStopsWhereItMust) {
    // Last is a command that must have been executed, and PLAY_SE stands where a skip has to pass
    // over it. In the third case, END would be missing from Words if the skip had followed the
    // jump to There. In the fourth, nothing stops the skip, so the story ends right from its WAIT.
    const struct {
        const char *Script, *Last;
        bool EndsAtOnce;
    } cases[] = {
        {"WAIT 99\nPLAY_SE 1\nSKIPPOINT\nWAIT 9\nUI_OUT", "SKIPPOINT", false},
        {"WAIT 99\nPLAY_SE 1\nSHOW_POPUP Name\nUI_OUT", "SHOW_POPUP", false},
        {"WAIT 99\nJUMP There\nEND\nUI_OUT\nLABEL There", "END", true},
        {"WAIT 99\nPLAY_SE 1\nUI_OUT", "WAIT", true},
    };
    Listen();
    for (const auto& each : cases) {
        WasSkipped.Reset();
        Words.Clear();
        Tell(each.Script);
        // Lets the story reach its WAIT, so that the skip happens in the middle of a command.
        Frames(3);
        Press(Skip);
        Frames(40);
        EXPECT_EQ(WasSkipped.HasValue(), each.EndsAtOnce) << each.Script;
        if (each.EndsAtOnce) EXPECT_TRUE(WasSkipped.Value()) << each.Script;
        EXPECT_TRUE(Words.Contains(each.Last)) << each.Script;
        EXPECT_FALSE(Words.Contains("PLAY_SE")) << each.Script;
        EXPECT_FALSE(IsSeenInArea("SkipFadeFilter")) << each.Script;
        // SHOW_POPUP leaves a popup open, which would be in the way of the next case.
        Manager->CloseAll();
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
}

// The back key closes the dialog, and must not skip the story behind it.
TEST_F(StoryDemoManagerTest, TheBackKeySkipsNoStoryBelowADialog) {
    Tell("WAIT 99");
    Frames(3);
    const Ref<PopupBase> dialog = Open<PopupBase>("CommonPopupMini");
    PressBack();
    dialog->Close();
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    // A wrong skip would need some frames to end the story, so the test waits before it looks.
    Frames(40);
    EXPECT_TRUE(Stories()->IsPlaying());
    // With the dialog gone, the same key does skip the story.
    PressBack();
    RunUntil([&] { return HasEnded(); });
    EXPECT_EQ(WasSkipped, true);
}

// The marker that asks for a tap belongs to the skipped page, and must disappear with it.
TEST_F(StoryDemoManagerTest, AfterASkipNoPageAsksForATapBeforeItIsWritten) {
    // The first script has another page after the skip, the second one ends at once.
    for (const char* way : {"SKIPPOINT\nMEWKIN_TEXT L1 1 TIPS_HEARTS", "END"}) {
        WasSkipped.Reset();
        Tell((std::string("MEWKIN_TEXT L1 1 TIPS_ISLAND\n") + way).c_str());
        RunUntil(WaitsForTap);
        const Text first = Page();
        Press(Skip);
        // Stops at the first moment when the old page is gone, because that is when a leftover
        // marker would be seen.
        RunUntil([&] { return HasEnded() || Page() != first; });
        EXPECT_FALSE(WaitsForTap()) << way;
        // In the first script, the story is now at its second page and needs another skip to end.
        if (!HasEnded()) Press(Skip);
        RunUntil([&] { return HasEnded(); });
        Frames(30);
    }
    // A new story must not inherit the marker from the skipped ones either.
    Tell("MEWKIN_TEXT L1 1 TIPS_ISLAND");
    Frames(12);
    EXPECT_LT(Place().typeText->Progress(), 1);
    EXPECT_FALSE(WaitsForTap());
}

// Until the player has helped him, Basil looks as muddy in stories as on the island.
TEST_F(StoryDemoManagerTest, WhoWaitsForHelpIsMuddy) {
    constexpr int32_t HisRestaurant = 0;
    // The muddy case must come first, since the cleared section stays in the save.
    for (const bool isHelped : {false, true}) {
        if (isHelped)
            Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->ClearedSectionList.Add(HisRestaurant);
        Tell("PREFAB_IN basil StoryBasil (600,-60,0) 0.2 1\nWAIT 1");
        RunUntil([] { return !Scenes::FindAll<StoryActor>().IsEmpty(); });
        Frames(2);
        const Ref<Transform> basil = Scenes::FindAll<StoryActor>()[0]->GetTransform();
        EXPECT_EQ(basil->Find("Studio/Cat/Mud")->GetSceneObject()->IsActive(), !isHelped);
        // Also waits until the actor is gone. Otherwise the next round could find the old cat at
        // index 0.
        RunUntil([&] { return HasEnded() && Scenes::FindAll<StoryActor>().IsEmpty(); });
        WasSkipped.Reset();
    }
}

TEST_F(StoryDemoManagerTest, TheMusicFromBeforeComesBack) {
    const Ref<SoundManager> sounds = SoundManager::Instance();
    RunUntil([&] { return sounds->IsReady; });
    sounds->StopBGM(0);
    for (const char* before : {"", "RC_BGM_003"}) {
        SCOPED_TRACE(before);
        if (*before) sounds->PlayBGM(before);
        RunUntil([&] { return sounds->GetPlayBGM() == before; });
        WasSkipped.Reset();
        Tell("PLAY_BGM 19 80\nWAIT 1\nSTOP_BGM\nWAIT 1");
        // The number in the script is filled up to three digits: 19 becomes RC_BGM_019.
        RunUntil([&] { return sounds->GetPlayBGM() == "RC_BGM_019"; });
        RunUntil([&] { return HasEnded(); });
        Frames(30);
        // The story stops its own music before it ends, so what plays now was started again after
        // it.
        EXPECT_EQ(sounds->GetPlayBGM(), before);
    }
}

TEST_F(StoryDemoManagerTest, WhatIsMissingIsPassedOver) {
    Tell(
        "PREFAB_IN somebody NoSuchTemplate (0,0,0) 0.5 1\n"
        "PREFAB_PLAY_ANIME somebody dance\n"
        "PREFAB_OUT nobody 9 1\n"
        "3D_CHARACTER_TEXT 7 nobody NO_SUCH_TEXT 1 L1 0.1\n"
        "BG_IN - NoSuchPicture 1\n"
        "BG_COLOR 1 0 1\n"
        "BG_OUT 1\n"
        "FADE_IN - x x\n"
        "SHAKE x\n"
        "WAIT x\n"
        "MEWKIN_TEXT\n"
        "SHOW_POPUP Nothing\n"
        "JUMP Nowhere");
    // Allows up to 20 * 30 = 600 frames, and taps where a page waits, since an unknown text may
    // still open one.
    for (int i = 0; i < 20 && !HasEnded(); ++i) {
        Frames(30);
        if (WaitsForTap()) Press(Next);
    }
    EXPECT_EQ(WasSkipped, false);

    // These three bytes are no story, so reading them must fail. The error is announced to the
    // test beforehand because it is expected.
    ResManager::Instance()->Replace("Script", New<TextAsset>(Bytes{1, 2, 3}));
    ExpectError("Script");
    Stories()->Play("Script", Telling());
    RunUntil([&] { return HasFailed; });
    // Must be reset, or the wait for the second failure would be over at once.
    HasFailed = false;
    Stories()->PlayIslandStory(123456789, Telling());
    RunUntil([&] { return HasFailed; });
    EXPECT_FALSE(Stories()->IsPlaying());
    EXPECT_FALSE(IsSeen(Area));
}

TEST_F(StoryDemoManagerTest, TheAnswerChoosesTheWay) {
    Listen();
    // The parameters are pairs of a text and a label. B leads to Two, so UI_OUT is executed, while
    // UI_IN is reached only through One.
    Tell(
        "STORY_TALK_SELECT_START TIPS_ISLAND One TIPS_HEARTS Two\n"
        "LABEL One\n"
        "UI_IN\n"
        "JUMP Both\n"
        "LABEL Two\n"
        "UI_OUT\n"
        "LABEL Both");
    Frames(3);
    // With two answers, the third button must stay hidden.
    EXPECT_FALSE(IsSeenInArea("Choices/C"));
    Press((Text(Area) + "/Choices/B").View());
    RunUntil([&] { return HasEnded(); });
    EXPECT_TRUE(Words.Contains("UI_OUT"));
    EXPECT_FALSE(Words.Contains("UI_IN"));
    EXPECT_FALSE(IsSeenInArea("Choices/Selected"));
}

// The island's step was saved before the choice, so the choice must be saved separately.
TEST_F(StoryDemoManagerTest, KeepsTheDesignThatThePlayerChooses) {
    Listen();
    // The choice is stored for section 2, part 1. It leads to the label Star, so UI_OUT in between
    // must not be executed.
    Tell(
        "SELECT_IMAGE_INFO A HudAtlas/IconFish\n"
        "SELECT_IMAGE_INFO B HudAtlas/IconStar 2\n"
        "SELECT_MASK_ON\n"
        "SELECT_IMAGE 2 1 2 Star\n"
        "UI_OUT\n"
        "LABEL Star\n"
        "SELECT_IMAGE_END\n"
        "SELECT_MASK_OFF");
    constexpr const char* B = "UIRoot/TalkCanvas/Talk/Selector/ImageParent/TalkImageBButton";
    RunUntil([&] { return IsSeen("UIRoot/TalkCanvas/Talk/Selector/Caption"); });
    // A skip would pass over the choice, so the button is hidden until the player has chosen.
    EXPECT_FALSE(IsSeen(Skip));
    Press(B);
    RunUntil([&] { return HasEnded(); });
    EXPECT_FALSE(Words.Contains("UI_OUT"));
    EXPECT_FALSE(IsSeen(B));
    // Loads the save anew, so that a choice kept only in memory would be noticed. B is the second
    // design and has index 1.
    Restart();
    Data::UserData::Instance()->Load(true);
    EXPECT_EQ(Data::UserData::Instance()->mIsland->GetSelectionPerSectionDic(2, 1), 1);
}

// Each text and model must exist. The story waits until the player has closed the dialog.
TEST_F(StoryDemoManagerTest, ShowsWhatTheIslandHasGiven) {
    constexpr int32_t WithPresent = 16;
    for (const char* word : {"PRESENT_UI TIPS_ISLAND", "PRESENT_UI_SUB_QUEST TIPS_ISLAND 0 0"}) {
        SCOPED_TRACE(word);
        WasSkipped.Reset();
        ResManager::Instance()->Replace("Script", New<TextAsset>(PackStory(word)));
        StoryDemoManager::Telling telling = Telling();
        // The present comes from the progress step, not from the script, so the story must be told
        // which step it belongs to.
        telling.ProgressId = WithPresent;
        Stories()->Play("Script", telling);
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        EXPECT_EQ(Manager->CurrentPopup()->Id(), "GetItemPopup");
        EXPECT_FALSE(Scenes::FindAll<WinRewardItem>().IsEmpty());
        EXPECT_FALSE(HasEnded());
        Press("GetItemPopup/Panel/Buttons/Close");
        RunUntil([&] { return HasEnded(); });
    }
    WasSkipped.Reset();
    ResManager::Instance()->Replace("Script", New<TextAsset>(PackStory("PRESENT_UI TIPS_ISLAND")));
    StoryDemoManager::Telling again = Telling();
    again.ProgressId = WithPresent;
    again.IsRepeated = true;
    Stories()->Play("Script", again);
    // No one closes a dialog here, so the story could not end if one were opened.
    RunUntil([&] { return HasEnded(); }); // nothing is given twice, so no dialog says so
}

TEST_F(StoryDemoManagerTest, EveryStoryOfTheGameEnds) {
    int count = 0;
    // The pattern also matches the names with "IslandStoryData0", so stories of the island are
    // played here, too.
    for (const Text& file : Files::FindFiles(Folders::Package() + "/../baked/tables", "*StoryData0*.bytes")) {
        const Text address = Files::NameOf(file).Replace(".bytes", "");
        const Shared<TalkDatas> script = TalkDatas::Deserialize(Files::Read(file));
        for (const auto& line : script->datas) {
            for (const Text& parameter : line->parameters) {
                // Parameters have no type, so those that contain both "STORY" and "_" are taken
                // for text keys. Labels and numbers are passed over.
                const bool isText = parameter.Contains("STORY") && parameter.Contains("_");
                EXPECT_TRUE(!isText || LocalizeManager::HaveKey(parameter))
                    << address.View() << ": " << parameter.View();
            }
            // Empty for lines that need no model. The others must be able to load theirs.
            const Text needed = StoryWords::TemplateOf({line, -1});
            if (needed.IsEmpty()) continue;
            const auto body = StartProcessTask(StoryObjects::Load(needed));
            RunUntil([&] { return !body.IsRunning(); });
            EXPECT_TRUE(*body.Result()) << address.View() << ": " << needed.View();
        }
        // Plays each story once with the first and once with the second answer, so that both ways
        // are taken where it asks something.
        for (const char* answer : {"Choices/A", "Choices/B"}) {
            WasSkipped.Reset();
            Stories()->Play(address, Telling());
            for (int i = 0; i < 500 && !HasEnded(); ++i) {
                Frames(10);
                GoOn(answer);
            }
            // An empty result means that the story got stuck within its 5000 frames.
            EXPECT_EQ(WasSkipped, false) << address.View();
        }
        ++count;
    }
    // Without this, the test would pass even if no files were found.
    EXPECT_GE(count, 2);
}

// The game looks for a label only below the line that leads to it. The build refuses lines that lead nowhere.
TEST_F(StoryDemoManagerTest, ALineLeadsToALabelBelowIt) {
    // An answer with "-" leads to no label and is accepted. "Tehre" is misspelled on purpose. In
    // the last case the label is below the jump, but an END between them already closes the scene,
    // so it is refused like a label above.
    const struct {
        const char* Script;
        bool IsRight;
    } cases[] = {
        {"JUMP There\nWAIT 1\nLABEL There\nEND", true},
        {"STORY_TALK_SELECT_START A - B There\nLABEL There", true},
        {"STORY_TALK_SELECT_START A - B Tehre\nLABEL There", false},
        {"LABEL There\nJUMP There", false},
        {"JUMP There\nEND\nLABEL There", false},
    };
    for (const auto& each : cases) {
        const Bytes story = PackStory(each.Script);
        if (each.IsRight) EXPECT_NO_THROW(CheckJumps(story)) << each.Script;
        else EXPECT_THROW(CheckJumps(story), Error) << each.Script;
    }
}

// No text may be so long in any language that its font size is reduced.
TEST_F(StoryDemoManagerTest, EveryPageIsEasilyRead) {
    constexpr float Page = 40, Answer = 38;
    TMPFontSetter::Initalize();
    RunUntil([] { return TMPFontSetter::IsReady(); });
    // Opens a choice just to have both labels on the screen. Their texts are then replaced one by
    // one, without playing the stories.
    Tell("STORY_TALK_SELECT_START TIPS_ISLAND - TIPS_HEARTS");
    Frames(3);
    const Ref<Label> page = Place().typeText->GetText(), answer = FindObject<Label>(Text(Area) + "/Choices/A/Text");
    for (const LANGUAGE language : EnumValues<LANGUAGE>()) {
        PlayerHooks::PlayerLanguage = [language] { return Nullable<LANGUAGE>(language); };
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        // The fallback fonts must be there before anything is measured, because the size depends
        // on the glyphs that are used.
        RunUntil([] { return LocalizeManager::IsLoaded() && !TMPFontSetter::GameFont()->Fallbacks().IsEmpty(); });
        for (const Text& file : Files::FindFiles(Folders::Package() + "/../baked/tables", "*StoryData0*.bytes")) {
            const Shared<TalkDatas> script = TalkDatas::Deserialize(Files::Read(file));
            for (const auto& line : script->datas) {
                const bool isAnswer = line->command == "STORY_TALK_SELECT_START";
                for (const Text& key : line->parameters) {
                    // Labels, numbers and other parameters are no keys and have no text to
                    // measure.
                    if (!LocalizeManager::HaveKey(key)) continue;
                    const Ref<Label> label = isAnswer ? answer : page;
                    label->SetText(StoryLine::Words(key));
                    // A label shrinks its font when the text doesn't fit, so a size below 40 for a
                    // page or 38 for an answer means that the translation is too long.
                    EXPECT_GE(label->ShownSize(), isAnswer ? Answer : Page)
                        << EnumName(language).View() << ", " << key.View();
                }
            }
        }
    }
}

} // namespace
