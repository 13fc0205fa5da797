#pragma once

#include "island/facilities/FacilityBaseController.h"

class MewkinResidentController;

// A stand where a resident fetches something for each visitor. A derived class says who that is, and what visitors get:
//     Script Draw() const override { return {.Fetches = {{.At = 0, .Motion = "pick", .Item = 140018}}}; }
class GiftFacilityController : public FacilityBaseController {
public:
    struct Script {
        struct Fetch {
            int32_t At = 0;          // index in PickPositions
            float SecondsToWalk = 0; // 0 if the host only turns there
            Text Motion = "";        // the animation there; empty for none
            int32_t Item = -1;       // the host holds it from then on; -1 for none
        };
        List<Fetch> Fetches = List<Fetch>::Empty();
        float SecondsBack = 1.7f, SecondsToLeave = 1.3f;
        Text Carry = "walk", Send = "", Receive = "", WalkOff = "", SendOff = "", Idle = "idle01";
        FacilityTargetPos::EnumEmotion Happy{}, VeryHappy{};
        bool IsHappyAtOnce = true; // false if the visitor is happy only after it has left
    };
    using Host = Ref<MewkinResidentController>;

    void SetOpen() override { OpenWith(ExecutePosList.Count()); }

protected:
    // What is done for the next visitor, who does it, and where the host stands.
    virtual Script Draw() const { return {}; }
    virtual Host FindHost(int32_t index) const;
    Vector3 Counter(int32_t index) const;

    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;
    // Waits until the host has time. Gives up after a while.
    static Routine AwaitHost(Host host);
    // Lets both talk at the counter.
    Routine Talk(Tourist tourist, Host host, Vector3 counter) const;
    // Lets the visitor walk to the exit.
    Routine Leave(Tourist tourist, Text walk, float seconds, FacilityTargetPos::EnumEmotion emotion) const;

    int32_t SectionId = 0;
    List<Ref<SceneObject>> ActionbasePositions = List<Ref<SceneObject>>::Empty(); // the places of the hosts
    List<Ref<SceneObject>> PickPositions = List<Ref<SceneObject>>::Empty();       // where the gifts are

private:
    enum class Step { Begun, Given, Over };
    // Serves a visitor. If the visitor goes meanwhile, the host finishes its work and then rests.
    Routine Serve(Tourist tourist, Host host, Script script, Vector3 counter, std::shared_ptr<Step> step) const;

    DESCRIBED(GiftFacilityController);
};
