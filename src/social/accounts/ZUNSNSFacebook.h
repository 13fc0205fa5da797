#pragma once

#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "social/accounts/ZUNSNSAppSwitcher.h"

namespace engine {
class JsonValue;
struct SocialAnswer;
struct SocialQuery;
} // namespace engine

// The player's account at Facebook, through the SocialLogin service of the device.
class ZUNSNSFacebook : public ZUNSNSAppSwitcher {
public:
    bool IsInitialized = false; // the service can be used

    SNS Kind() const override { return SNS::Facebook; }
    void Init(const Ref<Component>& host) override;
    void OnResume() override;
    void OnSuspned() override;
    bool IsEnabled() const override { return true; }
    bool IsOpEnabled(OP_TYPE type) const override;
    bool IsLogined() const override;
    static bool HasFacebookApp();

    // A success tells the player's id; without one the player has cancelled it.
    void Login(const Handler& handler) override;
    void Logout(const Handler& handler) override;
    void ClearData(const Handler& handler) override;
    void GetUserInfo(const Text& user, const Handler& handler) override;
    void GetFriends(const Text& user, int32_t limit, const Handler& handler) override;
    void FetchUserImage(const Text& user, const Handler& handler) override;
    void PostMessage(const ZUNSNSPostData& post, const Handler& handler) override;
    void Invite(const ZUNSNSPostData& post, const Handler& handler) override;
    void UploadImage(const ZUNSNSPostData& post, const Handler& handler) override;

private:
    // Makes the answer to a query that has succeeded; it may throw.
    using Reader = std::function<Response(const SocialAnswer& answer)>;
    // Messages of failures begin with what was done, as in "get friends". Some name it otherwise for unreadable
    // answers.
    static Callback<SocialAnswer> Reading(const Text& what, const Handler& handler, const Reader& read,
                                          const Text& ofAnswer = "");
    bool IsRefused(const Handler& handler) const; // since nobody is logged in
    Task<Response> Upload(ZUNSNSPostData post) const;
    Routine UploadRoutine(int32_t seqno, ZUNSNSPostData post);
};
