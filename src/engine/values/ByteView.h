#pragma once

#include "engine/values/List.h"

#include <concepts>
#include <string_view>

namespace engine {

// A view of bytes that are stored elsewhere, for parameters. Accepts Bytes and all kinds of text.
struct ByteView {
    const uint8_t* Data = nullptr;
    size_t Size = 0;

    ByteView() = default;
    ByteView(const uint8_t* data, size_t size) : Data(data), Size(size) {}
    ByteView(const Bytes& bytes) : Data(bytes.Data()), Size(bytes.Count()) {}
    template <class T>
    requires std::convertible_to<const T&, std::string_view> ByteView(const T& text) {
        const std::string_view view = text;
        Data = reinterpret_cast<const uint8_t*>(view.data());
        Size = view.size();
    }

    // The same bytes read as UTF-8.
    std::string_view View() const { return {reinterpret_cast<const char*>(Data), Size}; }
    Bytes Copy() const;
};

inline Bytes ByteView::Copy() const {
    Bytes bytes = Bytes::OfSize(Size);
    std::copy_n(Data, Size, bytes.Data());
    return bytes;
}

} // namespace engine
