#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/ByteView.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"

namespace engine {

// The assets that another one refers to, by address.
class AssetLinks {
public:
    explicit AssetLinks(Dict<Text, Shared<Asset>> assets) : m_Assets(std::move(assets)) {}

    // None when it is missing, damaged or of another class.
    template <class T>
    Shared<T> Get(const Text& address) const {
        return m_Assets.Get(address).As<T>();
    }

private:
    Dict<Text, Shared<Asset>> m_Assets;
};

// Makes one asset from the content of its file. Register each class of readers beside it, with the name that content
// uses and the endings of the files:
//     static const AssetFormat<TextureReader> s_Textures("Texture", ".png .jpg");
// If the files refer to other assets, the class has a static method `List<Text> References(ByteView content)`.
class AssetReader {
public:
    virtual ~AssetReader() = default;

    // On a worker thread. Left out for an asset that content lists without a file.
    virtual void Decode(Bytes content) = 0;
    // On the main thread after that, when all that it refers to is there.
    virtual Shared<Asset> Finish(const AssetLinks& links) = 0;
    // The same asset while it is empty. Needed only where assets may refer to each other in a circle.
    virtual Shared<Asset> Begin() { return nullptr; }
};

class AssetType {
public:
    AssetType(const AssetType&) = delete;

    // None when there is no such one.
    static const AssetType* Find(std::string_view name);
    // The one with the longest fitting ending.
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
