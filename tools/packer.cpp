// Packs content into bundles: packer <list> <folder>
// The folder gets <bundle>.bundle for each, and bundles.csv with name;size;CRC-32;hash;the bundles it needs.
#include "engine/assets/Packer.h"
#include "engine/files/Files.h"
#include "engine/values/Error.h"

#include <cstdio>

using namespace engine;

// Returns 2 for a wrong number of arguments and 1 after an error, whose message goes to stderr.
// The table is written after all bundles, so a run that fails at a bundle doesn't write a new
// table.
int main(int argc, char** argv) {
    if (argc != 3) {
        std::fputs("Usage: packer <list> <folder>\n", stderr);
        return 2;
    }
    try {
        const Text folder = argv[2];
        Files::MakeFolder(folder);
        Packer packer;
        packer.AddList(argv[1]);
        Text table = "";
        for (const PackedBundle& bundle : packer.Pack()) {
            Files::Write(folder + "/" + bundle.Name + ".bundle", bundle.Content);
            Text needed = "";
            // Joins the names with commas, since semicolons separate the columns: the bundles a
            // and b give "a,b". A bundle that needs no other ends with an empty column.
            for (const Text& other : bundle.Dependencies) needed += (needed.IsEmpty() ? "" : ",") + other;
            table += bundle.Name + ";" + std::to_string(bundle.Content.Count()) + ";" + std::to_string(bundle.Crc) +
                     ";" + bundle.Hash + ";" + needed + "\n";
        }
        Files::Write(folder + "/bundles.csv", table);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
