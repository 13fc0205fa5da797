#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Template;
}

// Shows one template without the rest of the game, with a new player, and again whenever its file has changed:
//     build/tavro --show=SupportIDPopup
// The file is found in content/bundles; a path leads to any other. What is made up has no file, and is shown too.
// PuzzleScene opens a stage (StageViewer.h), and HomeRoot the island (IslandViewer.h); --event= begins an event first
// (EventViewer.h).
// With --picture=<file> it saves a picture and ends; --display=hidden needs no screen for it, --size=720x1280 gives the
// window another shape, and LANG=de_DE another language.
class TemplateViewer : public Component {
public:
    // Whether the command line asks for it.
    static bool ReadOptions(int argc, const char* const* argv);
    static constexpr const char* SceneName = "TemplateViewer";

    void OnStart() override;

private:
    Routine Run();
    // What the file holds now, or the packed one without a file; none when it can't be used.
    Task<Shared<Template>> Read(Text content);
    Routine Show(Shared<Template> made);
    Routine TakePicture();

    Ref<SceneObject> m_Shown;
    DESCRIBED(TemplateViewer);
};
