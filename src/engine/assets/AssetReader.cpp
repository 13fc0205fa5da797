/*
 * Registers asset types in a linked list, to which each constructor prepends its object, and
 * searches it by type name or file ending. The head is initialised at compile time, so it is
 * already null when the first constructor runs.
 */
#include "engine/assets/AssetReader.h"

#include <sstream>

namespace engine {

namespace {

// A linked list, because the types are statics of many sources, whose order of initialisation is undefined.
constinit const AssetType* s_First = nullptr;

} // namespace

AssetType::AssetType(const char* name, const char* endings, std::unique_ptr<AssetReader> (*makeReader)(),
                     List<Text> (*references)(ByteView))
    : Name(name),
      Endings(endings),
      MakeReader(makeReader),
      References(references),
      m_Next(std::exchange(s_First, this)) {}

const AssetType* AssetType::Find(std::string_view name) {
    const AssetType* type = s_First;
    while (type && name != type->Name) type = type->m_Next;
    return type;
}

const AssetType* AssetType::ForFile(std::string_view path) {
    const AssetType* found = nullptr;
    size_t longest = 0;
    for (const AssetType* type = s_First; type; type = type->m_Next) {
        std::istringstream endings(type->Endings);
        for (std::string ending; endings >> ending;) {
            // Only a longer ending replaces a match: with ".json" and ".CatTable.json" registered,
            // "a.CatTable.json" gets the latter in either order.
            if (ending.size() <= longest || !path.ends_with(ending)) continue;
            found = type;
            longest = ending.size();
        }
    }
    return found;
}

} // namespace engine
