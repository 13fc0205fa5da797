/*
 * Computes MD5 and SHA-256 hashes of files, bytes and texts as hexadecimal. GetStringCRC builds a
 * record and hands it to GetByteCRC, while the file functions check for existence before they open
 * a stream.
 */
#include "core/ciphers/CryptograpUtil.h"

#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/FileStream.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"

namespace CryptograpUtil {

Text getFileHash(const Text& filePath) {
    if (!Files::Exists(filePath)) return "";
    FileStream file(filePath);
    return HexOf(Digest::Md5(file));
}

Text GetFileCRC(const Text& filePath) {
    if (!Files::Exists(filePath)) return "";
    try {
        FileStream file(filePath);
        return UpperHexOf(Digest::Sha256(file));
    } catch (const Error& error) {
        Log::Warning(error.what());
        // Null lets callers tell a failed read from a missing file, which gives an empty text.
        return nullptr;
    }
}

Text GetByteCRC(const Bytes& bytes) { return bytes.IsAbsent() ? Text() : UpperHexOf(Digest::Sha256(bytes)); }

// The length has 16 bits and wraps around for longer texts. Code that compares these hashes does the same.
Text GetStringCRC(const Text& target) {
    const size_t size = target.Size();
    // The high byte comes first: a size of 300 gives 1, 44.
    Bytes bytes = {static_cast<uint8_t>(size >> 8), static_cast<uint8_t>(size)};
    bytes.AddAll(ByteView(target).Copy());
    return GetByteCRC(bytes);
}

} // namespace CryptograpUtil
