/*
 * Edits and searches one group of entries, each of which ties an asset's id to an address and
 * labels. CreateAssetEntry looks up the address, replaces or keeps what it finds, and hands the
 * result to AddAssetEntry, which sets the group's name and the labels. Entries are shared, so a
 * change to a returned entry also changes the group.
 */
#include "assets/AddressablePseudoGroup.h"

#include "engine/assets/DataAsset.h"
#include "engine/text/Split.h"

using Define::Common::Order;

DESCRIBE(AddressablePseudoGroup::AddressableAssetEntry, FIELD(m_Guid), FIELD(m_Address), FIELD(m_Labels),
         FIELD(m_ParentGroup), FIELD(m_CanBundle));
DESCRIBE(AddressablePseudoGroup, FIELD(m_Entries), FIELD(m_BundleMode), FIELD(m_LoadType), FIELD(m_CipherType),
         FIELD(m_CanBundle), FIELD(m_ExportAddressableKey));
DATA_ASSET(AddressablePseudoGroup);

bool AddressablePseudoGroup::AddressableAssetEntry::IsMissingReference() const { return IsBlank(m_Guid); }
List<Text> AddressablePseudoGroup::AddressableAssetEntry::Labels() const { return Split(m_Labels, ";"); }
void AddressablePseudoGroup::AddressableAssetEntry::SetLabels(const List<Text>& labels) {
    m_Labels = Join(labels, ";");
}

void AddressablePseudoGroup::AddAssetEntry(const Entry& entry) {
    entry->m_ParentGroup = Name();
    if (!m_Entries.Contains(entry)) m_Entries.Add(entry);
    // Replaces whatever labels the entry had, also when it was already in the list.
    if (!Name().Contains("BuiltIn")) entry->SetLabels({"dl_other"});
}

AddressablePseudoGroup::Entry AddressablePseudoGroup::CreateAssetEntry(const Text& address, const Text& guid,
                                                                       bool can_overwrite) {
    Entry entry = GetAssetEntry(address);
    // The old entry is not changed but dropped, so code that still holds it has one that is no
    // longer in the group.
    if (entry && can_overwrite) RemoveAssetEntry(entry);
    if (!entry || can_overwrite) {
        entry = New<AddressableAssetEntry>();
        entry->m_Address = address;
        entry->m_Guid = guid;
    }
    // Runs for a kept entry, too, and then sets its group and labels again.
    AddAssetEntry(entry);
    return entry;
}

AddressablePseudoGroup::Entry AddressablePseudoGroup::GetAssetEntry(const Text& address) const {
    if (IsBlank(address)) return nullptr;
    const Entry* found = m_Entries.Find([&](const Entry& entry) { return entry->m_Address == address; });
    return found ? *found : nullptr;
}

void AddressablePseudoGroup::DetachMissingEntries() {
    m_Entries.RemoveIf([](const Entry& entry) { return entry->IsMissingReference(); });
}

bool AddressablePseudoGroup::ContainsMissingReference() const {
    return m_Entries.Find([](const Entry& entry) { return entry->IsMissingReference(); }) != nullptr;
}

void AddressablePseudoGroup::OrderBy(Order order) {
    m_Entries.Sort([order](const Entry& a, const Entry& b) {
        // Descending order swaps the arguments instead of negating the result, so that neither of
        // two equal addresses comes before the other, as sorting requires.
        return order == Order::Ascending ? IsBefore(a->m_Address, b->m_Address) : IsBefore(b->m_Address, a->m_Address);
    });
}

List<AddressablePseudoGroup::Entry> AddressablePseudoGroup::GetAssetEntryByLabel(const Text& label) const {
    List<Entry> entries = List<Entry>::Empty();
    if (IsBlank(label)) return entries;
    for (const Entry& entry : m_Entries)
        if (entry->Labels().Contains(label)) entries.Add(entry);
    return entries;
}

List<Text> AddressablePseudoGroup::GetAssetEntryAddresses() const {
    List<Text> addresses = List<Text>::Empty();
    for (const Entry& entry : m_Entries) addresses.Add(entry->m_Address);
    return addresses;
}

List<Text> AddressablePseudoGroup::GetAllGlobalUniqueIdentifier() const {
    List<Text> guids = List<Text>::Empty();
    for (const Entry& entry : m_Entries) guids.Add(entry->m_Guid);
    return guids;
}

// Compares keys made from both texts. "Item_2" becomes "item!2" and comes before "Item-10", which
// becomes "item10", because "!" is less than "1". Texts that differ only in case or hyphens have
// equal keys, so neither is before the other.
bool AddressablePseudoGroup::IsBefore(const Text& a, const Text& b) {
    const auto keyOf = [](const Text& text) {
        std::string key;
        for (char c : text.Str()) {
            if (c == '-') continue;
            if (c == '_') c = '!'; // sorts between the blank and the digits
            key += c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
        }
        return key;
    };
    return keyOf(a) < keyOf(b);
}
