#pragma once

#include "core/device/SNS.h"
#include "engine/async/Callback.h"
#include "social/accounts/SocialRecords.h"

#include <deque>
#include <optional>

namespace engine {
class Component;
}

// The player's account at another service. SocialManager owns one for each service:
//     SocialManager::Instance()->Item(SNS::Facebook)->Login({this, [this](const ZUNSNS::Response& answer) { ... }});
// Each handler is called once: at once if no request to the service is needed, otherwise in the order of the calls.
// This base class refuses all calls.
class ZUNSNS {
public:
    ENUM(OP_TYPE, int32_t, NONE, CLEARDATA, LOGIN, LOGOUT, GETUSERINFO, GETFRIENDS, FETCHUSERIMAGE, POSTMESSAGE, INVITE,
         UPLOADIMAGE, UNLOCKACHIEVEMENT, INCREMENTACHIEVEMENT, SHOWACHIEVEMENTS);
    ENUM(STEP, int32_t, NONE, IDLE, COMM_WAIT, COMM_RESULT);
    static constexpr int32_t RESULT_SUCCESS = 0, RESULT_ERORR = 1, RESULT_CANCELED = 2;

    struct Response {
        int32_t result = RESULT_ERORR;
        Text message = ""; // an error message, or the result, such as the player's id after a log-in
        ZUNSNSDetail detail;
        int32_t reqseq = 0;

        Text ToText() const;
    };
    using Handler = Callback<const Response&>;

    virtual ~ZUNSNS() = default;
    virtual SNS Kind() const { return SNS::None; }

    // The host runs the coroutines.
    virtual void Init(const Ref<Component>& host);
    void Start() { m_Step = STEP::IDLE; }
    void Stop() { m_Step = STEP::NONE; } // refuses all further calls
    virtual void Update();
    virtual void OnResume() {}
    virtual void OnSuspned() {}

    virtual bool IsEnabled() const { return false; }
    virtual bool IsOpEnabled(OP_TYPE) const { return false; }
    virtual bool IsLogined() const { return false; }
    bool IsNetworking() const { return m_Step == STEP::COMM_WAIT; }

    // If the user is empty, these functions refer to the player.
    virtual void ClearData(const Handler& handler) { Refuse("ClearData", handler); }
    virtual void Login(const Handler& handler) { Refuse("Login", handler); }
    virtual void Logout(const Handler& handler) { Refuse("Logout", handler); }
    virtual void GetUserInfo(const Text& /*user*/, const Handler& handler) { Refuse("GetUserInfo", handler); }
    virtual void GetFriends(const Text& /*user*/, int32_t /*limit*/, const Handler& handler) {
        Refuse("GetFriends", handler);
    }
    virtual void FetchUserImage(const Text& /*user*/, const Handler& handler) { Refuse("FetchUserImage", handler); }
    virtual void PostMessage(const ZUNSNSPostData&, const Handler& handler) { Refuse("PostMessage", handler); }
    virtual void Invite(const ZUNSNSPostData&, const Handler& handler) { Refuse("Invite", handler); }
    virtual void UploadImage(const ZUNSNSPostData&, const Handler& handler) { Refuse("UploadImage", handler); }
    virtual void UnlockAchievement(const Text& /*id*/, const Handler& handler) { Refuse("UnlockAchievement", handler); }
    virtual void IncrementAchievement(const Text& /*id*/, int32_t /*step*/, const Handler& handler) {
        Refuse("IncrementAchievement", handler);
    }
    virtual void ShowAchievements(const Handler& handler) { Refuse("ShowAchievements", handler); }

protected:
    static constexpr int32_t SEQ_INVALID = 0;

    // Queues a call and returns its number for ReplyEvent, or SEQ_INVALID if no calls are accepted.
    int32_t PushReq(OP_TYPE type, const Handler& handler);
    // Sets the response to a call. Returns false if the call has a response already.
    bool ReplyEvent(int32_t seqno, Response response);
    int32_t CurrentSeqNo() const { return m_Current ? m_Current->seqno : SEQ_INVALID; }
    OP_TYPE GetOpType() const { return m_Current ? m_Current->type : OP_TYPE::NONE; }
    const Ref<Component>& Host() const { return m_Host; }

private:
    struct Request {
        int32_t seqno;
        OP_TYPE type;
        Handler handler;
        std::optional<Response> response; // may be set before the call's turn
    };
    static void Refuse(const char* operation, const Handler& handler);

    Ref<Component> m_Host;
    STEP m_Step = STEP::NONE;
    std::deque<Request> m_Queue;
    std::optional<Request> m_Current;
};
