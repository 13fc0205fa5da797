#pragma once

#include "engine/async/Observable.h"
#include "engine/values/ByteView.h"
#include "engine/values/Dict.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

namespace engine {

class AssetLinks;

// Base of what content files hold and many users share: textures, sounds, templates, data.
// It lives as long as somebody holds it, and with it what it holds itself.
class Asset {
public:
    virtual ~Asset() = default;

    // The address, until code gives it another name.
    const Text& Name() const { return m_Name; }
    void SetName(Text name) { m_Name = std::move(name); }
    // True when its bundle was closed together with all that was loaded from it: caches should let it go.
    bool IsDestroyed() const { return m_Destroyed; }

    // Lets go of the assets that only their bundles still hold. Tells in a later frame that it is done.
    static Observable<> UnloadUnused();

protected:
    // Takes over the content of its file. Runs on a worker thread and touches nothing else.
    // An asset that content lists without a file is not asked and stays as the constructor made it.
    virtual void Decode(Bytes content) = 0;
    // Runs on the main thread after that, when all assets that it refers to are there.
    virtual void Finish(const AssetLinks& /*links*/) {}

private:
    friend class AssetLoad;
    friend class Bundle;
    friend class Resources;

    Text m_Name;
    bool m_Destroyed = false;
};

// The assets that another one refers to.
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

// What is known of a class of assets. Define one beside the class, with the endings of its files:
//     static const AssetClass<Texture> s_Class("Texture", ".png .jpg");
// A class whose files refer to other assets has a static method `List<Text> References(ByteView content)`.
class AssetType {
public:
    AssetType(const AssetType&) = delete;

    // None when there is no such class.
    static const AssetType* Find(std::string_view name);
    static const AssetType* ForFile(std::string_view path);

    const char* const Name;
    const char* const Endings;
    Shared<Asset> (*const Make)();
    List<Text> (*const References)(ByteView content); // may be none

protected:
    AssetType(const char* name, const char* endings, Shared<Asset> (*make)(), List<Text> (*references)(ByteView));

private:
    const AssetType* const m_Next;
};

template <class T>
struct AssetClass : AssetType {
    explicit AssetClass(const char* name, const char* endings = "") : AssetType(name, endings, &MakeOne, Referrer()) {}

private:
    static Shared<Asset> MakeOne() { return New<T>(); }
    static constexpr auto Referrer() -> List<Text> (*)(ByteView) {
        if constexpr (requires { T::References(ByteView()); }) return &T::References;
        else return nullptr;
    }
};

} // namespace engine
