#pragma once

#include "social/accounts/ZUNSNS.h"

// Base for services that may open another app. If the player returns to the game before the service has responded, the
// call ends with a success that has no details.
class ZUNSNSAppSwitcher : public ZUNSNS {
public:
    void OnResume() override { backtogame = true; }
    void OnSuspned() override { backtogame = false; }
    void Update() override;

protected:
    void SetSpawn(int32_t seqno); // call this when the request opens the other app

private:
    bool spawn = false, backtogame = false;
    int32_t spawnSeqNo = SEQ_INVALID;
};
