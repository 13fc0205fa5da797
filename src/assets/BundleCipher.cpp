/*
 * Chooses the stream for a bundle's file by the cipher mode in its manifest, so that building and
 * reading agree on the encryption.
 */
#include "assets/BundleCipher.h"

#include "assets/SeekableAesStream_Fast.h"
#include "core/define/Common.h"

Shared<Stream> OpenBundleCipher(Shared<Stream> file, const Types::AddressManifest& manifest) {
    const Text password = Define::Common::ENCRYPT_SALT();
    switch (manifest.CM) {
        case CipherMode::Strong: return New<Types::SeekableAesStream>(file, password, manifest.Salt);
        case CipherMode::Fast:
            // An empty hash gives 0, because it has no first character to read.
            return New<Types::SeekableAesStream_Fast>(file, password, manifest.Salt,
                                                      manifest.Hash.IsEmpty() ? 0 : manifest.Hash.Str()[0]);
        case CipherMode::None: return file;
    }
    ThrowError(ErrorKind::NotSupported, "the catalog names an unknown cipher");
}
