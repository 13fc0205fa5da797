#pragma once

#include "core/define/Puzzle.h"

// The definition of a stage: its board, its pieces and its goals. The table of stages refers to it. Several stages can
// have the same definition.
//     const Shared<PuzzleStageData> stage = ReadStageFile<PuzzleStageData>(asset->Content());
//     stage->Initialize();
struct PuzzleStageData {
    using PO_KIND = Define::Puzzle::PO_KIND;
    using PO_CONDITION_KIND = Define::Puzzle::PO_CONDITION_KIND;

    ENUM(eDifficluty, int32_t, NORMAL, HARD, VERYHARD);
    // How the phases of the board are arranged.
    ENUM(eBoardType, int32_t, NORMAL, VERTICAL_UP, VERTICAL_DOWN, HORIZONTAL, MULTIPLE, VERTICAL_UP_NORM,
         VERTICAL_DOWN_NORM, HORIZONTAL_NORM);
    ENUM(eQuestKind, int32_t, NORMAL, MONSTER_BATTLE);
    ENUM(ePieColorKind, int32_t, WHITE, GREEN, BLUE, ORANGE, PURPLE, RANDOM_1 = 1000, RANDOM_2, RANDOM_3, RANDOM_4,
         RANDOM_5);

    static constexpr int32_t VER_2021_10_03 = 0, VER_2021_10_04 = 1;
    static constexpr int32_t MONSTER_ATTACK_TURN_MIN = 1, MONSTER_ATTACK_TURN_MAX = 10, MONSTER_ATTACK_TURN_DEFAULT = 3;
    static constexpr int32_t MONSTER_ATTACK_POWER_MIN = 0, MONSTER_ATTACK_POWER_MAX = 100,
                             MONSTER_ATTACK_POWER_DEFAULT = 5;

    struct ClearConditionData {
        PO_CONDITION_KIND ConditionKind{};
        int32_t NeedNum = 0;  // 0 if all pieces on the board are needed
        int32_t CheckNum = 0; // the number that dialogs show if NeedNum is 0; not stored, and not used
        DESCRIBED(ClearConditionData);
    };
    using Conditions = List<Shared<ClearConditionData>>;
    // The goals of one phase of the board.
    struct ConditionListWrapper {
        Conditions mClearConditions = Conditions::Empty();
        DESCRIBED(ConditionListWrapper);
    };
    struct ClearConditionDictData {
        Dict<PO_CONDITION_KIND, Shared<ClearConditionData>> mClearConditionDicts =
            Dict<PO_CONDITION_KIND, Shared<ClearConditionData>>::Empty();
    };

    // A kind of piece that is created in addition to the plain colours.
    struct SPSpawnData {
        PO_KIND Kind{};
        Define::Puzzle::PO_SPAWN_KIND SpawnKind{};
        int32_t ExistMaxNum = 0;   // the most on the board at the same time; 0 for no limit, as in the next field
        int32_t SpawnMaxNum = 0;   // the most in the whole stage
        int32_t SpawnRatio = 100;  // weight in the draw; each plain colour has 100
        int32_t SpawnScore = 200;  // one piece is created each time the player has gained this score
        int32_t ScoreSpawnNum = 0; // how many have been created for the score; not stored
        DESCRIBED(SPSpawnData);
    };
    // A group of pieces for the generators with the same number. Generators without a number use the first group.
    struct SPSpawnDataGroup {
        int32_t Id = 0;
        bool IsUseGenerator = false; // whether the generator is shown as a box
        List<Shared<SPSpawnData>> SPSpawnDatas = List<Shared<SPSpawnData>>::Empty();
        DESCRIBED(SPSpawnDataGroup);
    };

    struct ChangePieceData {
        PO_KIND Kind{};
        Text SpriteName;
        DESCRIBED(ChangePieceData);
    };
    // The layers of a pie. A stage can have ten pies.
    struct PieCondition {
        int32_t mIdentifer = 0;
        List<ePieColorKind> mColorKind = List<ePieColorKind>::Empty();
        DESCRIBED(PieCondition);
    };

    int32_t StageID = 0;
    int32_t BoardID = 0; // id of the BoardParameterData
    int32_t Colornum = 5;
    // True if the colours are those in ColorSpecifiedList; otherwise the first ones are used.
    bool IsColorSpecified = false;
    List<PO_KIND> ColorSpecifiedList = List<PO_KIND>::Empty();
    bool IsRandomColorChange = false; // whether the colours on the board are shifted randomly for each play
    bool IsMoveLimitInfinity = false;
    int32_t MoveLimit = 30;
    Conditions mClearConditions = Conditions::Empty();                        // only used in the old version
    int32_t m_RireRireRushComboNum = 10;                                      // 0 means 10
    int32_t mScoreThrStar1 = 0, mScoreThrStar2 = 2000, mScoreThrStar3 = 3000; // only the last one is used
    List<Shared<SPSpawnDataGroup>> mSPSpawnDataGroups = List<Shared<SPSpawnDataGroup>>::Empty();
    eDifficluty Difficulty{};
    int32_t IsUseSlot = 0; // not used
    Text Comment;          // not used
    List<Shared<ChangePieceData>> mChangePieceDataList = List<Shared<ChangePieceData>>::Empty();
    int32_t DataVer = VER_2021_10_04;
    List<Shared<ConditionListWrapper>> mNewClearConditions = List<Shared<ConditionListWrapper>>::Empty(); // by phase
    bool mIsCommonConditions = false; // whether the goals of all phases are added up
    eBoardType mBoardType{};
    List<Shared<PieCondition>> mPieCondition = List<Shared<PieCondition>>::Empty();
    eQuestKind mQuestKind{};
    int32_t mMonsterKind = 1; // key in MonsterDatas
    // These ranges include both ends.
    Vector2Int mMonsterAttackTurnRange{MONSTER_ATTACK_TURN_DEFAULT, MONSTER_ATTACK_TURN_DEFAULT};
    // If it is out of range, it is drawn like the later ones.
    int32_t mMonsterAttackInitialTurn = MONSTER_ATTACK_TURN_DEFAULT;
    Vector2Int mMonsterAttackPowerRange{MONSTER_ATTACK_POWER_DEFAULT, MONSTER_ATTACK_POWER_DEFAULT};
    PO_KIND mMonsterAttackKind{};
    int32_t mMonsterFailterTurn = 0; // not used
    bool mCustomBackgroundMusicUse = false;
    List<int32_t> mBackgroundMusicKey = List<int32_t>::Empty();

    // Made by Initialize: the goals of each phase by kind, and the first goal of each kind in any phase. The latter is
    // only used in the new version.
    List<ClearConditionDictData> mClearConditionDataList = List<ClearConditionDictData>::Empty();
    Conditions mClearConditionsAllList;
    bool IsMeatStage = false; // whether orange pieces look like meat

    void Initialize();
    bool IsNewData() const { return DataVer == VER_2021_10_04; }
    const Conditions& GetClearConditions(int32_t index) const;
    const Conditions& GetLastClearConditions() const;
    // Returns the number of phases, or the number of goals in the old version.
    int32_t GetClearConditionsCount() const;

    // For the stage editor.
    void UpgradeDataVersion();
    void NewClearConditions(int32_t index);
    int32_t GetNewClearConditionsCount() const { return DataVer == VER_2021_10_03 ? 1 : mNewClearConditions.Count(); }

    DESCRIBED(PuzzleStageData);
};
