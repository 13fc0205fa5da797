#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

// The headers of a request or response, in order. Names are case-insensitive and may be repeated.
class HeaderList {
public:
    struct Header {
        Text Name;
        Text Value;
    };

    bool Has(std::string_view name) const;
    // Returns the first value with that name, or null.
    Text Get(std::string_view name) const;
    List<Text> GetAll(std::string_view name) const;

    // Replaces all headers with that name.
    void Set(const Text& name, const Text& value);
    void Add(const Text& name, const Text& value);
    void Remove(std::string_view name);

    const List<Header>& All() const { return m_Headers; }

private:
    List<Header> m_Headers;
};

} // namespace engine
