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
    bool IsInitialized = false; // true if the service can be used

    SNS Kind() const override { return SNS::Facebook; }
    void Init(const Ref<Component>& host) override;
    void OnResume() override;
    void OnSuspned() override;
    bool IsEnabled() const override { return true; }
    bool IsOpEnabled(OP_TYPE type) const override;
    bool IsLogined() const override;
    static bool HasFacebookApp();

    // After a log-in, the response has details, and its message is the player's id, or empty if the player has
    // cancelled. If the player was logged in already, there are no details, and the message isn't an id.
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
    // Converts the answer to a successful query into a response. May throw.
    using Reader = std::function<Response(const SocialAnswer& answer)>;
    // Creates a callback that reads the answer and calls the handler. `what` is the beginning of error messages, such
    // as "get friends"; ofAnswer replaces it in messages about unreadable answers.
    static Callback<SocialAnswer> Reading(const Text& what, const Handler& handler, const Reader& read,
                                          const Text& ofAnswer = "");
    bool IsRefused(const Handler& handler) const; // refuses a call if the player isn't logged in
    Task<Response> Upload(ZUNSNSPostData post) const;
    Routine UploadRoutine(int32_t seqno, ZUNSNSPostData post);
};
