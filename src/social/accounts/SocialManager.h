#pragma once

#include "core/SceneSingleton.h"
#include "core/device/SNS.h"

class ZUNSNS;

// Holds the player's accounts at other services, and lets them work frame by frame.
class SocialManager : public SceneSingleton<SocialManager> {
public:
    // One that refuses everything for services that the game has no use for.
    Shared<ZUNSNS> Item(SNS kind) const;
    int Count() const { return mSNS.Count(); }
    bool IsNetworking() const;
    void OnSetup(); // the device is ready

    void LateAwake() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnPause(bool paused) override;
    void OnQuit() override;
    void OnDestroy() override;

private:
    List<Shared<ZUNSNS>> mSNS;
    DESCRIBED(SocialManager);
};
