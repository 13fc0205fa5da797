/*
 * Keeps a text file on the device with one line per bundle, in the form name;hash;cipher, and
 * answers questions about it. Read turns the file into a dictionary from the whole line to the
 * name, so versions of a bundle are separate entries. Remove and RemoveBundles change just this
 * copy until Write replaces the file, whereas Append adds to the file directly. A copy read before
 * an Append lacks that line, and writing it would lose the entry.
 */
#include "assets/DownloadedBundles.h"

#include "assets/AddressManifest.h"
#include "assets/AddressablePseudo.h"
#include "engine/files/Files.h"
#include "engine/files/Log.h"
#include "engine/text/Parse.h"
#include "engine/text/Split.h"

namespace {

Text Path() { return AddressablePseudo::OnDevice("aa/downloaded.scsv"); }

// If the list can't be read, bundles are checked one by one before they are downloaded, and added again.
List<Text> ReadList() {
    if (Files::IsMissing(Path())) return List<Text>::Empty();
    try {
        return Files::ReadLines(Path());
    } catch (const Error& error) {
        Log::Warning(std::string("The list of downloads begins anew: ") + error.what());
        Files::DeleteTree(Path()); // an unreadable list would prevent new entries
        return List<Text>::Empty();
    }
}

Text LineOf(const Text& bundleName, const Text& hash, int32_t cipher) {
    return bundleName + ";" + hash + ";" + std::to_string(cipher);
}

Text LineOf(const Text& bundleName, const Types::AddressManifest& manifest) {
    return LineOf(bundleName, manifest.Hash, static_cast<int32_t>(manifest.CM));
}

} // namespace

DownloadedBundles DownloadedBundles::Read() {
    DownloadedBundles list;
    for (const Text& line : ReadList()) {
        const List<Text> fields = Split(line, ";");
        // Lines without exactly three filled fields are skipped. The line is built anew so that
        // Contains finds it by the same text, and Put accepts a line that was appended twice.
        if (fields.Count() == 3 && !fields.Find([](const Text& field) { return IsBlank(field); }))
            list.m_Lines.Put(LineOf(fields[0], fields[1], ParseOr<int32_t>(fields[2], 0)), fields[0]);
    }
    return list;
}

void DownloadedBundles::Write() const {
    Text content = "";
    for (const auto& line : m_Lines) content += line.Key + "\n";
    Files::WriteMarked(Path(), content);
}

void DownloadedBundles::Append(const Text& bundleName, const Types::AddressManifest& manifest) {
    Files::MakeFolder(Files::FolderOf(Path()));
    Files::Append(Path(), LineOf(bundleName, manifest) + "\n");
}

bool DownloadedBundles::Contains(const Text& bundleName, const Types::AddressManifest& manifest) const {
    return m_Lines.Contains(LineOf(bundleName, manifest));
}

bool DownloadedBundles::ContainsAnyVersion(const Text& bundleName) const {
    for (const auto& line : m_Lines)
        if (line.Value == bundleName) return true;
    return false;
}

bool DownloadedBundles::Remove(const Text& bundleName, const Text& hash, int32_t cipher) {
    return m_Lines.Remove(LineOf(bundleName, hash, cipher));
}

bool DownloadedBundles::RemoveBundles(const std::function<bool(const Text&)>& test) {
    Dict<Text, Text> kept;
    for (const auto& line : m_Lines)
        if (!test(line.Value)) kept.Add(line.Key, line.Value);
    std::swap(m_Lines, kept);
    // After the swap, kept holds the old entries: 3 left of 5 gives 3 < 5, so true.
    return m_Lines.Count() < kept.Count();
}
