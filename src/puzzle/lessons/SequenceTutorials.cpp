#include "puzzle/lessons/SequenceTutorials.h"

#include "core/define/TutorialFlag.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageLessons.h"

void SequenceTutorials::Reset() {
    mSequenceTutorialRequests.Clear();
    IsPlayedTutorial = false;
    mPG.Lessons->InitSequenceTutorial();
}

void SequenceTutorials::SetupTutorial(Define::Stage::StageType) {}
void SequenceTutorials::MonsterTutorial() {}

bool SequenceTutorials::RequestSequenceTutorial(Id id) {
    if (mSequenceTutorialRequests.Contains(id)) return false;
    mSequenceTutorialRequests.Add(id);
    return true;
}

bool SequenceTutorials::OfferTutorial() { return false; }

void SequenceTutorials::StateSequenceTutorial() {
    mSequenceTutorialRequests.Clear();
    mPG.Flow->Unlock(StageFlow::Tutorial);
    mPG.Flow->ChangeState(StageFlow::STATE::NORMAL);
}

void SequenceTutorials::StartSequenceTutorial(Id, const Callback<>& finished) { finished(); }
