#pragma once

#include "engine/web/WebWire.h"

#include <functional>
#include <limits>

namespace engine {

// What a scripted server does with a call. It answers when both the frames and the seconds have passed.
struct ScriptedAnswer {
    int Status = 200;
    std::string Body;
    HeaderList Headers;
    int Frames = 1;
    double Seconds = 0;
    bool Gzip = false;
    bool Damaged = false;     // one bit of the body arrives changed
    bool Dropped = false;     // the connection breaks before the answer
    bool Unreachable = false; // no connection comes about, until the request's time for it is over

    static constexpr double Never = std::numeric_limits<double>::infinity();
};

// Takes the place of the network while it lives.
//     ScriptedWeb web;
//     web.On("/login", {.Body = R"({"ServerTime":5})", .Gzip = true});
//     web.On("/gifts", [&](const WebCall& call) { return ScriptedAnswer{.Status = ++gifts > 3 ? 503 : 200}; });
class ScriptedWeb : public WebWire {
public:
    using Script = std::function<ScriptedAnswer(const WebCall&)>;

    ScriptedWeb();
    ~ScriptedWeb() override;

    // For addresses with this part in them; the newest fitting script answers. Without one the connection breaks.
    void On(const Text& part, Script script);
    void On(const Text& part, ScriptedAnswer answer);

    const List<WebCall>& Calls() const { return m_Calls; }
    void ClearCalls() { m_Calls.Clear(); }
    // Forgets the calls that are under way, when those who sent them have ended.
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
    // Answers in this frame what is due in the next one.
    bool Step(Open& open);
    void StepAll();
    void StepNextFrame();

    List<Rule> m_Rules;
    List<WebCall> m_Calls;
    List<Open> m_Open;
    bool m_StepPosted = false;
    std::shared_ptr<ScriptedWeb*> m_Self = std::make_shared<ScriptedWeb*>(this); // for posted steps
};

} // namespace engine
