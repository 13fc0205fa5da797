/*
 * Collects the sources of assets and packs them into bundles in memory. The Add methods only
 * record a source, under an address that must be unique across all bundles. Files are read and
 * references checked in Pack, so the files have to exist until then, and an asset may refer to one
 * that is added later.
 */
#include "engine/assets/Packer.h"

#include "engine/assets/AssetReader.h"
#include "engine/assets/BundleFile.h"
#include "engine/crypto/Digest.h"
#include "engine/crypto/TextForms.h"
#include "engine/files/Files.h"

namespace engine {

void Packer::Add(const Text& bundle, const Text& address, const Text& file) {
    const AssetType* type = AssetType::ForFile(file);
    if (!type) ThrowError(ErrorKind::NotSupported, "no class of assets reads files like " + file.Str());
    Add({bundle, address, type->Name, file, {}});
}

void Packer::AddMade(const Text& bundle, const Text& address, const Text& type, ByteView content) {
    if (!AssetType::Find(type)) ThrowError(ErrorKind::NotSupported, "there is no class of assets " + type.Str());
    // The null file marks content that is already in memory; PackOne then takes the copy made
    // here.
    Add({bundle, address, type, nullptr, content.Copy()});
}

void Packer::AddList(const Text& listFile) {
    int number = 0;
    for (const Text& line : Files::ReadLines(listFile)) {
        ++number;
        if (line.IsEmpty() || line.StartsWith("#")) continue;
        // Only the first two semicolons separate, so in "cats;Tom;art/a;b.png" the file is
        // "art/a;b.png". Without any semicolon, first + 1 wraps to 0 and the second search fails
        // as well.
        const size_t first = line.View().find(';'), second = line.View().find(';', first + 1);
        if (first == std::string_view::npos || second == std::string_view::npos)
            ThrowError(ErrorKind::Format, listFile.Str() + ":" + std::to_string(number) + ": not bundle;address;file");
        const Text bundle = line.View().substr(0, first), address = line.View().substr(first + 1, second - first - 1),
                   file = line.View().substr(second + 1);
        // In "cats;Bend;:Curve" the last field names a class instead of a file. Other paths are
        // relative to the folder of the list.
        if (file.StartsWith(":")) AddEmpty(bundle, address, file.View().substr(1));
        else Add(bundle, address, Files::Join(Files::FolderOf(listFile), file));
    }
}

void Packer::Add(Source source) {
    if (const Source* other = m_Sources.Find(source.Address))
        ThrowError(ErrorKind::DuplicateKey, "the address " + source.Address.Str() + " stands in the bundles " +
                                                other->Bundle.Str() + " and " + source.Bundle.Str());
    m_Sources.Add(source.Address, source);
}

List<PackedBundle> Packer::Pack() const {
    Set<Text> names;
    for (const auto& source : m_Sources) names.Add(source.Value.Bundle);
    List<PackedBundle> bundles = List<PackedBundle>::Empty();
    for (const Text& name : names) bundles.Add(PackOne(name));
    return bundles;
}

PackedBundle Packer::PackOne(const Text& bundle) const {
    PackedBundle packed;
    packed.Name = bundle;
    packed.Dependencies = List<Text>::Empty();
    List<BundleEntry> index = List<BundleEntry>::Empty();
    List<Bytes> contents;
    // Counts from the end of the index, as BundleEntry requires: contents of 100, 0 and 50 bytes
    // get the places 0, 100 and 100. Index and contents must therefore be added in the same order.
    int64_t place = 0;
    for (const auto& each : m_Sources) {
        const Source& source = each.Value;
        if (source.Bundle != bundle) continue;
        const Bytes content = source.File.IsAbsent() ? source.Made : Files::Read(source.File);
        const List<Text> references = AssetType::Find(source.Type)->References(content);
        for (const Text& reference : references) {
            const Source* other = m_Sources.Find(reference);
            if (!other)
                ThrowError(ErrorKind::Key,
                           source.Address.Str() + " refers to " + reference.Str() + ", which no bundle has");
            // Lists each bundle once, and only those referred to directly: if cats refers to dogs
            // and dogs to birds, cats depends on dogs alone.
            if (other->Bundle != bundle && !packed.Dependencies.Contains(other->Bundle))
                packed.Dependencies.Add(other->Bundle);
        }
        index.Add({source.Address, source.Type, place, content.Count(), references});
        packed.Addresses.Add(source.Address, source.Type);
        place += content.Count();
        contents.Add(content);
    }
    packed.Content = BundleFile::Pack(index, contents);
    // Covers the whole file including its head, just as ReadIndex computes it, so this is the
    // value to pass to Bundle::Open.
    packed.Crc = Digest::Crc32(packed.Content);
    packed.Hash = HexOf(Digest::Md5(packed.Content));
    return packed;
}

} // namespace engine
