#pragma once

#include "engine/web/WebWire.h"

#include <functional>
#include <limits>

namespace engine {

// The response of a simulated server. It comes when both the frames and the seconds have passed.
struct ScriptedAnswer {
    int Status = 200;
    std::string Body;
    HeaderList Headers;
    int Frames = 1;
    double Seconds = 0;
    bool Gzip = false;
    bool Damaged = false;     // one bit of the body is changed
    bool Dropped = false;     // the connection breaks before the response
    bool Unreachable = false; // the connection can't be established, and the request times out

    static constexpr double Never = std::numeric_limits<double>::infinity();
};

// For tests: replaces the network while it exists.
//     ScriptedWeb web;
//     web.On("/login", {.Body = R"({"ServerTime":5})", .Gzip = true});
//     web.On("/gifts", [&](const WebCall& call) { return ScriptedAnswer{.Status = ++gifts > 3 ? 503 : 200}; });
class ScriptedWeb : public WebWire {
public:
    using Script = std::function<ScriptedAnswer(const WebCall&)>;

    ScriptedWeb();
    ~ScriptedWeb() override;

    // Sets the response for addresses that contain this part; the newest rule that fits is used. Without a rule the
    // connection breaks.
    void On(const Text& part, Script script);
    void On(const Text& part, ScriptedAnswer answer);

    const List<WebCall>& Calls() const { return m_Calls; }
    void ClearCalls() { m_Calls.Clear(); }
    // Drops all pending calls, after their senders have ended.
    void DropOpen();

    void Send(std::shared_ptr<WebExchange> exchange) override;

private:
    struct Rule {
        Text Part;
        Script Answer;
    };
    struct Open {
        std::shared_ptr<WebExchange> Exchange;
        ScriptedAnswer Answer;
        double Start;
        int FramesPassed = 0;
    };
    // Ends the exchange if its response is due in the next frame, since the request only hears of the end then. Returns
    // true if the exchange has ended.
    bool Step(Open& open);
    void StepAll();
    void StepNextFrame();

    List<Rule> m_Rules;
    List<WebCall> m_Calls;
    List<Open> m_Open;
    bool m_StepPosted = false;
    // For steps that are posted to later frames.
    std::shared_ptr<ScriptedWeb*> m_Self = std::make_shared<ScriptedWeb*>(this);
};

} // namespace engine
