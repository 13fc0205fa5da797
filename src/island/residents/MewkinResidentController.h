#pragma once

#include "island/companions/MewkinBaseController.h"

// A cat that lives in one place of the island, and may have work there.
//     const Ref<MewkinResidentController> cook = IslandManager::Instance()->Residents->HostOf(SectionId);
//     const MewkinResidentController::Work work(cook); // nobody else moves it until this goes
class MewkinResidentController : public MewkinBaseController {
public:
    using MewkinBaseController::Init;
    // Places the cat at once.
    void Init(const Shared<Data::User::Island::PurrletData>& fd, const Ref<Transform>& pos, Vector3 angles,
              const Callback<>& endAct, int32_t areaGroup, const Ref<Transform>& nextUi);

    // True if the cat is already doing this, and still at this place.
    bool GoesOnWith(const Text& animationName, const Text& emotionName, const Transform& place) const;
    void GoOnWith(const Text& animationName, const Text& emotionName);

    bool IsBusy() const { return m_Busy; }
    void SetBusy(bool busy) { m_Busy = busy; }

    struct Work {
        explicit Work(Ref<MewkinResidentController> who) : Who(std::move(who)) {
            if (Who) Who->SetBusy(true);
        }
        ~Work() {
            if (Who) Who->SetBusy(false);
        }
        Work(const Work&) = delete;
        Ref<MewkinResidentController> Who;
    };

private:
    bool m_Busy = false;
    Text m_Animation = "", m_Emotion = ""; // the last requested ones
    DESCRIBED(MewkinResidentController);
};
