/*
 * Loads a text asset by name and serves its content from memory through the inherited read
 * methods.
 */
#include "core/files/ZUNResourceBinaryReader.h"

#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/files/MemoryStream.h"

ZUNResourceBinaryReader::ZUNResourceBinaryReader(const Text& name) {
    const Shared<TextAsset> asset = Resources::Load<TextAsset>(name);
    // Fails in the constructor, so a reader that exists has its asset's content.
    if (!asset) ThrowError(ErrorKind::Io, "Could not found resource: " + name.Str());
    Open(std::make_unique<MemoryStream>(asset->Content()), name);
}
