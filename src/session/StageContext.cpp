/*
 * Keeps the one stage context that the game shares and answers questions about its stage. Leave()
 * clears the puzzle stage, the stage type and the costs paid, while StartAfresh() resets
 * everything except the ChosenStage part, which it carries over.
 */
#include "session/StageContext.h"

#include "design/puzzle/PuzzleStage.h"
#include "design/puzzle/PuzzleStageData.h"
#include "design/puzzle/StageDatas.h"

StageContext& GetStageContext() {
    static Static<StageContext> s_Context;
    return s_Context;
}

bool StageContext::IsBeginnerEventStage() const {
    return mStageType == Define::Stage::StageType::Event && mEventType == Define::Stage::EventType::BeginnerEvent;
}

void StageContext::Leave() {
    mPuzzleStage = nullptr;
    mStageType = Define::Stage::StageType::None;
    Paid = {};
}

void StageContext::StartAfresh() {
    // Copies just the base part first, since the next assignment clears that part too.
    const ChosenStage chosen = *this;
    *this = {};
    static_cast<ChosenStage&>(*this) = chosen;
}

Text StageContext::GetChangePieceSpriteName(Define::Puzzle::PO_KIND kind) const {
    if (mPuzzleStageParData)
        for (const auto& change : mPuzzleStageParData->mChangePieceDataList)
            if (change->Kind == kind) return change->SpriteName;
    return "";
}

bool StageContext::IsCampainActiveStage() const {
    using enum Define::Stage::StageType;
    using Define::Stage::EventType;
    // These types count whatever the event; other stages count only through their event type, so
    // an Event stage with Bingo does and one with BeginnerEvent doesn't.
    if (mStageType == Normal || mStageType == EndContents || mStageType == Emergency) return true;
    switch (mEventType) {
        case EventType::SeasonPassES:
        case EventType::Bingo:
        case EventType::CoopMonsterBattleES:
        case EventType::SeasonPassNS:
        case EventType::CoopMonsterBattleNS: return true;
        default: return false;
    }
}
