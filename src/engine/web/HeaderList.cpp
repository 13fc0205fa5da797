/*
 * Searches, adds and removes headers in a plain list, through one predicate that compares names
 * without regard to case. Lookups are linear.
 */
#include "engine/web/HeaderList.h"

namespace engine {

namespace {

// Changes only ASCII letters, independent of the locale.
char Lower(char c) { return c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : c; }

// The predicate keeps a view, so it must not outlive the name.
auto Named(std::string_view name) {
    return [name](const HeaderList::Header& header) {
        return std::ranges::equal(header.Name.View(), name, {}, Lower, Lower);
    };
}

} // namespace

bool HeaderList::Has(std::string_view name) const { return m_Headers.Find(Named(name)) != nullptr; }

Text HeaderList::Get(std::string_view name) const {
    const Header* header = m_Headers.Find(Named(name));
    return header ? header->Value : Text();
}

List<Text> HeaderList::GetAll(std::string_view name) const {
    List<Text> values = List<Text>::Empty();
    for (const Header& header : m_Headers)
        if (Named(name)(header)) values.Add(header.Value);
    return values;
}

void HeaderList::Set(const Text& name, const Text& value) {
    // Removing first drops repeated headers too; the new one doesn't take over their place.
    Remove(name);
    Add(name, value);
}

void HeaderList::Add(const Text& name, const Text& value) { m_Headers.Add({name, value}); }

void HeaderList::Remove(std::string_view name) { m_Headers.RemoveIf(Named(name)); }

} // namespace engine
