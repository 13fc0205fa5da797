#include "analytics/Parameter.h"

#include "engine/describe/JsonText.h"

namespace ActionLog {
namespace {

template <class Value>
void End(std::string& json, Value value) {
    json += ",\"value\":";
    engine::AppendJson(json, value);
    json += '}';
}

} // namespace

void Parameter::Begin() {
    if (!m_Items.empty()) m_Items += ',';
    m_Items += '{';
    engine::AppendString(m_Items, m_Type, engine::JsonText::Packed);
    m_Items += ':';
}

void Parameter::Add(std::string_view name, int64_t value) {
    Begin();
    engine::AppendString(m_Items, name, engine::JsonText::Packed);
    End(m_Items, value);
}

void Parameter::AddRatio(std::string_view name, float value) {
    Begin();
    engine::AppendString(m_Items, name, engine::JsonText::Packed);
    End(m_Items, value);
}

void Parameter::Add(int64_t id, int64_t value) {
    Begin();
    engine::AppendJson(m_Items, id);
    End(m_Items, value);
}

} // namespace ActionLog
