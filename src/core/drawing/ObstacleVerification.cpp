/*
 * Limits the requested number to 0 to 17, then activates that many objects from the front of the
 * list.
 */
#include "core/drawing/ObstacleVerification.h"

COMPONENT(ObstacleVerification, FIELD(GOs), FIELD(Index), OPERATION(AddObstacles), OPERATION(SubObstacles));

void ObstacleVerification::Show(int count) {
    constexpr int Most = 17;
    Index = std::clamp(count, 0, Most);
    if (GOs.Count() < Index) return;
    for (int i = 0; i < GOs.Count(); ++i) GOs[i]->SetActive(i < Index);
}
