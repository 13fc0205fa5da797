#pragma once

#include "core/SceneSingleton.h"
#include "core/device/SNS.h"

class ZUNSNS;

// Owns the player's accounts at other services, and updates them in each frame.
class SocialManager : public SceneSingleton<SocialManager> {
public:
    // Returns the account at a service. For unsupported services, returns an account that refuses all calls.
    Shared<ZUNSNS> Item(SNS kind) const;
    int Count() const { return mSNS.Count(); }
    bool IsNetworking() const;
    void OnSetup(); // called when the device is ready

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
