#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Dict.h"
#include "engine/values/Text.h"

namespace engine {

struct SocialAnswer {
    Text Error = ""; // empty on success
    Text Raw = "";   // the service's response, usually JSON
    Text UserId = "";
    Bytes Picture; // for requests that return a picture
};

struct SocialQuery {
    Text Path; // "/me/friends"
    Text Method = "GET";
    Dict<Text, Text> Parameters;
    Bytes Picture; // PNG, to upload under the name
    Text PictureName;
};

struct SocialPost {
    Text Link;
    Text Title;
    Text Message;
    Text Picture; // the address of a picture
};

struct SocialInvitation {
    Text Title;
    Text Message;
    List<Text> ExcludedIds;
};

// The player's account at a social service. This base class has no service: every request fails.
class SocialLogin : public Service<SocialLogin> {
public:
    // The callback tells whether the service is available.
    virtual void Start(Callback<bool> started) { AnswerLater(started, false); }
    virtual bool IsLoggedIn() const { return false; }
    // An access token for the player's account. It must never be shown or logged.
    virtual Text Token() const { return ""; }

    virtual void LogIn(const List<Text>& /*permissions*/, Callback<SocialAnswer> answered) { Refuse(answered); }
    virtual void LogOut() {}
    virtual void Send(const SocialQuery&, Callback<SocialAnswer> answered) { Refuse(answered); }
    // Both open a dialog of the service.
    virtual void Share(const SocialPost&, Callback<SocialAnswer> answered) { Refuse(answered); }
    virtual void Invite(const SocialInvitation&, Callback<SocialAnswer> answered) { Refuse(answered); }

private:
    static void Refuse(const Callback<SocialAnswer>& answered) {
        AnswerLater(answered, {.Error = "this device has no social service"});
    }
};

// For tests: returns prepared responses.
class ScriptedSocialLogin : public SocialLogin {
public:
    Text User = "1001";
    SocialAnswer NextLogIn;           // the user's id is added, unless it is an error
    Dict<Text, SocialAnswer> Answers; // by the path of the request, or "share" and "invite"
    List<SocialQuery> Sent;

    void Start(Callback<bool> started) override { AnswerLater(started, true); }
    bool IsLoggedIn() const override { return m_LoggedIn; }
    Text Token() const override { return m_LoggedIn ? "token" : ""; }
    void LogIn(const List<Text>& permissions, Callback<SocialAnswer> answered) override;
    void LogOut() override { m_LoggedIn = false; }
    void Send(const SocialQuery& query, Callback<SocialAnswer> answered) override;
    void Share(const SocialPost&, Callback<SocialAnswer> answered) override { Answer("share", answered); }
    void Invite(const SocialInvitation&, Callback<SocialAnswer> answered) override { Answer("invite", answered); }

private:
    void Answer(const Text& key, const Callback<SocialAnswer>& answered);
    bool m_LoggedIn = false;
};

} // namespace engine
