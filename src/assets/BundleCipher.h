#pragma once

#include "assets/AddressManifest.h"

namespace engine {
class Stream;
}

// Returns a stream that decrypts or encrypts a bundle's file with the cipher given in its catalog.
Shared<Stream> OpenBundleCipher(Shared<Stream> file, const Types::AddressManifest& manifest);
