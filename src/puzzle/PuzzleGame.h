#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

#include <memory>

class PuzzleAdapterBase;

// The concerns of a stage. Each is a class with its own data, which the stage owns.
#define PUZZLE_CONCERNS(_)                                                         \
    /* The board and its rules */                                                  \
    _(BoardCells, Cells)           /* what lies where */                           \
    _(BoardPlacement, Placement)   /* pieces come, go and cover others */          \
    _(BoardLayout, Layout)         /* the board as it was drawn, phase by phase */ \
    _(GravityLines, Gravity)       /* where the wind blows */                      \
    _(FallSearch, Falls)           /* where a piece can fall to */                 \
    _(Refill, Spawns)              /* new pieces at the generators */              \
    _(SpawnRatios, Ratios)         /* which kind comes how often */                \
    _(BoardTick, Tick)             /* one frame of the board, and when it rests */ \
    _(BoardInput, Input)           /* taps and swipes */                           \
    _(Matching, Matches)           /* finds matches */                             \
    _(MatchProcessing, MatchSteps) /* carries them out */                          \
    _(Hints, Appeals)              /* what the player could do */                  \
    _(MoveSearch, Moves)           /* whether there is a move; shuffling */        \
    _(PieceCounts, Counts)         /* how many of what lie on the board */         \
    /* Special pieces and boosters */                                              \
    _(SpecialMaking, Specials)        /* a match becomes a special piece */        \
    _(SpecialMix, Mixes)              /* two special pieces together */            \
    _(AreaCrush, Areas)               /* lines, bombs and horns */                 \
    _(BoomerangTargeting, Boomerangs) /* what a boomerang flies to */              \
    _(SpecialSelection, Selection)    /* pieces that a tap has chosen */           \
    _(Boosters, InStageBoosters)      /* boosters used during the stage */         \
    _(PreBoosters, PreStageBoosters)  /* those chosen before it */                 \
    _(ComboRush, Combos)              /* counts the matches of a move */           \
    _(RushMode, Rush)                 /* the timed rush of free swaps */           \
    _(BoomerangAssist, Assist)        /* the cat that throws boomerangs */         \
    _(CatPowerSkills, Skills)         /* the skills of the cats */                 \
    /* What shows */                                                               \
    _(PieceViews, Views)      /* makes and exchanges the views of pieces */        \
    _(BoardMarkers, Markers)  /* generators, fall points and warps */              \
    _(PuzzleEffects, Effects) /* effect objects, kept for the next use */          \
    _(CrushEffects, Crushes)  /* what a crush shows, and hits besides */           \
    _(BoardCamera, Camera)    /* shakes and zooms */                               \
    _(Ripples, Waves)         /* waves through the pieces */                       \
    /* What acts on the board by itself */                                         \
    _(Gimmicks, Gadgets)     /* whether a gimmick acts, and when */                \
    _(Blindfolds, Blindfold) /* what hides pieces, and the cleaner */              \
    _(Clouds, Cloud)         /* and the binoculars */                              \
    _(Machines, Machinery)   /* grill, ballista and cannon */                      \
    _(JammerChanges, Jams)   /* pieces that are turned into others */              \
    _(Walkers, Walks)        /* pigs and small monsters */                         \
    _(BoardActors, Actors)   /* tanks, storms, bugs and their like */              \
    _(CookiePots, Pots)                                                            \
    _(Carpets, Carpet)                                                             \
    _(BlockGroups, Blocks)                                                         \
    /* Monsters */                                                                 \
    _(MonsterAttacks, Attacks) /* how they strike the board */                     \
    _(DebuffPieces, Debuffs)   /* and what the strikes leave there */              \
    _(AvatarAttacks, Avatar)   /* how the cat strikes back */                      \
    /* The stage around the board */                                               \
    _(StageFlow, Flow)       /* the stage's state, and its frame */                \
    _(StageEnd, End)         /* won, lost, given up, and what comes then */        \
    _(StartBonuses, Gifts)   /* what events give at the start */                   \
    _(ReversalChance, Luck)  /* help for those who lose again and again */         \
    _(StageStart, Start)     /* from a covered screen to the first move */         \
    _(ClearBonus, Bonus)     /* what is left after a win */                        \
    _(StageLoss, Losses)     /* what a lost play costs */                          \
    _(StageClock, Clock)     /* what happens later */                              \
    _(StagePhases, Phases)   /* boards that show one part after the other */       \
    _(StageGoals, Goals)     /* what must be cleared, phase by phase */            \
    _(StageScore, Score)     /* moves, points and what was crushed */              \
    _(StageTurns, Turns)     /* what follows a move */                             \
    _(StageHud, Hud)         /* the displays around the board */                   \
    _(StageLessons, Lessons) /* what a lesson lets the player do */                \
    _(WinProcess, Wins)      /* what a won stage brings */                         \
    /* Who plays the lessons, one by one */                                        \
    _(SequenceTutorials, Tutorials)

#define PUZZLE_DECLARE(Class, Name) class Class;
PUZZLE_CONCERNS(PUZZLE_DECLARE)
#undef PUZZLE_DECLARE

// One puzzle stage. Include the concern that is needed, and reach it through the stage:
//     #include "puzzle/board/BoardCells.h"
//     PuzzleObject* below = game.Cells->GetPuzzleObject(x, y - 1, PO_LAYER::NORMAL);
class PuzzleGame : public Component {
public:
    PuzzleGame();
    ~PuzzleGame() override;

#define PUZZLE_MEMBER(Class, Name) const std::unique_ptr<Class> Name;
    PUZZLE_CONCERNS(PUZZLE_MEMBER)
#undef PUZZLE_MEMBER

    std::unique_ptr<PuzzleAdapterBase> PuzzleAdapter; // the rules of this kind of stage; never null

    void OnUpdate() override;

private:
    DESCRIBED(PuzzleGame);
};

// The base class of all concerns of a stage.
class PuzzleConcern {
public:
    explicit PuzzleConcern(PuzzleGame& game) : mPG(game) {}
    PuzzleConcern(const PuzzleConcern&) = delete;

protected:
    PuzzleGame& mPG;
};
