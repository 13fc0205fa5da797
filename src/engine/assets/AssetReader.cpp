#include "engine/assets/AssetReader.h"

namespace engine {

namespace {

// A chain through the types themselves, which are statics of many files.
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
    const size_t dot = path.rfind('.');
    if (dot == std::string_view::npos || path.find('/', dot) != std::string_view::npos) return nullptr;
    const std::string ending = " " + std::string(path.substr(dot)) + " ";
    const AssetType* type = s_First;
    while (type && (" " + std::string(type->Endings) + " ").find(ending) == std::string::npos) type = type->m_Next;
    return type;
}

} // namespace engine
