#pragma once

#include "assets/CipherMode.h"
#include "core/define/Common.h"
#include "engine/assets/Asset.h"

// The authors' plan for the catalogs: groups of assets that are packed in the same way. Only used by tools.
class AddressablePseudoGroup : public Asset {
public:
    ENUM(BundleMode, int32_t, PackTogether, PackSeparately, Resources);
    ENUM(AccessMode, int32_t, Remote, Local, Resources, Font);

    struct AddressableAssetEntry {
        Text m_Guid; // the id of the asset; blank if it is missing
        Text m_Address;
        Text m_Labels = ""; // separated by ";"
        Text m_ParentGroup = "";
        bool m_CanBundle = true;

        bool IsMissingReference() const;
        List<Text> Labels() const;
        void SetLabels(const List<Text>& labels);
        DESCRIBED(AddressableAssetEntry);
    };
    using Entry = Shared<AddressableAssetEntry>;

    BundleMode PackBundleMode() const { return m_BundleMode; }
    AccessMode PackAccessMode() const { return m_LoadType; }

    // Adds an entry. In groups other than "BuiltIn" it gets the label of the first download.
    void AddAssetEntry(const Entry& entry);
    // Returns the existing entry for this address, unless it may be overwritten.
    Entry CreateAssetEntry(const Text& address, const Text& guid, bool can_overwrite);
    // Returns null if there is no such entry.
    Entry GetAssetEntry(const Text& address) const;
    void RemoveAssetEntry(const Entry& entry) { m_Entries.Remove(entry); }
    void RemoveAssetEntry(const Text& address) { RemoveAssetEntry(GetAssetEntry(address)); }
    void ClearEntries() { m_Entries = List<Entry>::Empty(); }
    void DetachMissingEntries();
    void OrderBy(Define::Common::Order order);
    List<Entry> GetAssetEntryByLabel(const Text& label) const;
    List<Text> GetAssetEntryAddresses() const;
    List<Text> GetAllGlobalUniqueIdentifier() const;
    bool ContainsMissingReference() const;

    // The order of the authors' lists: ignores case and hyphens, and sorts "_" before digits before letters.
    static bool IsBefore(const Text& a, const Text& b);

    List<Entry> m_Entries;
    BundleMode m_BundleMode = BundleMode::PackTogether;
    AccessMode m_LoadType = AccessMode::Remote;
    CipherMode m_CipherType = CipherMode::Strong;
    bool m_CanBundle = true;
    bool m_ExportAddressableKey = true; // whether its addresses get keys
    DESCRIBED(AddressablePseudoGroup);
};
