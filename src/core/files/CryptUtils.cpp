/*
 * Encrypts and decrypts whole byte arrays. The RJ128 pair shares one key and one vector, so stored
 * data can be read only while both settings keep their values. RJ256 is only decrypted here, by
 * CryptionManager.
 */
#include "core/files/CryptUtils.h"

#include "core/ciphers/CryptionManager.h"
#include "engine/crypto/Aes.h"
#include "engine/files/Setting.h"

namespace CryptUtils {

namespace {

const Setting s_Key("Keys.Save", 16);
const Setting s_Vector("Keys.SaveVector", 16);

} // namespace

Bytes EncryptRJ128(const Bytes& bytes) { return Aes(s_Key.Get()).Encrypt(s_Vector.Get(), bytes); }

Bytes DecryptRJ128(const Bytes& bytes) { return Aes(s_Key.Get()).Decrypt(s_Vector.Get(), bytes); }

Bytes DecryptRJ256(std::string_view text) {
    Bytes bytes = CryptionManager().Decrypt_ByteArray(text);
    // Base64 spends 4 characters on 3 bytes, so this lengthens the result: a text of 44 characters
    // carries 32 encrypted bytes, but 44 bytes are returned.
    bytes.Resize(text.size());
    return bytes;
}

} // namespace CryptUtils
