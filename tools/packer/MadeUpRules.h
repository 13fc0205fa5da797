#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace engine {
class Packer;
}

// Generates placeholders for assets that the game refers to, but that don't exist yet. Each line of content/made-up.txt
// is a rule, and the first one that matches an address applies: a pattern, the class of the asset, and for templates
// the components of the root. "{0}" is the address without its number. "Table" is a design table without rows, and "-"
// generates nothing, as does a class that the game lacks. "@Star" stands for a copy of the template Star.
//     *_mat     Material
//     *Popup*   Template  RectTransform {0} MadeUp
class MadeUpRules {
public:
    explicit MadeUpRules(const engine::Text& content);

    // Adds placeholders for the assets with keys in this range that are in no bundle.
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
