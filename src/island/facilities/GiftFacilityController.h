#pragma once

#include "island/facilities/FacilityBaseController.h"

class MewkinResidentController;

// A stand where somebody who lives there has something for each visitor, and fetches it while they wait. Whoever
// derives from it says who that is, and what they get:
//     Script Draw() const override { return {.Fetches = {{.At = 0, .Motion = "pick", .Item = 140018}}}; }
class GiftFacilityController : public FacilityBaseController {
public:
    struct Script {
        struct Fetch {
            int32_t At = 0;          // of the places where the gifts are
            float SecondsToWalk = 0; // 0: it only turns there
            Text Motion = "";        // what it does there, or nothing
            int32_t Item = -1;       // that it holds from then on
        };
        List<Fetch> Fetches = List<Fetch>::Empty();
        float SecondsBack = 1.7f, SecondsToLeave = 1.3f;
        Text Carry = "walk", Send = "", Receive = "", WalkOff = "", SendOff = "", Idle = "idle01";
        FacilityTargetPos::EnumEmotion Happy{}, VeryHappy{};
        bool IsHappyAtOnce = true; // or only when the visitor has left
    };
    using Host = Ref<MewkinResidentController>;

    void SetOpen() override { OpenWith(ExecutePosList.Count()); }

protected:
    // What is done for the next visitor, by whom, and where that one stands.
    virtual Script Draw() const { return {}; }
    virtual Host FindHost(int32_t index) const;
    Vector3 Counter(int32_t index) const;

    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;
    // Until whoever served somebody else has time, within reason.
    static Routine AwaitHost(Host host);
    // Both talk, at the counter.
    Routine Talk(Tourist tourist, Host host, Vector3 counter) const;
    // The visitor goes to the exit.
    Routine Leave(Tourist tourist, Text walk, float seconds, FacilityTargetPos::EnumEmotion emotion) const;

    int32_t SectionId = 0;
    List<Ref<SceneObject>> ActionbasePositions = List<Ref<SceneObject>>::Empty(); // the places of the hosts
    List<Ref<SceneObject>> PickPositions = List<Ref<SceneObject>>::Empty();       // where the gifts are

private:
    enum class Step { Begun, Given, Over };
    // The host finishes its work also when the visitor goes meanwhile, and rests then.
    Routine Serve(Tourist tourist, Host host, Script script, Vector3 counter, std::shared_ptr<Step> step) const;

    DESCRIBED(GiftFacilityController);
};
