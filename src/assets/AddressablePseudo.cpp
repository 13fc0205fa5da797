/*
 * Builds the paths of catalogs and bundles, and counts the changes of the state, so that a scope
 * can tell whether the state is still the one it set.
 */
#include "assets/AddressablePseudo.h"

#include "core/device/ZUNBridge.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"

Text AddressablePseudo::OnDevice(std::string_view path) { return Files::Join(ZUNBridge::getDataPath(), path); }

Text AddressablePseudo::InPackage(std::string_view file) {
    return Files::Join(Folders::Package() + "/assets/aa/Google", file);
}

Text AddressablePseudo::BundlePath(CatalogType type, const Text& bundleName, const Types::AddressManifest& manifest) {
    return Files::Join(OnDevice(type == CatalogType::BuiltIn ? "aa/Google/Local" : "aa/Google/Remote"),
                       manifest.FileName(bundleName));
}

void AddressablePseudo::Reset() { SetState(State{}); }

void AddressablePseudo::SetState(State state) {
    m_State = state;
    ++m_StateChanges;
}

// The counter is read before SetState raises it, so m_Change is the number of this scope's own
// change.
AddressablePseudo::StateScope::StateScope(AddressablePseudo& layer, State state, State after)
    : m_Layer(layer), m_Change(layer.m_StateChanges + 1), m_After(after) {
    layer.SetState(state);
}

AddressablePseudo::StateScope::~StateScope() {
    // Comparing the states would not do, because other code may have set the same one again.
    if (m_Layer.m_StateChanges == m_Change) m_Layer.SetState(m_After);
}
