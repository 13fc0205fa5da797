#pragma once

#include "puzzle/PuzzleGame.h"
#include "puzzle/pieces/PieceRequests.h"

// What the lesson that runs lets the player do; what he did of it moves its step on. Which moves these are stands in
// TutorialGate.h.
class StageLessons : public PuzzleConcern {
public:
    // Their numbers are those of the scripts; some have none any more.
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
    int32_t mSTutorialState = 0;         // its step
    bool mWaitRageTonicTutorial = false; // the first one waits for its lesson

    void InitSequenceTutorial();
    bool IsSTutorial() const { return mSTutorialKind != STutorialKind::None; }
    bool IsRunning() const;       // or about to begin or end
    bool IsWaiting() const;       // one will begin
    bool IsTutorialStage() const; // the whole stage is one

    // Whether a tap there may act, and a swap onto that cell; the swap that is asked for counts as made.
    bool IsTapEnableSTutorialKindState(int32_t x, int32_t y) const;
    bool IsEndSTutorialKindState(int32_t dragX, int32_t dragY, int32_t x, int32_t y);
    bool IsWaitTutorial(int32_t x, int32_t y) const;
    void OnDoubleTap(Vector2Int cell);
    // What the step asks for can't be done on this board.
    bool IsImpossible() const;

    bool IsBoosterAsked() const; // the icon of the lesson's booster may be tapped
    void OnBoosterOpened();
    void OnBoosterAimed(); // at what the lesson wants
    void ExplainSkills();  // once, while the game stands still
};
