#pragma once

#include "island/facilities/FacilityBaseController.h"

#include <functional>

class MewkinBaseController;

// A facility where a resident works, with or without visitors. No figures hold its places.
//     void TeaHouse::BeginWork(bool isOpening) {
//         Employ(HOST_MEWKIN_ID, isOpening, [this](Host host) { return Serve(host); });
//     }
class HostedFacilityController : public FacilityBaseController {
public:
    using Host = Ref<MewkinBaseController>;

    static Host Find(int32_t mewkinId); // a resident of the island; null if it isn't there

    void Init() override;
    void SetOpen() override;

protected:
    virtual void BeginWork(bool isOpening);
    // Lets a resident do this work as soon as it is there, and again after each end. With isPatient, it first waits
    // until the home is at rest.
    Routine Employ(int32_t mewkinId, bool isPatient, const std::function<Routine(Host)>& work);
    int32_t DummiesOf(int32_t /*places*/) const override { return 0; }

private:
    Routine Work(int32_t mewkinId, bool isPatient, std::function<Routine(Host)> work) const;

    List<Routine> m_Work = List<Routine>::Empty();
    DESCRIBED(HostedFacilityController);
};
