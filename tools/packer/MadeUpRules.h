#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {
class Packer;
}

// What the game names and nobody has made yet: assets that the engine makes up. Each line of content/made-up.txt is a
// rule, and the first one that fits an address holds: a pattern, the class of the asset, and for templates the
// components of the root. "{0}" is the address itself without its number. "Table" is a design table without rows, and
// "-" leaves an address out, as does a class that the game lacks. "@Star" stands for a copy of the template Star.
//     *_mat     Material
//     *Popup*   Template  RectTransform {0} MadeUp
class MadeUpRules {
public:
    explicit MadeUpRules(const engine::Text& content);

    // Those with keys in this range that no bundle has.
    void Add(engine::Packer& packer, const engine::Text& bundle, int firstKey, int lastKey) const;

private:
    struct Rule {
        engine::Text Pattern, Class;
        engine::List<engine::Text> Components;
    };
    static engine::Text Layout(const Rule& rule, const engine::Text& address);

    engine::List<Rule> m_Rules;
    engine::List<engine::Text> m_Addresses; // by key
};
