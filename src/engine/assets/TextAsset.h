#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/List.h"

namespace engine {

// An unprocessed file, for code that parses it itself.
class TextAsset : public Asset {
public:
    explicit TextAsset(Bytes content) : m_Content(std::move(content)) {}

    const Bytes& Content() const { return m_Content; }
    // As UTF-8, without a byte-order mark.
    Text GetText() const;

private:
    Bytes m_Content;
};

} // namespace engine
