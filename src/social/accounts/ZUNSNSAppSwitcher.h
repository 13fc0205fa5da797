#pragma once

#include "social/accounts/ZUNSNS.h"

// A service that may send the player to another app. When he comes back without an answer, he has none.
class ZUNSNSAppSwitcher : public ZUNSNS {
public:
    void OnResume() override { backtogame = true; }
    void OnSuspned() override { backtogame = false; }
    void Update() override;

protected:
    void SetSpawn(int32_t seqno); // this call sends the player away

private:
    bool spawn = false, backtogame = false;
    int32_t spawnSeqNo = SEQ_INVALID;
};
