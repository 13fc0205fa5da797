#include "assets/AddressCatalog.h"

#include "engine/describe/MessagePack.h"
#include "engine/text/Split.h"

namespace Types {

DESCRIBE(AddressCatalog, POSITIONAL, FIELD(Manifest), FIELD(AddressMap), FIELD(LabelMap), FIELD(Flags),
         FIELD(IsBuiltInOnly, NotStored));

namespace {

// True for characters that would break the lines of the list of downloaded bundles, or that have a special meaning in
// paths.
bool HasUnsafeCharacter(std::string_view text) {
    return std::ranges::any_of(text, [](unsigned char c) { return c < ' ' || c == 0x7F || c == '\\' || c == ';'; });
}

// Names are used as paths below the bundles' folder.
bool IsSafeName(const Text& name) {
    for (const Text& part : Split(name, "/"))
        if (part.IsEmpty() || part == "." || part == "..") return false;
    return !HasUnsafeCharacter(name);
}

} // namespace

Shared<AddressCatalog> AddressCatalog::Read(ByteView bytes) {
    const auto catalog = MessagePack::Read<Shared<AddressCatalog>>(bytes, PackRules::Lenient);
    if (!catalog) ThrowError(ErrorKind::Format, "there is no catalog");
    return catalog;
}

void AddressCatalog::BeforeWrite() { Flags = {IsBuiltInOnly ? 1u : 0u}; }

void AddressCatalog::AfterRead() {
    if (Flags.IsAbsent()) ThrowError(ErrorKind::Format, "the catalog has no flags");
    if (!Flags.IsEmpty()) IsBuiltInOnly = Flags[0] & 1;
    for (const auto& bundle : Manifest) {
        const bool safeHash =
            !bundle.Value || !(bundle.Value->Hash.Contains("/") || HasUnsafeCharacter(bundle.Value->Hash));
        if (!safeHash || !IsSafeName(bundle.Key))
            ThrowError(ErrorKind::Format,
                       "the catalog's bundle \"" + bundle.Key.Str() + "\" has an unsafe name or hash");
    }
}

} // namespace Types
