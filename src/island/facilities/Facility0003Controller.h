#pragma once

#include "island/facilities/FacilityBaseController.h"

namespace engine {
class Animator;
}
class AnimatorSynchronizer;
class IslandSection0003Controller;

// A dance floor before a stage. Visitors side by side dance together and in step, others dance alone. A visitor takes
// over the part of the figure that may dance in its place.
class Facility0003Controller : public FacilityBaseController {
public:
    struct Pair {
        List<int32_t> elementNums = List<int32_t>::Empty(); // indices of the places; the first one is on the right
        int32_t num = 0;                                    // how many dance there
        Shared<AnimatorSynchronizer> Synchronizer;
        DESCRIBED(Pair);
    };

    void Init() override;
    void SetOpen() override;
    void OnDestroy() override { Release(); }
    void SetSectionController(const Ref<IslandSection0003Controller>& section) { sectionController = section; }
    // Lets this pair do something else for this many frames at 60 frames a second, and then dance on together.
    void IgnorePairSyncFrame(int32_t id, int32_t frame);

protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    struct Dance;
    void Release();
    void Gather(const Shared<Pair>& pair);
    Ref<Animator> FigureOf(int32_t index) const;
    Routine setDancerAndEnsemblesRoutine() const;

    List<Shared<Pair>> PairList = List<Shared<Pair>>::Empty();
    Ref<IslandSection0003Controller> sectionController;
    DESCRIBED(Facility0003Controller);
};
