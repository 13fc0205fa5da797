#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/ByteView.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"

namespace engine {

// The assets that another asset refers to, by address.
class AssetLinks {
public:
    explicit AssetLinks(Dict<Text, Shared<Asset>> assets) : m_Assets(std::move(assets)) {}

    // Returns null if the asset is missing, damaged or of another class.
    template <class T>
    Shared<T> Get(const Text& address) const {
        return m_Assets.Get(address).As<T>();
    }

private:
    Dict<Text, Shared<Asset>> m_Assets;
};

// Creates an asset from a file. Register each class of readers in its source, with the type name that content uses and
// the file extensions:
//     static const AssetFormat<TextureReader> s_Textures("Texture", ".png .jpg");
// If the files refer to other assets, the class has a static method `List<Text> References(ByteView content)`.
class AssetReader {
public:
    virtual ~AssetReader() = default;

    // Called on a worker thread. Not called for an asset without a file.
    virtual void Decode(Bytes content) = 0;
    // Called on the main thread after Decode, when all referenced assets are available.
    virtual Shared<Asset> Finish(const AssetLinks& links) = 0;
    // Returns the asset while it is still empty. Only needed if assets may refer to each other in a circle.
    virtual Shared<Asset> Begin() { return nullptr; }
};

class AssetType {
public:
    AssetType(const AssetType&) = delete;

    // Returns null for an unknown name.
    static const AssetType* Find(std::string_view name);
    // Returns the type with the longest matching extension, or null.
    static const AssetType* ForFile(std::string_view path);

    const char* const Name;
    const char* const Endings;
    std::unique_ptr<AssetReader> (*const MakeReader)();
    List<Text> (*const References)(ByteView content);

protected:
    AssetType(const char* name, const char* endings, std::unique_ptr<AssetReader> (*makeReader)(),
              List<Text> (*references)(ByteView));

private:
    const AssetType* const m_Next;
};

template <class Reader>
struct AssetFormat : AssetType {
    explicit AssetFormat(const char* name, const char* endings = "") : AssetType(name, endings, &Make, &Refer) {}

private:
    static std::unique_ptr<AssetReader> Make() { return std::make_unique<Reader>(); }
    static List<Text> Refer(ByteView content) {
        if constexpr (requires { Reader::References(content); }) return Reader::References(content);
        else return {};
    }
};

} // namespace engine
