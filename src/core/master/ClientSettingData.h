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

// Named texts that code reads as values of any type:
//     const int hours = settings->Get<int>("CampaignHours");
class ClientSettingData : public Asset {
public:
    List<Shared<ClientSetting>> data;

    // Absent when there is no such setting.
    Text operator[](const Text& key) const {
        const int* index = indexList.Find(key);
        return index ? data[*index]->Value : nullptr;
    }
    // For numbers, flags, enumerations and texts. Without a setting, or with one of another form, T's own start value.
    template <class T>
    T Get(const Text& key) const {
        const Text value = (*this)[key];
        if constexpr (std::is_same_v<T, Text>) return value;
        else if constexpr (std::is_enum_v<T>) return ParseEnum<T>(value).ValueOr(T());
        else return ParseOr<T>(value, T());
    }
    // The same for lists and records, which stand as JSON.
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
