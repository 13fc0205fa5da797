/*
 * Translates asset keys to addresses with a table made from the key list, and finds the wording
 * files that belong together.
 */
#include "assets/AddressableKeyHelper.h"

namespace {

// Drops the key itself, so the position must equal it: the list has to be in order, starting at 0
// without gaps.
constexpr const char* c_Addresses[] = {
#define ASSET_KEY(key, name, address) address,
#include "assets/AssetKeys.inc"
#undef ASSET_KEY
};

} // namespace

const List<Text>& AddressableKeyHelper::AddressList() {
    static const List<Text> s_Addresses = [] {
        List<Text> addresses;
        addresses.Reserve(std::size(c_Addresses));
        for (const char* address : c_Addresses) addresses.Add(address);
        return addresses;
    }();
    return s_Addresses;
}

Text AddressableKeyHelper::GetAddress(int32_t index) {
    // An unknown key gives an empty text, so GetSameGroup returns just that key.
    return index >= 0 && index < AddressList().Count() ? AddressList()[index] : Text("");
}

List<int32_t> AddressableKeyHelper::GetSameGroup(int32_t index) {
    const Text head = GetAddress(index);
    List<int32_t> keys = {index};
    if (!head.StartsWith("Wording") || !head.EndsWith("_COMMON")) return keys;
    // "WordingDE_COMMON" has 16 characters; without the last 6, "WordingDE_" remains. The view
    // points into head, which must outlive it.
    const std::string_view group = head.View().substr(0, head.Size() - std::string_view("COMMON").size());
    keys.Clear();
    for (int32_t key = 0; key < AddressList().Count(); ++key) {
        const std::string_view address = AddressList()[key];
        // "WordingDE_" is also the start of the built-in "WordingDE_BLTIN_ITEM".
        if (address.starts_with(group) && address.find('_', group.size()) == address.npos) keys.Add(key);
    }
    return keys;
}
