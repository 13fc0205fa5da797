#pragma once

#include "island/facilities/FacilityBaseController.h"

class MewkinResidentController;

// A stand whose owner has something for each visitor, and fetches it while they wait. One of them at a time.
class GiftFacilityController : public FacilityBaseController {
public:
    struct Script {
        struct Fetch {
            Text Motion = "";  // what the owner does where it gets it
            int32_t Item = -1; // that it holds from then on
        };
        List<Fetch> Fetches = List<Fetch>::Empty();
        Text Walk = "walk", Carry = "walk"; // of the owner, without it and with it
        Text Send = "", Receive = "", WalkOff = "", SendOff = "", Wait = "idle01";
        FacilityTargetPos::EnumEmotion Happy{}, VeryHappy{};
    };

protected:
    // What the owner does for this visitor.
    virtual Script Draw() const { return {}; }

    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;
    Routine UniqueActionAfterRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    using Resident = Ref<MewkinResidentController>;
    Resident Host() const;
    Routine Serve(Tourist tourist, Resident host, Script script);

    int32_t SectionId = 0;
    List<Ref<SceneObject>> ActionbasePositions = List<Ref<SceneObject>>::Empty(); // the owner's place
    List<Ref<SceneObject>> PickPositions = List<Ref<SceneObject>>::Empty();       // where the gifts are
    Resident m_Host;                                                              // at work
    DESCRIBED(GiftFacilityController);
};
