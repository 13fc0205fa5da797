/*
 * Checks the display around the board in a running stage: effects must call back once, nothing may
 * cover the board, and counters, goals and boosters must show the true state. A table lists the
 * effects the stage waits for, each with a function that starts it. One helper runs through the
 * table and names those that don't answer exactly once, and several tests repeat this with
 * animations, templates or the whole display taken away. Other tests change the score, the items
 * or the stage data and look at the display some frames later.
 */
#include "puzzle/stage/StageHud.h"

#include "BoardTest.h"
#include "assets/AddressCatalog.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/AddressablePseudo.h"
#include "assets/ResManager.h"
#include "core/define/Item.h"
#include "core/define/OtherFlag.h"
#include "core/define/PieceKind.h"
#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/RirePowerSkills.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/objects/TreeContent.h"
#include "engine/platform/Screen.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "puzzle/board/BoardCells.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/hud/HudCounter.h"
#include "puzzle/hud/MoveCounter.h"
#include "puzzle/hud/PuzzleConditionIcon.h"
#include "puzzle/hud/PuzzleGetMaterial.h"
#include "puzzle/hud/PuzzleHudView.h"
#include "puzzle/hud/QuestBoard.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StagePhases.h"
#include "puzzle/stage/StageScore.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "session/StageContext.h"

using Define::Puzzle::PO_CONDITION_KIND;
using Define::Puzzle::PO_KIND;

namespace {

// Seven columns by five rows without three equal neighbours in a line, so nothing matches by
// itself. A move is left: the w in the third column of the fourth row can go up beside the two w
// of the third row.
constexpr const char* Board =
    "wgbowgb\n"
    "gbowgbo\n"
    "wgbwwgb\n"
    "bowgbow\n"
    "owgbowg\n";

// All functions of the displays whose callback the stage waits for.
const struct Wait {
    const char* Name;
    // A plain function pointer, so the lambdas capture nothing and get the hud as a parameter.
    // They hand the answer over to the effect and don't call it themselves.
    void (*Ask)(StageHud& hud, const Callback<>& answer);
} Waits[] = {
    {"start", [](StageHud& hud, const Callback<>& answer) { hud.DisplayStartView(answer); }},
    {"win", [](StageHud& hud, const Callback<>& answer) { hud.PlayWinEffect(answer); }},
    {"continue", [](StageHud& hud, const Callback<>& answer) { hud.PlayContinueEffect(answer); }},
    {"continue opened", [](StageHud& hud, const Callback<>& answer) { hud.PlayContinueEffect({}, answer); }},
    {"gimmicks", [](StageHud& hud, const Callback<>& answer) { hud.PlayDestroyGimmickEffect(answer); }},
    {"gimmicks crushed", [](StageHud& hud, const Callback<>& answer) { hud.PlayDestroyGimmickEffect({}, answer); }},
    {"power up", [](StageHud& hud, const Callback<>& answer) { hud.PlayPowerUpBonusAnimeEffect(answer); }},
    {"rush", [](StageHud& hud,
                const Callback<>& answer) { hud.PlayRushEffect(AddressableKeyEnum::Ef_RireRireRushStart, answer); }},
    {"rush over", [](StageHud& hud,
                     const Callback<>& answer) { hud.PlayRushEffect(AddressableKeyEnum::Ef_RireRireRushEnd, answer); }},
    {"all crush", [](StageHud& hud, const Callback<>& answer) { hud.PlayBoosterAllCrushEffect(answer); }},
    {"boosters",
     [](StageHud& hud, const Callback<>& answer) {
         hud.PlayPreBoosterAnimeEffect({Define::Item::Id::FreeBoosterRainbow}, answer);
     }},
    {"new boosters",
     [](StageHud& hud, const Callback<>& answer) {
         // Two boosters at once: the answer must come once for the whole list and not once for
         // each.
         hud.GetBoostersEffect({Define::Item::Id::FreeBoosterPointCrush, Define::Item::Id::FreeBoosterSwapCrush},
                               {1, 3}, answer);
     }},
    {"cut-in", [](StageHud& hud,
                  const Callback<>& answer) { hud.PlayBoosterCutin(Define::Item::BoosterId::BoosterSwap, answer); }},
    {"boomerang", [](StageHud& hud, const Callback<>& answer) { hud.PlayGameHollebyBoomerang(answer); }},
    {"extra moves", [](StageHud& hud, const Callback<>& answer) { hud.PlayAddMoveItem(answer); }},
    {"gain", [](StageHud& hud, const Callback<>& answer) { hud.PlayMovePlusAnimeEffect(answer); }},
    {"gained", [](StageHud& hud, const Callback<>& answer) { hud.GetMoveNumEffect(5, {}, answer); }},
    {"shuffle", [](StageHud& hud, const Callback<>& answer) { hud.NoticeShuffle(answer); }},
    {"back",
     [](StageHud& hud, const Callback<>& answer) {
         hud.NoticeGoBack({400, 300}, answer);
     }},
    {"few moves", [](StageHud& hud, const Callback<>& answer) { hud.NoticeRemainMove(answer); }},
    {"moves out", [](StageHud& hud, const Callback<>& answer) { hud.MoveNumDisplay(false, answer); }},
    {"bar out", [](StageHud& hud, const Callback<>& answer) { hud.SideFrameDisplay(false, answer); }},
    {"pause out", [](StageHud& hud, const Callback<>& answer) { hud.PauseButtonDisplay(false, answer); }},
    {"speed out", [](StageHud& hud, const Callback<>& answer) { hud.GameSpeedDisplay(false, answer); }},
    {"skill", [](StageHud& hud, const Callback<>& answer) { hud.SetActiveRirePowerSkillLabel("", answer); }},
    {"power",
     [](StageHud& hud, const Callback<>& answer) {
         // The cat goes back as soon as the skill has started, without waiting for the answer, so
         // both changes happen in one frame.
         hud.BringCatForward(true);
         hud.PlayPowerSkill(Define::RirePower::RankSkillID::RankSkillID_001, "", answer);
         hud.BringCatForward(false);
     }},
    {"gauge",
     [](StageHud& hud, const Callback<>& answer) {
         // Shown and hidden within one frame, so the gauge has its whole counting still ahead. The
         // next entry hides a gauge that isn't showing, which must answer as well.
         hud.ShowComboGauge(10);
         hud.HideComboGauge(false, answer);
     }},
    {"no gauge", [](StageHud& hud, const Callback<>& answer) { hud.HideComboGauge(false, answer); }},
};

// Effects that may be missing in a version of the game.
constexpr const char* Effects[] = {"PuzzleStartView",    "Ef_PuzzleWin_en",   "PuzzleContinueEffect",
                                   "EfcDestroyGimmick",  "Ef_PowUpBonusOpen", "Ef_RireRireRushStart",
                                   "Ef_RireRireRushEnd", "Ef_AllCrash",       "NoticeUseBooster",
                                   "BoosterCutin",       "Ef_Count",          "ItemIconGet",
                                   "EfcAddMoveItem"};

} // namespace

struct StageHudTest : BoardTest {
    // Goals have to be in the stage data before Show. The display is fetched last, after the board
    // has come to rest. Without goals no phase is added.
    void Open(const List<Shared<PuzzleStageData::ClearConditionData>>& goals = {}) {
        if (!goals.IsEmpty()) {
            const auto phase = New<PuzzleStageData::ConditionListWrapper>();
            phase->mClearConditions = goals;
            Stage->mNewClearConditions.Add(phase);
        }
        Show();
        Draw(Board);
        Rest();
        View = Game->Hud->View();
    }
    static Shared<PuzzleStageData::ClearConditionData> Goal(PO_CONDITION_KIND kind, int32_t number) {
        const auto goal = New<PuzzleStageData::ClearConditionData>();
        goal->ConditionKind = kind;
        goal->NeedNum = number;
        return goal;
    }

    // Returns the functions that don't call back exactly once.
    Text Unanswered() {
        // Collects the name and the number of answers, such as "win 0; " for one that hangs and
        // "win 2; " for one that answers twice. An empty text means success.
        Text hanging = "";
        for (const Wait& wait : Waits) {
            int32_t answers = 0;
            wait.Ask(*Game->Hud, {Process, [&answers] { ++answers; }});
            for (int frame = 0; frame < 300 && answers == 0; ++frame) Frames();
            Frames(300); // a later second callback would be an error, too
            if (answers != 1) hanging = hanging + wait.Name + " " + ToText(answers) + "; ";
        }
        return hanging;
    }

    Ref<PuzzleHudView> View;
};

TEST_F(StageHudTest, EveryWaitEndsOnce) {
    Open();
    ASSERT_TRUE(View);
    EXPECT_EQ(Unanswered(), "");
    // The table has shown a power skill and a gauge; neither may be left behind.
    EXPECT_FALSE(Game->Hud->IsPowerSkillShown());
    EXPECT_TRUE(Game->Hud->IsComboGaugeHidden());
}

TEST_F(StageHudTest, EveryWaitEndsWithoutAnimations) {
    Open();
    for (const Ref<Animator>& animator : View->GetSceneObject()->GetComponents<Animator>(Search::Below, true))
        Destroy(animator);
    // Each template becomes an object with nothing but a name, so no effect finds an animation in
    // it whose end it could wait for.
    for (const char* address : Effects)
        ResManager::Instance()->Replace(
            address,
            New<Template>(TreeContent("[{\"Name\": \"Bare\"}]").Build(Scenes::Templates(), AssetLinks({}))[0]));
    EXPECT_EQ(Unanswered(), "");
    EXPECT_FALSE(Game->Hud->IsPowerSkillShown());
    EXPECT_TRUE(Game->Hud->IsComboGaugeHidden());
}

TEST_F(StageHudTest, EveryWaitEndsWithoutTemplates) {
    Open();
    for (const char* address : Effects) {
        // The template could come from the cache or from the catalog, so it has to go from both.
        // An address without a catalog is skipped.
        ResManager::Instance()->RemoveAddressableCache(address);
        if (const auto catalog = AddressablePseudo::Instance()->GetCatalogByAddress(address))
            catalog->AddressMap.Remove(address);
    }
    for (const Ref<SceneObject>& part : {View->NoticeShuffle, View->NoticeGoBack, View->NoticeRemainMove})
        Destroy(part);
    EXPECT_EQ(Unanswered(), "");
}

TEST_F(StageHudTest, DeniesNoMovesWhenABoosterShuffles) {
    Open();
    Game->Hud->NoticeShuffle();
    const Ref<Label> text = View->NoticeShuffle->GetComponent<Label>(Search::Below);
    // Remembered instead of written out, so the test doesn't depend on the wording. The notice
    // must choose its text at each call: after a booster's shuffle the old text has to return.
    const Text stuck = text->GetText();
    Game->InStageBoosters->mUseBoosterShuffle = true;
    Game->Hud->NoticeShuffle();
    EXPECT_NE(text->GetText(), stuck);
    Game->InStageBoosters->mUseBoosterShuffle = false;
    Game->Hud->NoticeShuffle();
    EXPECT_EQ(text->GetText(), stuck);
}

TEST_F(StageHudTest, EveryWaitEndsWhileNobodySeesTheDisplays) {
    Open();
    View->GetSceneObject()->SetActive(false);
    EXPECT_EQ(Unanswered(), "");
    View->GetSceneObject()->SetActive(true);
    GetStageContext().PuzzleSkip = true;
    int32_t answers = 0;
    // No frame runs between the calls and the check, so each answer has to come from within the
    // call itself.
    for (const Wait& wait : Waits) wait.Ask(*Game->Hud, {Process, [&answers] { ++answers; }});
    EXPECT_EQ(answers, static_cast<int32_t>(std::size(Waits))) << "a stage that is skipped goes on within one frame";
    // Switched off again, as the context is reached globally and doesn't belong to the test.
    GetStageContext().PuzzleSkip = false;
}

// Tests windows and boards of all shapes.
TEST_F(StageHudTest, NothingLiesOverTheBoard) {
    constexpr struct {
        // From very wide over square to upright, because the free space lies beside the board in
        // some and above or below it in others.
        int32_t Width, Height;
    } windows[] = {{2560, 1080}, {1920, 1080}, {1280, 720}, {1024, 768}, {1100, 1000}, {1000, 1000}, {720, 1280}};
    const Text boards[] = {Board, "wgbwgbwgbwg\nbwgbwgbwgbw\nwgbwwgbwgbw",
                           "wgb\nbwg\nwgb\nwbw\nggb\nbwg\nwgb\nbwg\nwgb\nbwg"};
    Open({Goal(PO_CONDITION_KIND::COLOR_B, 9), Goal(PO_CONDITION_KIND::COLOR_G, 30),
          Goal(PO_CONDITION_KIND::COLOR_W, 3)});
    const Ref<Canvas> canvas = View->GetComponent<Canvas>();
    // Carries two opposite corners over to the screen, which is enough as long as nothing is
    // rotated.
    const auto onScreen = [&](const Rect& area, const Transform& place) {
        const Vector2 one = canvas->ToScreen(place.ToWorld(area.Min())),
                      other = canvas->ToScreen(place.ToWorld(area.Max()));
        return Rect::Between(one, other);
    };
    for (const Text& board : boards) {
        Draw(board);
        for (const auto& window : windows) {
            // The size is written straight to the screen, and a few frames let the layout follow
            // before anything is measured.
            Screen::Get().Width = window.Width;
            Screen::Get().Height = window.Height;
            Frames(3);
            const StagePhases::View cells = Game->Phases->Seen();
            const Transform& pieces = *Game->Views->mPuzzleObjectParent->GetTransform();
            const Vector2 low = cells.Centre - cells.Size / 2 - Vector2(5, 5);
            const Rect area = onScreen(Rect(low, cells.Size), pieces),
                       whole(0, 0, static_cast<float>(window.Width), static_cast<float>(window.Height));
            for (const Ref<Graphic>& part : View->GetSceneObject()->GetComponents<Graphic>(Search::Below)) {
                // A group above with an alpha of 0 makes a part invisible even if its own colour
                // isn't. Such parts may lie anywhere.
                const auto isClear = [](const Ref<CanvasGroup>& group) { return group->Alpha() == 0; };
                if (part->GetColor().a == 0 ||
                    part->GetSceneObject()->GetComponents<CanvasGroup>(Search::Above).Find(isClear))
                    continue;
                const Transform& place = *part->GetTransform();
                const Rect covered = onScreen(place.AsRect()->GetRect(), place);
                const Text what = Format("{0} in {1} x {2}", part->Name(), window.Width, window.Height);
                EXPECT_FALSE(covered.Overlaps(area)) << what.Str();
                // The reverse check: a display must not clear the board by leaving the window.
                EXPECT_TRUE(whole.Overlaps(covered)) << what.Str();
            }
        }
    }
}

// A collected piece counts when its animation reaches the goal.
TEST_F(StageHudTest, GoalsFollowTheirPieces) {
    Open({Goal(PO_CONDITION_KIND::COLOR_B, 9), Goal(PO_CONDITION_KIND::COLOR_G, 30)});
    const Ref<PuzzleConditionIcon> icon = View->Quests->IconOf(PO_CONDITION_KIND::COLOR_B);
    const Ref<Label> number = icon->GetSceneObject()->GetComponents<Label>(Search::Below)[0];
    EXPECT_EQ(number->GetText(), "9");
    Game->Score->AddCrushNum(PO_KIND::COLOR_B, {}, 9, true);
    // All nine are crushed, but two are still on their way, so the label shows 9 - 9 + 2 = 2 and
    // the goal isn't reached yet.
    Game->Score->AddConditionKindDisplayAddNums(PO_KIND::COLOR_B, 2, 1);
    Frames(2);
    EXPECT_EQ(number->GetText(), "2");
    EXPECT_FALSE(icon->IsReached());
    RunUntil([&] { return icon->IsReached(); });
    EXPECT_EQ(number->GetText(), "0");
    // True while a reached goal still has its animation to play, and false after it, so a caller
    // has to wait for it to turn false.
    EXPECT_TRUE(Game->Hud->IsEndClearConditionAnimation());
    RunUntil([&] { return !Game->Hud->IsEndClearConditionAnimation(); });
    Game->Score->AddCrushNum(PO_KIND::COLOR_G, {}, 30, true);
    EXPECT_TRUE(Game->Hud->IsEndClearConditionAnimation()) << "the stage may ask before the display's next frame";
}

TEST_F(StageHudTest, ASingleGoalHasTwoStepsOnItsWay) {
    const struct {
        int32_t Need, Crushed;
        // Lists the labels that are animated: LabelQuest1, LabelQuest3, both or neither. Of nine,
        // three crushed pieces animate the first and six both. Of five, two animate the first and
        // four both; with common goals the first takes three.
        const char* Fallen;
        bool IsCommon = false;
    } cases[] = {{9, 2, ""},  {9, 3, "1"},  {9, 6, "13"},     {9, 9, "13"},      {5, 1, ""},
                 {5, 2, "1"}, {5, 4, "13"}, {5, 2, "", true}, {5, 3, "1", true}, {5, 4, "13", true}};
    for (const auto& row : cases) {
        SCOPED_TRACE(Format("{0} of {1}", row.Crushed, row.Need).Str());
        // Each row needs a stage of its own, so the one before is left; the first row has none.
        if (Game) Leave();
        // Open adds a phase, so without this the goals of earlier rows would pile up.
        Stage->mNewClearConditions.Clear();
        Stage->mIsCommonConditions = row.IsCommon;
        Stage->mClearConditionsAllList = {Goal(PO_CONDITION_KIND::COLOR_B, row.Need)};
        Open(Stage->mClearConditionsAllList);
        Game->Score->AddCrushNum(PO_KIND::COLOR_B, {}, row.Crushed, true);
        // Long enough for an animation to start and short enough for it to be still running when
        // it is asked.
        Frames(20);
        Text fallen = "";
        for (const int32_t note : {1, 3})
            if (const Ref<SceneObject> label =
                    View->Quests->GetTransform()->Find("LabelQuest" + ToText(note))->GetSceneObject();
                label->GetComponent<PuzzleConditionIcon>()->IsAnimating())
                fallen = fallen + ToText(note);
        EXPECT_EQ(fallen, row.Fallen);
    }
}

// While the board moves to the next phase, the counters belong to neither of them.
TEST_F(StageHudTest, NoGoalIsReachedWhileTheBoardMoves) {
    Stage->mBoardType = PuzzleStageData::eBoardType::MULTIPLE;
    // The crate goal returns in the third phase. A number of 0 asks for all of a kind, so a count
    // taken between two boards could wrongly look complete.
    for (const PO_CONDITION_KIND kind :
         {PO_CONDITION_KIND::WOODBOX, PO_CONDITION_KIND::GRASS, PO_CONDITION_KIND::WOODBOX}) {
        const auto phase = New<PuzzleStageData::ConditionListWrapper>();
        phase->mClearConditions = {Goal(kind, 0)};
        Stage->mNewClearConditions.Add(phase);
    }
    Show();
    Draw(
        "gwgwg\nwbXbw\ngwgwg\n\nthen right\n\ngwgwg\nwbLbw\ngwgwg\n\nthen right\n\n"
        "gwgwg\nwbXbw\ngwgwg\n\nX = woodbox1\nL = grass1");
    View = Game->Hud->View();
    bool isAnyMarked = false;
    RunUntil([&] {
        // Looked at again and again on the way, as a mark could appear and vanish before the board
        // rests.
        isAnyMarked = isAnyMarked || View->Quests->IsAnimating();
        return Game->Flow->IsAtRest();
    });
    EXPECT_FALSE(isAnyMarked);
}

// The unlimited time may end during a stage, but the booster stays free until the end of that stage.
TEST_F(StageHudTest, AnEndlessBoosterShowsThatItStaysFree) {
    Data::UserData::Instance()->Load(true);
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    constexpr auto Id = Define::Item::Id::FreeBoosterPointCrush;
    // Two boosters are owned besides the endless time, so there is a number to show once that time
    // ends.
    items.AddFreeBooster(static_cast<int32_t>(Id), 2, 0);
    items.SetInfinityBoosterState(items.GetBoosterItemId(Define::Item::BoosterId::BoosterPointCrush), true);
    Open();
    const Text icon = "PuzzleHud/Frame/SideFrame/Boosters/Icons/Point/BoosterIcon";
    const auto isShown = [&](const char* part) { return FindObject(icon + part)->IsActive(); };
    EXPECT_TRUE(isShown("/Infinity"));
    EXPECT_FALSE(isShown("/NumBack"));
    items.SetInfinityBoosterState(items.GetBoosterItemId(Define::Item::BoosterId::BoosterPointCrush), false);
    Frames(2);
    EXPECT_FALSE(isShown("/Infinity"));
    EXPECT_TRUE(isShown("/NumBack"));
}

// A booster that is put back isn't spent, and the stage returns to its normal mode.
TEST_F(StageHudTest, ABoosterIsArmedAndAimedOrPutBack) {
    Data::UserData::Instance()->Load(true);
    // Looked up at each call, so the test reads whichever object holds the items at that moment.
    const auto items = []() -> Data::User::Item& { return *Data::UserData::Instance()->mItem; };
    items().AddFreeBooster(static_cast<int32_t>(Define::Item::Id::FreeBoosterPointCrush), 2, 0);
    Open();
    const Text icon = "PuzzleHud/Frame/SideFrame/Boosters/Icons/Point/BoosterIcon";
    const auto has = [&] { return items().GetBooster(Define::Item::BoosterId::BoosterPointCrush); };
    const auto isArmed = [&] { return Game->Flow->mState == StageFlow::STATE::BOOSTER_SELECT; };
    const auto touch = [&](Vector2Int cell) {
        // The cell is turned into a place in the world and then into one on the screen, where a
        // player would touch it. Press and release get frames of their own, so that they are
        // noticed one after the other.
        const Vector3 at = Game->Cells->GetDefaultCoords(cell) + Game->Views->ParentPosition();
        Input::Press(0, Vector2(Game->Views->mCamera->WorldToScreen(at)));
        Frames(2);
        Input::Release(0);
        Frames(2);
    };
    // The booster can be put back with its button or by a touch beside the board. Both must leave
    // the count at 2.
    for (const bool isButton : {true, false}) {
        Press(icon);
        Frames(10);
        EXPECT_TRUE(isArmed());
        EXPECT_TRUE(Game->Hud->IsBusy());
        if (isButton) Press("Aiming/BoosterUse/Close");
        else touch({-5, 3}); // next to the board
        Frames(30);
        EXPECT_FALSE(isArmed());
        EXPECT_FALSE(Game->Hud->IsBusy());
        EXPECT_EQ(has(), 2);
    }
    Press(icon);
    Frames(10);
    touch({3, 3});
    Frames(10);
    EXPECT_EQ(Game->Flow->mState, StageFlow::STATE::BOOSTER_WAIT) << "it is shown before it acts";
    Rest();
    EXPECT_EQ(has(), 1);
    EXPECT_EQ(Game->Score->moveNum, 1000) << "it takes no move";
    EXPECT_FALSE(Game->Hud->IsBusy());

    // A player past the first stages, who sees the boosters again after the rush.
    Data::UserData::Instance()->mPlayer->OtherFlag.On(Define::OtherFlag::Id::EncountScorvane);
    // Boosters can't be used during a rush.
    Game->Hud->ShowRush(true);
    // Press throws here, which is how the test sees that the button can't be used.
    EXPECT_ANY_THROW(Press(icon));
    Game->Hud->ShowRush(false);
    Frames(60);
    Press(icon);
    Frames(10);
    EXPECT_TRUE(isArmed());
}

TEST_F(StageHudTest, OnlyTheMonsterMakesRoomForARush) {
    Open();
    FindObject("Repel")->SetActive(true);
    const auto place = [](const char* name) { return FindObject(name)->GetTransform()->Position(); };
    const Vector3 ally = place("Repel/AllyLife"), monster = place("Repel/MonsterLife");
    Game->Hud->ShowRush(true);
    Frames(60);
    EXPECT_EQ(place("Repel/AllyLife"), ally);
    EXPECT_NE(place("Repel/MonsterLife"), monster);
    Game->Hud->ShowRush(false);
    Frames(60);
    EXPECT_EQ(place("Repel/MonsterLife"), monster);
}

TEST_F(StageHudTest, ACampaignLosesNoPartOfAMaterial) {
    GetStageContext().PuzzleCampaignValidStage = true;
    GetStageContext().PuzzleCampaignMaterialUpRatio = 1.5f;
    Draw(Board);
    // The ratio makes each find worth 1.5, of which only whole parts are handed out. The sums are
    // 1.5, 3 and 4.5, so 1, 3 and 4 in all, which makes steps of 1, 2 and 1.
    for (const int32_t worth : {1, 2, 1}) {
        const int32_t found = Game->Score->GetCampaignAddMaterialNum(500, 1);
        EXPECT_EQ(found, worth);
        Game->Score->GainMaterial(500, found);
    }
}

TEST_F(StageHudTest, MaterialsComeAndGo) {
    GetStageContext().mPuzzleStage = New<PuzzleStage>();
    GetStageContext().mPuzzleStage->materialdatas[1] = New<PuzzleStage::MaterialData>();
    // Only slot 1 has a material, so item 501 has an icon and item 500 has none.
    GetStageContext().mPuzzleStage->materialdatas[1]->itemid = 501;
    Open();
    EXPECT_FALSE(Game->Hud->GetMaterialBoardIconGO(500));
    ASSERT_TRUE(Game->Hud->GetMaterialBoardIconGO(501));
    const Ref<PuzzleGetMaterial> counter = View->Materials[1];
    const Ref<CanvasGroup> chip = counter->GetSceneObject()->GetComponent<CanvasGroup>(Search::Below);
    const auto isOpen = [&] { return chip->Alpha() > 0; };
    EXPECT_FALSE(isOpen());
    Game->Hud->RequestOpenGetMaterialBoard(501);
    Game->Hud->AddGetMaterialValue(501, 2);
    Frames(120);
    Game->Hud->RequestOpenGetMaterialBoard(501); // restarts the timer
    Frames(120);
    // This is 240 frames after the first request but 120 after the second: it is open only because
    // the time began anew. At 180 after the second it is closed.
    EXPECT_TRUE(isOpen());
    EXPECT_EQ(counter->Value(), 2);
    Frames(60);
    EXPECT_FALSE(isOpen());
}

TEST_F(StageHudTest, CountersTellTheTruthInTheEnd) {
    Open();
    const auto shown = [](const char* path) { return FindObject<Label>(path)->GetText(); };
    const char* const moves = "Moves/MoveLimit";
    Game->Score->moveNum = 20;
    Frames(60);
    EXPECT_EQ(shown(moves), "20");
    Stage->IsMoveLimitInfinity = true;
    Frames(2);
    EXPECT_EQ(shown(moves), "∞");
    Stage->IsMoveLimitInfinity = false; // as in the next stage
    Frames(60);
    EXPECT_EQ(shown(moves), "20");
    Game->Score->moveNum = 23;
    Frames(2);
    Game->Hud->MoveNumBonusAnim(true); // as if the stage was won meanwhile
    // No frame has passed since the call, so it must have ended the counting from 20 to 23 at the
    // final number.
    EXPECT_EQ(shown(moves), "23");
    Frames(10);
    Game->Score->moveNum = 22; // the animation must continue
    Frames(2);
    EXPECT_EQ(shown(moves), "22");
    // The label is still enlarged, so the new number hasn't cut the animation short.
    EXPECT_GT(FindObject<Transform>(moves)->LocalScale().x, 1);

    View->DisplayJewelNum(true);
    RunUntil([&] { return View->Jewels->IsOn(); });
    Game->Score->mGetJewel = 5;
    // One of the five is still on its way, so 5 - 1 = 4 are shown.
    Game->Hud->AddGetJewelDisplayAddNums(1, 1);
    Frames(2);
    EXPECT_EQ(shown("Jewels/Number"), "4");
    Game->Hud->InitialCondition(); // the next phase begins
    View->DisplayJewelNum(true);
    // The jewel on its way must not be lost with the old phase: in the end all five are shown.
    Frames(200);
    EXPECT_EQ(shown("Jewels/Number"), "5");
}
