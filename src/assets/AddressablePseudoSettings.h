#pragma once

#include "assets/AddressablePseudoGroup.h"

// All groups of the authors' plan, and the labels that they may use.
class AddressablePseudoSettings : public Asset {
public:
    ENUM(PlayMode, int32_t, Fast, Virtual, Packed);
    using Group = Shared<AddressablePseudoGroup>;
    using Entry = AddressablePseudoGroup::Entry;

    static constexpr std::string_view DEFAULT_GROUP_NAME = "Default Local Group";

    PlayMode Mode() const { return m_PlayMode; }
    const List<Text>& GetRegisteredLabels() const { return m_Labels; }
    bool ContainsGroup(const Text& groupName) const { return static_cast<bool>(GetGroup(groupName)); }
    // Returns null if there is no such group.
    Group GetGroup(const Text& groupName) const;
    List<Text> GetGroupNames() const;
    List<Text> GetMissingEntryGroupNames() const;
    // Removes groups whose file doesn't exist any more.
    void DetachMissingGroups();
    // Sorts the groups: the default group first, then by type from fonts to downloads, then by name.
    void OrderBy(Define::Common::Order order);
    // Moves the entries from their groups into this one.
    void MoveEntry(const Text& groupName, const List<Entry>& entries);
    void MoveEntry(const Text& groupName, const List<Text>& addresses);
    bool HasAddress(const Text& address) const { return static_cast<bool>(FindEntry(address)); }
    List<Text> GetAllGlobalUniqueIdentifier() const;
    List<Entry> GetEntryByLabel(const Text& label) const;

    List<Group> m_Groups = List<Group>::Empty();
    List<Text> m_Labels = List<Text>::Empty();
    int32_t m_UpdateVersion = 1;
    PlayMode m_PlayMode = PlayMode::Fast;

private:
    Entry FindEntry(const Text& address) const;
    DESCRIBED(AddressablePseudoSettings);
};
