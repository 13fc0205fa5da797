#include "MadeUpRules.h"

#include "TableFile.h"
#include "engine/assets/AssetReader.h"
#include "engine/assets/Packer.h"
#include "engine/describe/Json.h"
#include "engine/files/Files.h"
#include "engine/objects/ComponentClass.h"
#include "engine/text/Parse.h"
#include "engine/text/Regex.h"

#include <fnmatch.h>

#include <sstream>

using namespace engine;

namespace {

// Returns the name without prefix and number: "SeasonPassPopup" for "BLTIN_SeasonPassPopup_00012".
Text NameOf(const Text& address) {
    static const Regex s_Additions("^BLTIN_|_template$|_builtin$|(_\\d+)+$");
    return s_Additions.Replace(address, "");
}

} // namespace

MadeUpRules::MadeUpRules(const Text& content) {
    for (const Text& line : Files::ReadLines(content + "/made-up.txt")) {
        if (line.IsEmpty() || line.StartsWith("#")) continue;
        std::istringstream words(line.Str());
        std::string pattern, type;
        words >> pattern >> type;
        // The rule is stored first and then filled through the reference, so nothing may be added
        // to m_Rules in between.
        Rule& rule = m_Rules.Add({pattern, type, List<Text>::Empty()});
        for (std::string component; words >> component;) rule.Components.Add(component);
    }
    for (const Text& line : Files::ReadLines(content + "/asset-keys.txt")) {
        // The address is everything after the first space. Its position in m_Addresses is the key
        // that Add uses, so the order of the lines matters.
        const size_t space = line.View().find(' ');
        if (space != std::string_view::npos) m_Addresses.Add(line.View().substr(space + 1));
    }
}

void MadeUpRules::Add(Packer& packer, const Text& bundle, int firstKey, int lastKey) const {
    for (int key = firstKey; key <= std::min(lastKey, m_Addresses.Count() - 1); ++key) {
        const Text& address = m_Addresses[key];
        const Rule* rule = m_Rules.Find(
            [&](const Rule& each) { return fnmatch(each.Pattern.Str().c_str(), address.Str().c_str(), 0) == 0; });
        // An asset that is already packed takes precedence over a made one.
        if (!rule || packer.Contains(address)) continue;
        if (rule->Class == "Table")
            packer.AddMade(bundle, address, "Text", PackTable(address, Dict<Text, JsonValue>::Empty()));
        else if (rule->Class == "Template") packer.AddMade(bundle, address, "Template", Layout(*rule, address));
        else if (AssetType::Find(rule->Class)) packer.AddEmpty(bundle, address, rule->Class);
    }
}

// A component "@X" sets "Like" to X. In other names, "{0}" becomes the address without its
// additions, and names without a component class are left out.
Text MadeUpRules::Layout(const Rule& rule, const Text& address) {
    Dict<Text, JsonValue> root = {{"Name", address}};
    for (const Text& component : rule.Components) {
        if (component.StartsWith("@")) {
            root.Put("Like", Text(component.View().substr(1)));
            continue;
        }
        const Text name = component.Replace("{0}", NameOf(address));
        JsonValue fields = Dict<Text, JsonValue>::Empty();
        if (name == "RectTransform") // makes it fill its parent
            fields = Json::Parse(R"({"AnchorMin": [0, 0], "AnchorMax": [1, 1], "SizeDelta": [0, 0]})");
        if (ComponentClass::Find(name)) root.Put(name, fields);
    }
    return Json::Write(JsonValue(List<JsonValue>{root}));
}
