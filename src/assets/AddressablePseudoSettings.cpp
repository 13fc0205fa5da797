/*
 * Looks up, lists, sorts and moves the groups in m_Groups and the entries inside them. An element
 * of that list can be null, so the loops test each one before they use it, while OrderBy removes
 * the null ones first. A move by address finds its entries with FindEntry and then goes through
 * the move by entry, which finds both groups by name.
 */
#include "assets/AddressablePseudoSettings.h"

#include "engine/assets/DataAsset.h"

using Define::Common::Order;

DESCRIBE(AddressablePseudoSettings, FIELD(m_Groups), FIELD(m_Labels), FIELD(m_UpdateVersion), FIELD(m_PlayMode));
DATA_ASSET(AddressablePseudoSettings);

AddressablePseudoSettings::Group AddressablePseudoSettings::GetGroup(const Text& groupName) const {
    // The test for null comes first because the name is read through the pointer.
    const Group* found = m_Groups.Find([&](const Group& group) { return group && group->Name() == groupName; });
    return found ? *found : nullptr;
}

List<Text> AddressablePseudoSettings::GetGroupNames() const {
    List<Text> names = List<Text>::Empty();
    for (const Group& group : m_Groups)
        if (group) names.Add(group->Name());
    return names;
}

List<Text> AddressablePseudoSettings::GetMissingEntryGroupNames() const {
    List<Text> names = List<Text>::Empty();
    for (const Group& group : m_Groups)
        if (group && group->ContainsMissingReference()) names.Add(group->Name());
    return names;
}

void AddressablePseudoSettings::DetachMissingGroups() {
    m_Groups.RemoveIf([](const Group& group) { return !group; });
}

void AddressablePseudoSettings::OrderBy(Order order) {
    // The comparison below reads both groups without a test, so null ones must be gone before the
    // sort.
    DetachMissingGroups();
    m_Groups.Sort([](const Group& a, const Group& b) {
        const bool isFirst = a->Name() == DEFAULT_GROUP_NAME, isOtherFirst = b->Name() == DEFAULT_GROUP_NAME;
        // If both groups have the default name, neither comes before the other, as a sort
        // requires.
        if (isFirst || isOtherFirst) return isFirst && !isOtherFirst;
        if (a->m_LoadType != b->m_LoadType) return a->m_LoadType > b->m_LoadType;
        return AddressablePseudoGroup::IsBefore(a->Name(), b->Name());
    });
    // This reverses the whole list, so with Descending the default group comes last.
    if (order == Order::Descending) std::reverse(m_Groups.Data(), m_Groups.Data() + m_Groups.Count());
}

void AddressablePseudoSettings::MoveEntry(const Text& groupName, const List<Entry>& entries) {
    const Group target = GetGroup(groupName);
    // An unknown target ends the move before any entry has left its group.
    if (!target) return;
    // A snapshot is walked because the caller's list may be the one that the removal below
    // changes. Entries must not be null; one whose parent group isn't found stays where it is.
    for (const Entry& entry : entries.Snapshot()) {
        const Group from = GetGroup(entry->m_ParentGroup);
        if (!from) continue;
        from->RemoveAssetEntry(entry);
        target->AddAssetEntry(entry);
    }
}

void AddressablePseudoSettings::MoveEntry(const Text& groupName, const List<Text>& addresses) {
    List<Entry> entries;
    // Unknown addresses are skipped, and an address given twice yields one entry, so that it is
    // moved once.
    for (const Text& address : addresses)
        if (const Entry entry = FindEntry(address); entry && !entries.Contains(entry)) entries.Add(entry);
    MoveEntry(groupName, entries);
}

AddressablePseudoSettings::Entry AddressablePseudoSettings::FindEntry(const Text& address) const {
    // The first group that has the address wins, so the order of m_Groups matters if several have
    // it.
    for (const Group& group : m_Groups)
        if (const Entry entry = group ? group->GetAssetEntry(address) : nullptr) return entry;
    return nullptr;
}

List<AddressablePseudoSettings::Entry> AddressablePseudoSettings::GetEntryByLabel(const Text& label) const {
    List<Entry> entries = List<Entry>::Empty();
    for (const Group& group : m_Groups)
        if (group) entries.AddAll(group->GetAssetEntryByLabel(label));
    return entries;
}

List<Text> AddressablePseudoSettings::GetAllGlobalUniqueIdentifier() const {
    List<Text> guids = List<Text>::Empty();
    for (const Group& group : m_Groups)
        if (group) guids.AddAll(group->GetAllGlobalUniqueIdentifier());
    return guids;
}
