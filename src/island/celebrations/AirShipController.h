#pragma once

#include "island/celebrations/PostAirShipController.h"

// The airship of the expeditions. It hovers at its place, leaves with an expedition, and comes back with a chest when
// the expedition's time is over.
class AirShipController : public PostAirShipController {
public:
    void Init();
    void SetActivateTreasure(bool isShown);

    void OnEnable() override { Init(); }
    void OnUpdate() override;

private:
    static bool IsBack();
    void ComeBack();

    Ref<SceneObject> AnimeTreasure;
    DESCRIBED(AirShipController);
};
