/*
 * Reads JSON assets, handling their references in two separate passes. AddressFinder collects the
 * addresses, each once, using a scratch record; AssetFiller later puts the loaded assets into the
 * fields of the real one. That is the object which Begin has already given out, so assets in a
 * circle can hold it before it is filled.
 */
#include "engine/assets/DataAsset.h"

namespace engine::detail {

namespace {

struct AddressFinder : Json::References {
    List<Text> Found = List<Text>::Empty();

    void Read(const TypeInfo&, void*, const JsonValue& value) override {
        const Text address = value.ToText();
        if (!address.IsEmpty() && !Found.Contains(address)) Found.Add(address);
    }
};

struct AssetFiller : Json::References {
    explicit AssetFiller(const AssetLinks& links) : Links(links) {}
    void Read(const TypeInfo& type, void* field, const JsonValue& value) override {
        if (type.Kind != TypeKind::Asset)
            ThrowError(ErrorKind::NotSupported, "an asset cannot refer to objects of a scene");
        type.SetAsset(field, Links.Get<Asset>(value.ToText()));
    }
    const AssetLinks& Links;
};

} // namespace

List<Text> DataAssetReader::FindReferences(const TypeInfo& type, void* record, ByteView content) {
    AddressFinder finder;
    if (content.Size > 0) Json::Read(type, record, Json::Parse(content.View()), &finder);
    return finder.Found;
}

Shared<Asset> DataAssetReader::Finish(const AssetLinks& links) {
    AssetFiller filler(links);
    // Without a file nothing was decoded, and the asset keeps its default values.
    if (!m_Content.IsNull()) Json::Read(m_Type, m_Record, m_Content, &filler);
    return m_Asset;
}

} // namespace engine::detail
