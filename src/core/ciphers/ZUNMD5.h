#pragma once

#include "core/Prelude.h"

// The MD5 hash of a text or a number.
class ZUNMD5 {
public:
    explicit ZUNMD5(const Text& strToEncrypt);
    explicit ZUNMD5(int32_t numToEncrypt); // hashes the bytes of the number, lowest first

    const Bytes& Hash() const { return m_HashBytes; }
    Text ToString() const; // lower-case hexadecimal

private:
    Bytes m_HashBytes;
};
