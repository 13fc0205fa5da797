#include "events/MissionManager.h"

COMPONENT(MissionManager);

void MissionManager::Count(KIND, int32_t, int32_t) {}

void MissionManager::UsePreBooster(int32_t num) {
    Count(KIND::BOOSTER_USE, num);
    Count(KIND::BOOSTER_USE_PRE, num);
}

void MissionManager::UsePuzzleBooster(int32_t num) {
    Count(KIND::BOOSTER_USE, num);
    Count(KIND::BOOSTER_USE_PUZZLE, num);
}

bool MissionManager::IsReady() const { return true; }

bool MissionManager::UpdateActiveMission() { return false; }

void MissionManager::UpdateMission_Login() {}
