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
    // None when there is no such group.
    Group GetGroup(const Text& groupName) const;
    List<Text> GetGroupNames() const;
    List<Text> GetMissingEntryGroupNames() const;
    // Drops those whose file is gone.
    void DetachMissingGroups();
    // The default group first, then by access from fonts to downloads, then by name.
    void OrderBy(Define::Common::Order order);
    // Out of the groups that have them into this one.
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
