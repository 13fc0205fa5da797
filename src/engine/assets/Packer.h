#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Dict.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {

// A finished bundle with what a catalog tells of it.
struct PackedBundle {
    Text Name;
    Bytes Content;
    uint32_t Crc = 0;
    Text Hash;               // 32 lower-case hexadecimal digits
    List<Text> Dependencies; // bundles with assets that those of this one refer to
    Dict<Text, Text> Addresses; // with the class of each asset
};

// Puts content files into bundles.
//     Packer packer;
//     packer.Add("cats", "Cat/Face", folder + "/face.png");
//     for (const PackedBundle& bundle : packer.Pack()) …
class Packer {
public:
    // The ending of the file tells the class of the asset.
    void Add(const Text& bundle, const Text& address, const Text& file);
    // An asset without a file, which the engine makes up.
    void AddEmpty(const Text& bundle, const Text& address, const Text& type) { AddMade(bundle, address, type, {}); }
    // An asset whose file exists only in memory.
    void AddMade(const Text& bundle, const Text& address, const Text& type, ByteView content);
    bool Contains(const Text& address) const { return m_Sources.Contains(address); }

    // A line for each asset: bundle;address;file, or the class with a colon in front of it in place of the file.
    // Files lie beside the list or below it.
    void AddList(const Text& listFile);

    // In the order in which the bundles were first named. Throws when an asset refers to one that was not added.
    List<PackedBundle> Pack() const;

private:
    struct Source {
        Text Bundle, Address, Type, File;
        Bytes Made; // in place of the file
    };
    void Add(Source source);
    PackedBundle PackOne(const Text& bundle) const;

    Dict<Text, Source> m_Sources; // by address
};

} // namespace engine
