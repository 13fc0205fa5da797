#pragma once

#include "assets/CipherMode.h"
#include "core/define/Common.h"
#include "engine/assets/Asset.h"

// The authors' plan of what goes into the catalogs: groups of assets that are packed alike. Only tools use it.
class AddressablePseudoGroup : public Asset {
public:
    ENUM(BundleMode, int32_t, PackTogether, PackSeparately, Resources);
    ENUM(AccessMode, int32_t, Remote, Local, Resources, Font);

    struct AddressableAssetEntry {
        Text m_Guid; // of the asset; blank when it is missing
        Text m_Address;
        Text m_Labels = ""; // with ";" between them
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

    // Entries of groups that are not "BuiltIn" get the label of the first download.
    void AddAssetEntry(const Entry& entry);
    // The present one of this address, unless it is to be replaced.
    Entry CreateAssetEntry(const Text& address, const Text& guid, bool can_overwrite);
    // None when there is no such entry.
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

    // The order of the authors' lists: without regard to case and hyphens, and "_" before digits before letters.
    static bool IsBefore(const Text& a, const Text& b);

    List<Entry> m_Entries;
    BundleMode m_BundleMode = BundleMode::PackTogether;
    AccessMode m_LoadType = AccessMode::Remote;
    CipherMode m_CipherType = CipherMode::Strong;
    bool m_CanBundle = true;
    bool m_ExportAddressableKey = true; // its addresses get keys
    DESCRIBED(AddressablePseudoGroup);
};
