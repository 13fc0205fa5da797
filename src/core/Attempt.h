#pragma once

#include "core/Prelude.h"
#include "engine/files/Log.h"

#include <string>
#include <string_view>

// Runs each step, also if one before it throws, and logs the errors. For destructors, from which an exception would end
// the process:
//     ~Party() { Attempt("The end of a party", [this] { Host->ResetEmotion(); }, [this] { SendAway(); }); }
template <class... Steps>
void Attempt(std::string_view what, const Steps&... steps) noexcept {
    const auto run = [&](const auto& step) {
        try {
            step();
        } catch (...) {
            engine::Log::Error(std::string(what) + ": " + engine::DescribeError(std::current_exception()));
        }
    };
    (run(steps), ...);
}
