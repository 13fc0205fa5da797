#pragma once

#include "engine/platform/Service.h"
#include "engine/values/Text.h"

namespace engine {

// Hands a message and a picture to other programs, as the player chooses. Here the message can be pasted anywhere, and
// the desktop's own program shows the picture.
class Sharing : public Service<Sharing> {
public:
    virtual void Share(const Text& message, const Text& picturePath);
};

// The player's own collection of pictures. Here it is a folder of this run.
class Gallery : public Service<Gallery> {
public:
    // Takes PNG data. Tells whether it worked, and where the picture is; a name that is taken gets a number.
    virtual void Save(const Text& album, const Text& name, const Bytes& picture, Callback<bool, Text> saved);
};

} // namespace engine
