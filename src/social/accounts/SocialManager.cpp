/*
 * Creates the accounts at the supported services and passes the events of the scene on to each of
 * them.
 */
#include "social/accounts/SocialManager.h"

#include "social/accounts/ZUNSNSApple.h"
#include "social/accounts/ZUNSNSFacebook.h"

COMPONENT(SocialManager);

void SocialManager::LateAwake() {
    mSNS = {New<ZUNSNSFacebook>(), New<ZUNSNSApple>()};
    for (const Shared<ZUNSNS>& service : mSNS) service->Init(this);
}

Shared<ZUNSNS> SocialManager::Item(SNS kind) const {
    const Shared<ZUNSNS>* held = mSNS.Find([&](const auto& service) { return service->Kind() == kind; });
    // A new base object stands in for a kind that isn't held, so callers needn't check for null.
    // It isn't kept in the list.
    return held ? *held : New<ZUNSNS>();
}

bool SocialManager::IsNetworking() const {
    return mSNS.Find([](const auto& service) { return service->IsNetworking(); }) != nullptr;
}

void SocialManager::OnStart() {
    for (const Shared<ZUNSNS>& service : mSNS) service->Start();
}

void SocialManager::OnUpdate() {
    for (const Shared<ZUNSNS>& service : mSNS) service->Update();
}

void SocialManager::OnSetup() { OnPause(false); }

void SocialManager::OnPause(bool paused) {
    for (const Shared<ZUNSNS>& service : mSNS) paused ? service->OnSuspned() : service->OnResume();
}

void SocialManager::OnQuit() {
    for (const Shared<ZUNSNS>& service : mSNS) service->Stop();
    // With the list empty, the loop in OnDestroy has nothing left to stop if it runs after this.
    mSNS.Clear();
}

void SocialManager::OnDestroy() {
    for (const Shared<ZUNSNS>& service : mSNS) service->Stop();
    SceneSingleton::OnDestroy();
}
