/*
 * SetSpawn arms one call; the next Update after OnResume disarms it and answers it if it is
 * current.
 */
#include "social/accounts/ZUNSNSAppSwitcher.h"

void ZUNSNSAppSwitcher::SetSpawn(int32_t seqno) {
    backtogame = false;
    spawnSeqNo = seqno;
    spawn = seqno != SEQ_INVALID;
}

void ZUNSNSAppSwitcher::Update() {
    ZUNSNS::Update();
    if (!spawn || !backtogame) return;
    spawn = false;
    if (CurrentSeqNo() == spawnSeqNo) ReplyEvent(spawnSeqNo, {RESULT_SUCCESS, "Back to game"});
}
