#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Dict.h"
#include "engine/values/Text.h"

namespace engine {

struct SocialAnswer {
    Text Error = ""; // empty when it worked
    Text Raw = "";   // the service's own answer, usually JSON
    Text UserId = "";
    Bytes Picture; // for requests that ask for one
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
    Text Picture; // its address
};

struct SocialInvitation {
    Text Title;
    Text Message;
    List<Text> ExcludedIds;
};

// The player's account at a social service. Here there is none, and every request answers with an error.
class SocialLogin : public Service<SocialLogin> {
public:
    // Tells whether the service can be used.
    virtual void Start(Callback<bool> started) { AnswerLater(started, false); }
    virtual bool IsLoggedIn() const { return false; }
    // Allows requests in the player's name; never show or log it.
    virtual Text Token() const { return ""; }

    virtual void LogIn(const List<Text>& /*permissions*/, Callback<SocialAnswer> answered) { Refuse(answered); }
    virtual void LogOut() {}
    virtual void Send(const SocialQuery&, Callback<SocialAnswer> answered) { Refuse(answered); }
    // Both show a dialog of the service.
    virtual void Share(const SocialPost&, Callback<SocialAnswer> answered) { Refuse(answered); }
    virtual void Invite(const SocialInvitation&, Callback<SocialAnswer> answered) { Refuse(answered); }

private:
    static void Refuse(const Callback<SocialAnswer>& answered) {
        AnswerLater(answered, {.Error = "this device has no social service"});
    }
};

// Answers what a test has written down.
class ScriptedSocialLogin : public SocialLogin {
public:
    Text User = "1001";
    SocialAnswer NextLogIn;           // with the user's id added, unless it is an error
    Dict<Text, SocialAnswer> Answers; // by the path of the query, or "share" and "invite"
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
