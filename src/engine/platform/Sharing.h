#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

namespace engine {

// Shares a message and a picture with other programs. This base class copies the message to the clipboard, and opens
// the picture in the desktop's default program.
class Sharing : public Service<Sharing> {
public:
    virtual void Share(const Text& message, const Text& picturePath);
};

// The player's picture collection. This base class stores the pictures in a folder.
class Gallery : public Service<Gallery> {
public:
    // Saves PNG data. The callback gets the success and the path. If the name exists, a number is appended.
    virtual void Save(const Text& album, const Text& name, const Bytes& picture, Callback<bool, Text> saved);
};

} // namespace engine
