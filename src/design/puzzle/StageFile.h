#pragma once

#include "core/Prelude.h"

// Decrypts and decompresses the definition of a stage or board.
Bytes OpenStageFile(const Bytes& content);
Bytes MakeStageFile(const Bytes& packed);
void ReadStageFile(const TypeInfo& type, void* record, const Bytes& content);

// Throws if the bytes are no valid definition.
template <class T>
Shared<T> ReadStageFile(const Bytes& content) {
    const Shared<T> record = New<T>();
    ReadStageFile(TypeOf<T>, record.Get(), content);
    return record;
}
