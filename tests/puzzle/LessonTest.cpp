#include "BoardTest.h"
#include "assets/AddressablePseudo.h"
#include "core/define/TutorialFlag.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/input/Input.h"
#include "engine/text/Format.h"
#include "puzzle/lessons/Lessons.h"
#include "puzzle/lessons/SequenceTutorials.h"
#include "puzzle/lessons/TutorialGate.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageScore.h"
#include "tutorials/TutorialUIManager.h"

using Id = Define::TutorialFlag::Id;
using Kind = StageLessons::STutorialKind;
using STATE = StageFlow::STATE;

// Plays lessons as an obedient player does: taps away what he has read, and makes the moves that he is shown.
struct LessonTest : BoardTest {
    void Learn(Id lesson) {
        Game->Tutorials->RequestSequenceTutorial(lesson);
        Game->Flow->Lock(StageFlow::Tutorial);
        Game->Flow->ChangeState(STATE::SEQUENCE_TUTORIAL);
        RunUntil([this] { return IsOver() && Game->Flow->IsCanInput(); }, 5000);
    }

    bool IsOver() {
        if (!Game->Lessons->IsRunning() && Game->Flow->mState != STATE::SEQUENCE_TUTORIAL) return true;
        if (Input::FindTouch(0)) Input::Release(0);
        else Input::Press(0, {});
        if (Game->Flow->IsCanInput() && Game->Lessons->IsSTutorial()) Obey();
        return false;
    }

    void Obey() {
        const auto isAsked = [this](const auto& row) {
            return row.Lesson == Game->Lessons->mSTutorialKind &&
                   (row.Step == TutorialGate::AnyStep || row.Step == Game->Lessons->mSTutorialState);
        };
        for (const auto& row : TutorialGate::AllFires())
            if (isAsked(row) && Tap(row.Cell)) Moves += Tap(row.Cell);
        for (const auto& row : TutorialGate::AllSwaps())
            if (isAsked(row) && Swap(row.Upper, row.Lower - row.Upper)) return static_cast<void>(++Moves);
    }
    int32_t Moves = 0; // that he has made

    void DrawPlain() {
        Draw(
            "wgbowgbow\n"
            "bowgbowgb\n"
            "wgbowgbow\n"
            "bowgbowgb\n"
            "wgbowgbow\n"
            "bowgbowgb\n"
            "wggwwobow\n"
            "bowgbgwgb");
    }
};

// A lesson that can't show or ask what it wants goes on or ends; none may lock the stage.
struct EveryLesson : LessonTest, testing::WithParamInterface<bool> {};
TEST_P(EveryLesson, Ends) {
    auto& addresses = AddressablePseudo::Instance()->Catalog(AddressablePseudo::CatalogType::BuiltIn)->AddressMap;
    if (!GetParam())
        for (const Text& address : addresses.Keys())
            if (address.StartsWith("Tutorial")) addresses.Remove(address);
    for (int32_t id = 0; id <= static_cast<int32_t>(Id::Max); ++id) {
        SCOPED_TRACE(EnumName(static_cast<Id>(id)).Str());
        DrawPlain();
        Rest();
        Learn(static_cast<Id>(id));
        EXPECT_EQ(Game->Lessons->mSTutorialKind, Kind::None);
        EXPECT_EQ(Time::Scale(), 1);
        Leave();
    }
}
INSTANTIATE_TEST_SUITE_P(WithItsTemplates, EveryLesson, testing::Bool());

// Which moves a lesson asks for stands in the gate, and what they do is up to the board of its stage.
TEST_F(LessonTest, EveryMoveOfALessonMatchesOnItsStage) {
    for (const auto& board : Stages())
        for (const Shared<PuzzleStageData>& stage : board.Value) {
            const Id lesson = TutorialUIManager::GetPuzzleTutorialId(stage->StageID);
            const Lessons::Script* script = Lessons::Find(lesson);
            if (!script || !script->Play || stage->mQuestKind != PuzzleStageData::eQuestKind{}) continue;
            SCOPED_TRACE(Format("{0} on stage {1}", EnumName(lesson), stage->StageID).Str());
            Stage = stage;
            Load(board.Key);
            Rest();
            const int32_t before = Game->Score->moveNum;
            Moves = 0;
            Learn(lesson);
            EXPECT_EQ(before - Game->Score->moveNum, Moves);
            Leave();
        }
}
