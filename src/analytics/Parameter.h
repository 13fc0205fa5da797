#pragma once

#include "core/Prelude.h"

#include <string>

namespace ActionLog {

// A list in a text field of a record:
//     Parameter buffs("buff_type");
//     buffs.Add("move_up", 5);
//     return buffs.ToJson(); // [{"buff_type":"move_up","value":5}]
class Parameter {
public:
    explicit Parameter(std::string_view type) : m_Type(type) {}

    void Add(std::string_view name, int64_t value);
    void AddRatio(std::string_view name, float value);
    void Add(int64_t id, int64_t value);
    Text ToJson() const { return "[" + m_Items + "]"; }

private:
    static Text Quote(std::string_view name);
    void Append(const Text& type, const Text& value);

    std::string_view m_Type;
    std::string m_Items;
};

} // namespace ActionLog
