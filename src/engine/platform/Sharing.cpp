/*
 * Shares by way of the desktop, and stores pictures as files in an album folder. Save does its
 * work before it returns; only the answer comes later.
 */
#include "engine/platform/Sharing.h"

#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/platform/Desktop.h"

namespace engine {

void Sharing::Share(const Text& message, const Text& picturePath) {
    Desktop::Get().SetClipboard(message.View());
    if (!picturePath.IsEmpty()) Desktop::Get().ShowFile(picturePath);
}

void Gallery::Save(const Text& album, const Text& name, const Bytes& picture, Callback<bool, Text> saved) {
    try {
        const Text folder = Files::Join(Folders::Pictures(), album);
        Files::MakeFolder(folder);
        Text path = Files::Join(folder, name + ".png");
        // Finds a free name instead of overwriting a picture: "cat.png", then "cat-2.png",
        // "cat-3.png".
        for (int number = 2; Files::Exists(path); ++number)
            path = Files::Join(folder, name + "-" + std::to_string(number).c_str() + ".png");
        Files::Write(path, picture);
        Log::Info("saved the picture " + path.Str());
        AnswerLater(saved, true, path);
    } catch (const Error& error) {
        // The failure is logged here, since the callback gets only false and an empty path.
        Log::Error(error.what());
        AnswerLater(saved, false, "");
    }
}

} // namespace engine
