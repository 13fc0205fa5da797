#pragma once

#include "engine/assets/AssetReader.h"
#include "engine/describe/Json.h"
#include "engine/objects/ComponentClass.h"

namespace engine {

// Declares a class whose assets are JSON files with its described fields. References to other assets are addresses.
// Belongs in the source of the class:
//     DESCRIBE(CatTable, FIELD(Rows), FIELD(Icon));
//     DATA_ASSET(CatTable); // "….CatTable.json"
#define DATA_ASSET(Class)                                                                               \
    static const ::engine::AssetFormat<::engine::DataReader<Class>> ENGINE_NAME(s_Format, __COUNTER__)( \
        #Class, "." #Class ".json")

namespace detail {

class DataAssetReader : public AssetReader {
public:
    DataAssetReader(const TypeInfo& type, void* record, Shared<Asset> asset)
        : m_Type(type), m_Record(record), m_Asset(std::move(asset)) {}
    // The record is used as temporary storage.
    static List<Text> FindReferences(const TypeInfo& type, void* record, ByteView content);

    void Decode(Bytes content) override { m_Content = Json::Parse(ByteView(content).View()); }
    Shared<Asset> Begin() override { return m_Asset; }
    Shared<Asset> Finish(const AssetLinks& links) override;

private:
    const TypeInfo& m_Type;
    void* m_Record;
    Shared<Asset> m_Asset;
    JsonValue m_Content;
};

} // namespace detail

template <class T>
struct DataReader : detail::DataAssetReader {
    DataReader() : DataReader(New<T>()) {}
    static List<Text> References(ByteView content) {
        T record;
        return FindReferences(TypeOf<T>, &record, content);
    }

private:
    explicit DataReader(const Shared<T>& asset) : DataAssetReader(TypeOf<T>, asset.Get(), asset) {}
};

} // namespace engine
