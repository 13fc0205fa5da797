#pragma once

#include "core/Singleton.h"

// The links that opened the game, or arrived while it was running, until they are followed. They are kept when the
// game's flow restarts.
class DeepLinkDetector : public Singleton<DeepLinkDetector> {
public:
    using Query = Dict<Text, Text>; // the keys and values after the "?" of a link

    List<Query> Links;
    bool HasNew = false; // true until the player has been told about a new link

    DeepLinkDetector();
    // Returns the page that the links want to show on the title, or an empty text. If there are several, the last link
    // counts.
    Text TitlePage() const;

private:
    void Receive(const Text& link);
};
