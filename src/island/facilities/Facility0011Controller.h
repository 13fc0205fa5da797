/*
 * Keeps the settings of the visitors' training and the animation names that the host, the helpers
 * and the wooden figures use. Both weighted lists start empty, and with no visitor actions a
 * visitor just swings and strikes no blow.
 */
#pragma once

#include "island/facilities/HostedFacilityController.h"

// A dojo with three places to train. At each one a helper watches, and a wooden figure shakes when it is hit.
class Facility0011Controller : public HostedFacilityController {
public:
    static constexpr int32_t HOST_MEWKIN_ID = 38, FIRST_HELPER_MEWKIN_ID = 39, SECOND_HELPER_MEWKIN_ID = 40,
                             THIRD_HELPER_MEWKIN_ID = 41, Buki = 140047;

    struct Section11TouristActionData {
        // Decides three things at once: whether the figure shakes, which reaction the helper
        // shows, and whether the visitor may go on to another round.
        bool IsSuccess = true;
        // Counts in relation to the sum of the list, so the weights needn't add up to 100.
        int32_t Weight = 0;
        Text ActionName = "";
        DESCRIBED(Section11TouristActionData);
    };
    struct Section11HelperActionData {
        int32_t Weight = 0;
        Text ActionName = "";
        DESCRIBED(Section11HelperActionData);
    };

protected:
    void BeginWork(bool isOpening) override;
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    Routine HostMewkinMotionLoop(Host host) const;
    Routine HelperAnimation(Host helper, Text reaction, Text wait) const;
    void MokujinHitAnime(int32_t place) const;

    float TransitionTime = 0.5f;
    Text TouristAction0 = "Dojo_konbo0";
    int32_t MinCountTouristAction = 0, MaxCountTouristAction0 = 2;
    List<Section11TouristActionData> TouristActionDataList = List<Section11TouristActionData>::Empty();
    // Drawn from after a successful blow. If it is empty, the helper just keeps waiting, but still
    // shows HelperFailureAction after a failed one.
    List<Section11HelperActionData> HelperActionDataList = List<Section11HelperActionData>::Empty();
    Text FirstWaitAnim = "Dojo_mimamori0_FIRST", SecondWaitAnim = "Dojo_mimamori0 SECOND",
         ThirdWaitAnim = "Dojo_mimamori0 THIRD";
    Text HelperFailureAction = "Dojo_mimamori", MokujinHitAnimeName = "Dojo_mokujin_hit";
    Text HostMewkinTripleStrike = "Dojo_triplestrike", HostMewkinTripleStrikeLoop = "Dojo_triplestrike_loop";
    DESCRIBED(Facility0011Controller);
};
