#pragma once

#include "core/Prelude.h"

// The definitions of stages and their boards lie enciphered and compressed in their assets.
Bytes OpenStageFile(const Bytes& content);
Bytes MakeStageFile(const Bytes& packed);
void ReadStageFile(const TypeInfo& type, void* record, const Bytes& content);

// Throws when the bytes hold none.
template <class T>
Shared<T> ReadStageFile(const Bytes& content) {
    const Shared<T> record = New<T>();
    ReadStageFile(TypeOf<T>, record.Get(), content);
    return record;
}
