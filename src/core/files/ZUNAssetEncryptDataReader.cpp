/*
 * Reads and decrypts a file in one go, then serves the plain bytes from memory through the
 * inherited read methods.
 */
#include "core/files/ZUNAssetEncryptDataReader.h"

#include "core/device/ZUNBridge.h"
#include "core/files/CryptUtils.h"
#include "engine/files/Files.h"
#include "engine/files/MemoryStream.h"

// The try block encloses the base initializer, so it also catches errors from reading and
// decrypting.
ZUNAssetEncryptDataReader::ZUNAssetEncryptDataReader(const Text& filepath, MODE mode) try
    : ZUNBinaryReader(std::make_unique<MemoryStream>(Decrypt(Files::Read(filepath), mode)), filepath) {
} catch (const Error& error) {
    // Keeps the kind, so that callers can still tell the errors apart, and nests the original
    // error as the cause.
    throw Error(error.Kind(), "can't read " + filepath.Str(), std::current_exception());
}

// RJ256 files hold Base64 text, so their bytes are passed on as characters.
Bytes ZUNAssetEncryptDataReader::Decrypt(const Bytes& bytes, MODE mode) {
    return mode == MODE::RJ128 ? CryptUtils::DecryptRJ128(bytes) : CryptUtils::DecryptRJ256(ByteView(bytes).View());
}

Text ZUNAssetEncryptDataReader::getBasePath() { return ZUNBridge::getDataPath(); }
