#pragma once

#include "island/facilities/FacilityBaseController.h"

#include <functional>

class MewkinBaseController;

// A place where somebody works, with or without visitors. No figures stand in their way there.
//     void TeaHouse::BeginWork(bool isOpening) {
//         Employ(HOST_MEWKIN_ID, isOpening, [this](Host host) { return Serve(host); });
//     }
class HostedFacilityController : public FacilityBaseController {
public:
    using Host = Ref<MewkinBaseController>;

    static Host Find(int32_t mewkinId); // who lives on the island; none until they are there

    void Init() override;
    void SetOpen() override;

protected:
    virtual void BeginWork(bool isOpening);
    // Somebody who lives there does this as soon as they are there, and anew when they have been away. Whoever is
    // patient waits until nothing else goes on at home.
    Routine Employ(int32_t mewkinId, bool isPatient, const std::function<Routine(Host)>& work);
    int32_t DummiesOf(int32_t /*places*/) const override { return 0; }

private:
    Routine Work(int32_t mewkinId, bool isPatient, std::function<Routine(Host)> work) const;

    List<Routine> m_Work = List<Routine>::Empty();
    DESCRIBED(HostedFacilityController);
};
