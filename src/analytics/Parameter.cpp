/*
 * Builds the entries of a list as JSON text, each an object with the list's type and a value;
 * ToJson adds the brackets.
 */
#include "analytics/Parameter.h"

#include "engine/describe/JsonText.h"
#include "engine/text/Format.h"

namespace ActionLog {

// Both arguments are inserted unchanged, so they must be valid JSON already: names go through
// Quote first, numbers don't.
void Parameter::Append(const Text& type, const Text& value) {
    if (!m_Items.empty()) m_Items += ',';
    m_Items += '{';
    // m_Type is a view, so the text given to the constructor has to exist until the last Add.
    engine::AppendString(m_Items, m_Type, engine::JsonText::Packed);
    m_Items += ':' + type.Str() + ",\"value\":" + value.Str() + '}';
}

void Parameter::Add(std::string_view name, int64_t value) { Append(Quote(name), ToText(value)); }
void Parameter::AddRatio(std::string_view name, float value) { Append(Quote(name), ToText(value)); }
// Keeps the id a bare number: 7 is written as 7, whereas the name "7" would be written in quotes.
void Parameter::Add(int64_t id, int64_t value) { Append(ToText(id), ToText(value)); }

Text Parameter::Quote(std::string_view name) {
    std::string quoted;
    engine::AppendString(quoted, name, engine::JsonText::Packed);
    return quoted;
}

} // namespace ActionLog
