#pragma once

#include "engine/describe/Enum.h"
#include "engine/text/Parse.h"
#include "engine/values/Error.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

// Reads a line word by word. Missing or invalid words throw an error with the file and line.
class Words {
public:
    Words() = default;
    Words(std::string_view line, std::string place);

    bool IsAtEnd() const { return m_Next >= m_Words.Count(); }
    bool Skip(const char* word); // skips the next word if it is this one, and returns whether it was
    engine::Text Next(const char* what);
    int32_t Number(const char* what);
    template <class T>
    T Name(const char* what) {
        const engine::Nullable<T> value = engine::ParseEnum<T>(Next(what));
        if (!value.HasValue()) RefuseLast(what);
        return value.Value();
    }
    [[noreturn]] void Refuse(const std::string& why) const;

private:
    [[noreturn]] void RefuseLast(const char* what) const;

    engine::List<engine::Text> m_Words = engine::List<engine::Text>::Empty();
    int m_Next = 0;
    std::string m_Place;
};
