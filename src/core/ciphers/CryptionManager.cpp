/*
 * Encrypts texts with AES and stores them as Base64, and reverses this. Each call builds its
 * cipher from the object's Key and IV, so both sides need the same pair.
 */
#include "core/ciphers/CryptionManager.h"

#include "engine/crypto/Aes.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/Setting.h"

namespace {

const Setting s_Key("Keys.Text", 32);
const Setting s_Vector("Keys.TextVector", 16);

} // namespace

CryptionManager::CryptionManager() : CryptionManager(s_Key.Get(), s_Vector.Get()) {}

Text CryptionManager::Encrypt(const Text& plain) const { return Base64Of(Aes(Key).Encrypt(IV, plain)); }

Text CryptionManager::Decrypt(const Text& encrypted) const {
    // Decoded outside the try block, so malformed Base64 throws, while a failed decryption gives
    // an empty text.
    const Bytes stored = BytesOfBase64(encrypted);
    try {
        return ByteView(Aes(Key).Decrypt(IV, stored)).View();
    } catch (const Error&) {
        return "";
    }
}

Bytes CryptionManager::Decrypt_ByteArray(const Text& encrypted) const {
    return Aes(Key).Decrypt(IV, BytesOfBase64(encrypted));
}
