#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Error.h"

#include <cstring>
#include <vector>

namespace engine {

// Stores many plain values of a record as one block of bytes, which is read in one step.
//     packed.Triangles = ToBlock(mesh.Triangles());
template <class T>
requires std::is_trivially_copyable_v<T> Bytes ToBlock(const std::vector<T>& values) {
    Bytes block = Bytes::OfSize(values.size() * sizeof(T));
    if (!values.empty()) std::memcpy(block.Data(), values.data(), values.size() * sizeof(T));
    return block;
}

template <class T>
requires std::is_trivially_copyable_v<T> std::vector<T> FromBlock(const Bytes& block) {
    const size_t size = static_cast<size_t>(block.Count());
    if (size % sizeof(T) != 0) ThrowError(ErrorKind::Format, "a block of values ends within one");
    std::vector<T> values(size / sizeof(T));
    if (size > 0) std::memcpy(static_cast<void*>(values.data()), block.Data(), size);
    return values;
}

} // namespace engine
