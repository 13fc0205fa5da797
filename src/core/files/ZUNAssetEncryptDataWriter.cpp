/*
 * Collects a record in memory through the inherited write methods, and encrypts and stores it on
 * closing. The destructor closes too, but logs a failure instead of throwing it.
 */
#include "core/files/ZUNAssetEncryptDataWriter.h"

#include "core/files/CryptUtils.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/files/MemoryStream.h"

// Remembers how many exceptions are in flight now, so that a writer created during unwinding isn't
// mistaken for a failed one later.
ZUNAssetEncryptDataWriter::ZUNAssetEncryptDataWriter(const Text& filepath) : m_Errors(std::uncaught_exceptions()) {
    auto stream = std::make_unique<MemoryStream>();
    // Must be taken before the move. The stream stays at its address on the heap, so the pointer
    // is valid until the base class closes it.
    m_Content = &stream->Content();
    Open(std::move(stream), filepath);
}

ZUNAssetEncryptDataWriter::~ZUNAssetEncryptDataWriter() {
    if (std::uncaught_exceptions() > m_Errors) return;
    try {
        // Qualified, since a destructor doesn't dispatch to overrides in derived classes.
        ZUNAssetEncryptDataWriter::Close();
    } catch (const std::exception& error) {
        Log::Error(error.what());
    }
}

void ZUNAssetEncryptDataWriter::Close() {
    if (!IsOpen()) return;
    // Writing comes first: if it throws, the stream is still open and m_Content still valid for
    // another attempt.
    Files::Write(Path(), CryptUtils::EncryptRJ128(*m_Content));
    ZUNBinaryWriter::Close();
}
