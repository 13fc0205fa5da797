#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/describe/Json.h"
#include "engine/text/Parse.h"

namespace Data::Master {

struct ClientSetting {
    Text Name;
    Text Value;
    DESCRIBED(ClientSetting);
};

// Named settings, stored as texts, which code reads as values of any type:
//     const int hours = settings->Get<int>("CampaignHours");
class ClientSettingData : public Asset {
public:
    List<Shared<ClientSetting>> data;

    // Returns null if there is no such setting.
    Text operator[](const Text& key) const {
        const int* index = indexList.Find(key);
        return index ? data[*index]->Value : nullptr;
    }
    // Reads a number, flag, enumerator or text. Returns the type's default value if the setting is missing or
    // malformed.
    template <class T>
    T Get(const Text& key) const {
        const Text value = (*this)[key];
        if constexpr (std::is_same_v<T, Text>) return value;
        else if constexpr (std::is_enum_v<T>) return ParseEnum<T>(value).ValueOr(T());
        else return ParseOr<T>(value, T());
    }
    // Reads a list or record, which is stored as JSON. Returns the default value on failure.
    template <class T>
    T GetFromJson(const Text& key) const {
        try {
            return Json::Read<T>((*this)[key].View());
        } catch (const Error&) {
            return T();
        }
    }

private:
    void AfterRead();

    Dict<Text, int> indexList;
    DESCRIBED(ClientSettingData);
};

} // namespace Data::Master
