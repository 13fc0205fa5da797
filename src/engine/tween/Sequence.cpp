/*
 * Plays several tweens as one. Parts is the motion of the sequence's own tween: it turns progress
 * into a moment in seconds and moves each part's core to its place at that moment. Adding a part
 * or a pause updates the total in Parts and copies it to the core, which holds its own duration.
 */
#include "engine/tween/Sequence.h"

#include "engine/tween/TweenCore.h"

#include <limits>

namespace engine {

class Sequence::Parts : public Motion {
public:
    ~Parts() override {
        // Ends the waits of coroutines that await a part.
        for (const Part& part : m_All) part.Core->Kill();
    }

    void Add(double start, std::shared_ptr<detail::TweenCore> core) {
        const double end = start + core->Length();
        if (end == std::numeric_limits<double>::infinity())
            ThrowError(ErrorKind::Argument, "a part of a sequence must have an end");
        // Set after the check, so a refused part stays unchanged.
        core->InSequence = true;
        LastStart = start;
        Seconds = std::max(Seconds, end);
        // Parts with equal starts keep the order in which they were added.
        const auto later =
            std::find_if(m_All.begin(), m_All.end(), [&](const Part& part) { return part.Start > start; });
        m_All.insert(later, {start, end, std::move(core)});
    }

    void Apply(float share, int) override {
        const double moment = share < 1 ? share * Seconds : Seconds;
        const bool back = moment < m_Moment;
        m_Moment = moment;
        for (size_t i = 0; i < m_All.size(); ++i) {
            // Backward steps visit the parts last first, so where several change the same value,
            // the earliest has the last word.
            const Part& part = m_All[back ? m_All.size() - 1 - i : i];
            // With parts at 0 to 1 and 1 to 2, moment 1.5 sends the first to infinity and the
            // second to 0.5. A part that a long step skips entirely still gets its call.
            if (moment >= part.End) part.Core->MoveTo(std::numeric_limits<double>::infinity());
            else if (moment >= part.Start) part.Core->MoveTo(moment - part.Start);
            else if (back) part.Core->Rewind();
        }
    }
    void Rewind() override {
        for (size_t i = m_All.size(); i-- > 0;) m_All[i].Core->Rewind();
        m_Moment = 0;
    }

    double Seconds = 0;
    double LastStart = 0;

private:
    struct Part {
        double Start;
        double End;
        std::shared_ptr<detail::TweenCore> Core;
    };
    std::vector<Part> m_All; // sorted by start time
    double m_Moment = 0;
};

Sequence::Sequence() : Sequence(new Parts) {}

// The base takes ownership, and m_Parts keeps a plain pointer for adding parts. Linear easing
// replaces the default OutQuad, which would distort the timing of the parts.
Sequence::Sequence(Parts* parts) : Tween(Process, std::unique_ptr<Motion>(parts), 0), m_Parts(parts) {
    SetEase(Ease::Linear);
}

// Seconds includes pauses: after a part of 2 seconds and a pause of 1, the next part starts at 3.
Sequence& Sequence::Append(const Tween& part) { return Insert(m_Parts->Seconds, part); }
Sequence& Sequence::Join(const Tween& part) { return Insert(m_Parts->LastStart, part); }

Sequence& Sequence::Insert(double second, const Tween& part) {
    if (m_Core->HasBegun()) ThrowError(ErrorKind::State, "the sequence has begun already");
    if (!part) return *this;
    m_Parts->Add(second, part.m_Core);
    m_Core->Seconds = static_cast<float>(m_Parts->Seconds);
    return *this;
}

Sequence& Sequence::AppendPause(float seconds) {
    m_Parts->Seconds += seconds;
    m_Core->Seconds = static_cast<float>(m_Parts->Seconds);
    return *this;
}

} // namespace engine
