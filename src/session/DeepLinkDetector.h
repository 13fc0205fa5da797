#pragma once

#include "core/Singleton.h"

// The links that have opened the game, or reached it while it runs, until someone has followed them. They outlast a
// restart of the game's flow.
class DeepLinkDetector : public Singleton<DeepLinkDetector> {
public:
    using Query = Dict<Text, Text>; // what stands behind the "?" of a link

    List<Query> Links;
    bool HasNew = false; // nobody has told the player yet that one has come

    DeepLinkDetector();
    // The page that they ask the title to show, or none. Of several links the later ones count.
    Text TitlePage() const;

private:
    void Receive(const Text& link);
};
