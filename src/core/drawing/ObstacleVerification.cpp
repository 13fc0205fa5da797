#include "core/drawing/ObstacleVerification.h"

DESCRIBE(ObstacleVerification, FIELD(GOs), FIELD(Index));

void ObstacleVerification::Show(int count) {
    constexpr int Most = 17;
    Index = std::clamp(count, 0, Most);
    if (GOs.Count() < Index) return;
    for (int i = 0; i < GOs.Count(); ++i) GOs[i]->SetActive(i < Index);
}
