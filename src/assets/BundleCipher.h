#pragma once

#include "assets/AddressManifest.h"

namespace engine {
class Stream;
}

// The plain content of a bundle's file, read or written through the cipher that its catalog names.
Shared<Stream> OpenBundleCipher(Shared<Stream> file, const Types::AddressManifest& manifest);
