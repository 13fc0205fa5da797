#pragma once

#include "engine/assets/Asset.h"

namespace engine {

// A file as it is, for code that reads it itself.
class TextAsset : public Asset {
public:
    const Bytes& Content() const { return m_Content; }
    // As UTF-8, without a byte-order mark.
    Text GetText() const;

protected:
    void Decode(Bytes content) override { m_Content = std::move(content); }

private:
    Bytes m_Content = Bytes::Empty();
};

} // namespace engine
