#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// Knows what the player may do in the current lesson, and moves on to its next step when they have done it.
// TutorialGate.h lists these moves.
class StageLessons : public PuzzleConcern {
public:
    // The numbers are used in scripts. Some of these lessons no longer exist.
    ENUM(STutorialKind, int32_t, None, FirstTap, Missile, Flag, SeedMaker, Hunny, Compass, BombWoodbox, Boomerang, Horn,
         DoleSpMix, Shell, Ore, Snoutle, Gravity, BaloonMaker, Trace, BerryBush, Warp, Chain, BoosterPointCrash,
         BoosterCrossCrash, BoosterSwap, BoosterBoomerang, Flower, Carpet, Block, Generator, DollSmall, DollLarge,
         RageTonic, Repel, NumOfMove, Stage1Change, BlueBerry, VegeField, Ice, Pie, Ballista, DeadleavesMushroom,
         WoodBox, Trace2, RireRireRush, RireRireRushGauge, RireRireRushLimit, IslandMaterial, SlashMove, SlashMove2,
         WispfinchGreen, Skill, Burrowlet, Tank, StonePlate, SkarnTimer, DragonBug, AttackToMonster1, AttackToMonster2,
         AttackToMonster3, GrillMachine, BeginnerEventBoomerang, BeginnerEventSwap, Swamp, WaterVortex, NekoCannon,
         WispfinchRed);

    using PuzzleConcern::PuzzleConcern;

    STutorialKind mSTutorialKind{};
    int32_t mSTutorialState = 0;         // the current step of the lesson
    bool mWaitRageTonicTutorial = false; // the first tonic can't be used before its lesson

    void InitSequenceTutorial();
    bool IsSTutorial() const { return mSTutorialKind != STutorialKind::None; }
    bool IsRunning() const;       // also true shortly before and after a lesson
    bool IsWaiting() const;       // a lesson is queued
    bool IsTutorialStage() const; // the whole stage is a lesson

    // The first returns true if a tap on this cell is allowed. The second returns true if a swap to this cell is
    // allowed, and counts it as done if the lesson has asked for it.
    bool IsTapEnableSTutorialKindState(int32_t x, int32_t y) const;
    bool IsEndSTutorialKindState(int32_t dragX, int32_t dragY, int32_t x, int32_t y);
    bool IsWaitTutorial(int32_t x, int32_t y) const;
    void OnDoubleTap(Vector2Int cell);
    // True if the board doesn't allow what the current step asks for. Only valid while the board is settled, since
    // moving pieces can't be swapped.
    bool IsImpossible() const;

    bool IsBoosterAsked() const; // true if the lesson asks for a tap on the booster's icon
    void OnBoosterOpened();
    void OnBoosterAimed(); // called when the booster was aimed as the lesson asks
    void ExplainSkills();  // explains the cats' skills at their first use, while the game is paused
};
