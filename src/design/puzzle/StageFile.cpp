/*
 * Converts definitions between their stored form and plain MessagePack bytes. Packing compresses
 * before it encrypts, since encrypted bytes hardly shrink; opening goes the other way round.
 */
#include "design/puzzle/StageFile.h"

#include "core/files/CryptUtils.h"
#include "core/files/ZUNAssetEncryptDataReader.h"
#include "engine/describe/Lz4.h"
#include "engine/describe/MessagePack.h"

Bytes OpenStageFile(const Bytes& content) { return Lz4::Unpack(ZUNAssetEncryptDataReader::Decrypt(content)); }

Bytes MakeStageFile(const Bytes& packed) { return CryptUtils::EncryptRJ128(Lz4::Pack(packed)); }

void ReadStageFile(const TypeInfo& type, void* record, const Bytes& content) {
    MessagePack::Read(type, record, OpenStageFile(content), PackRules::Lenient);
}
