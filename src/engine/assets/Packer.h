#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Dict.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

// A finished bundle with its information for the catalog.
struct PackedBundle {
    Text Name;
    Bytes Content;
    uint32_t Crc = 0;
    Text Hash;               // 32 lower-case hexadecimal digits
    List<Text> Dependencies; // bundles that contain referenced assets
    Dict<Text, Text> Addresses; // with the type of each asset
};

// Packs content files into bundles.
//     Packer packer;
//     packer.Add("cats", "Cat/Face", folder + "/face.png");
//     for (const PackedBundle& bundle : packer.Pack()) …
class Packer {
public:
    // The extension of the file determines the type of the asset.
    void Add(const Text& bundle, const Text& address, const Text& file);
    // Adds an asset without a file, for which the engine creates a placeholder.
    void AddEmpty(const Text& bundle, const Text& address, const Text& type) { AddMade(bundle, address, type, {}); }
    // Adds an asset whose file exists only in memory.
    void AddMade(const Text& bundle, const Text& address, const Text& type, ByteView content);
    bool Contains(const Text& address) const { return m_Sources.Contains(address); }

    // Adds the assets of a list with the lines bundle;address;file. In place of a file, ":Type" adds an asset without
    // one. Files are relative to the list.
    void AddList(const Text& listFile);

    // Returns the bundles in the order in which they were first mentioned. Throws if an asset refers to one that wasn't
    // added.
    List<PackedBundle> Pack() const;

private:
    struct Source {
        Text Bundle, Address, Type, File;
        Bytes Made; // used instead of a file
    };
    void Add(Source source);
    PackedBundle PackOne(const Text& bundle) const;

    Dict<Text, Source> m_Sources; // by address
};

} // namespace engine
