#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Template;
}

// Shows a template without the rest of the game, with a new player. Shows it again whenever its file has changed:
//     build/tavro --show=SupportIDPopup
// The file is searched in content/bundles; a path can be given for other files. Templates that are created by the build
// have no file, and are shown from the packed data. PuzzleScene opens a stage (StageViewer.h), and HomeRoot the island
// (IslandViewer.h). With --event=, an event is started first (EventViewer.h). With --picture=<file>, a screenshot is
// saved and the program ends, after an error with status 1. --display=hidden needs no screen for that, --size=720x1280
// sets the window's size, and LANG=de_DE the language.
class TemplateViewer : public Component {
public:
    // Reads the options of the command line. Returns true if they ask for this viewer.
    static bool ReadOptions(int argc, const char* const* argv);
    // Returns whether a picture is wanted and hasn't been saved, at the end because of an error.
    static bool LacksPicture();
    static constexpr const char* SceneName = "TemplateViewer";

    void OnStart() override;

private:
    Routine Run();
    // Reads a template from the content of its file, or the packed template if the content is null. Returns null after
    // an error.
    Task<Shared<Template>> Read(Text content);
    Routine Show(Shared<Template> made);
    Routine TakePicture();

    Ref<SceneObject> m_Shown;
    DESCRIBED(TemplateViewer);
};
