#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

// The headers of a request or an answer, in order. Names are found in any letter case and may repeat.
class HeaderList {
public:
    struct Header {
        Text Name;
        Text Value;
    };

    bool Has(std::string_view name) const;
    // The first value of that name, or absent.
    Text Get(std::string_view name) const;
    List<Text> GetAll(std::string_view name) const;

    // Replaces all of that name.
    void Set(const Text& name, const Text& value);
    void Add(const Text& name, const Text& value);
    void Remove(std::string_view name);

    const List<Header>& All() const { return m_Headers; }

private:
    List<Header> m_Headers;
};

} // namespace engine
