/*
 * Starts just as much of the game as a single template needs, and shows that template.
 * ReadOptions() stores the command line in variables of the file before the component exists, and
 * OnStart() begins Run() only if something is wanted. Run() prepares the save, fonts, wording and
 * tables, then either hands over to StageViewer or watches the template's file. Each new content
 * goes through Read(), Show() and, if a picture is wanted, TakePicture().
 */
#include "development/TemplateViewer.h"

#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "assets/TMPFontSetter.h"
#include "core/hooks/TextHooks.h"
#include "development/EventViewer.h"
#include "development/IslandViewer.h"
#include "development/StageViewer.h"
#include "engine/assets/AssetReader.h"
#include "engine/draw/Camera.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Texture2D.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/files/Log.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "save/UserData.h"
#include "session/MasterDataLoader.h"
#include "session/ServiceState.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(TemplateViewer);

namespace {

// The options of the command line. They aren't Static, since they must survive the start of the game.
Text s_Wanted, s_Picture, s_Stage, s_Step, s_Hour, s_Event;
// True from ReadOptions() until TakePicture() has written the file, so any failure in between
// leaves it true.
bool s_LacksPicture = false;

constexpr std::string_view Ending = ".template";

// With --picture=, ends the program after the picture, or after an error.
struct Quitting {
    // A destructor, so that it runs on each way out of Run(), be it a co_return or an exception.
    ~Quitting() {
        if (!s_Picture.IsEmpty()) FrameLoop::RequestQuit();
    }
};

Text FindFile() {
    // A path that exists is taken as it is. Otherwise the name is searched in the bundles, and the
    // first one that has it wins.
    if (Files::Exists(s_Wanted)) return s_Wanted;
    const Text bundles = Folders::Package() + "/../../content/bundles";
    if (Files::FolderExists(bundles))
        for (const Text& bundle : Files::FindFolders(bundles))
            if (const Text file = bundle + "/" + s_Wanted + Ending; Files::Exists(file)) return file;
    return "";
}

} // namespace

bool TemplateViewer::ReadOptions(int argc, const char* const* argv) {
    const auto read = [&](std::string_view option) -> Text {
        // Starts at 1, since argv[0] is the program. The first match counts, and an option without
        // a value is the same as a missing one.
        for (int i = 1; i < argc; ++i)
            if (const std::string_view each = argv[i]; each.starts_with(option)) return each.substr(option.size());
        return "";
    };
    s_Wanted = read("--show=");
    s_Picture = read("--picture=");
    s_Stage = read("--stage=");
    s_Step = read("--step=");
    s_Hour = read("--hour=");
    s_Event = read("--event=");
    s_LacksPicture = !s_Wanted.IsEmpty() && !s_Picture.IsEmpty();
    return !s_Wanted.IsEmpty();
}

bool TemplateViewer::LacksPicture() { return s_LacksPicture; }

void TemplateViewer::OnStart() {
    if (!s_Wanted.IsEmpty()) StartRoutine(Run());
}

Routine TemplateViewer::Run() {
    // Must stay the first line, so that errors during the preparations end the program too if a
    // picture is wanted.
    const Quitting quitting;
    GetService().OfflineMode = true;
    co_await AddressablePseudo::Instance()->Init();
    Data::UserData::Instance()->Load(true);
    TMPFontSetter::Initalize();
    co_await Until([] { return TMPFontSetter::IsReady(); });
    LocalizeManager::SetLanguage("");
    LocalizeManager::LoadWording();
    co_await Until([] { return LocalizeManager::IsLoaded(); });
    // Set after the wording has been loaded, so that texts looked up through the hook find it.
    TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
    co_await MasterDataLoader::LoadBuiltIn();
    // Completed before anything is shown, so that dialogs of the event find its schedule and save.
    if (!s_Event.IsEmpty()) co_await EventViewer::Begin(s_Event);

    if (s_Wanted.View() == StageViewer::SceneName) {
        // The ground would cover the stage, which is drawn in the scene behind it.
        PopupManager::Instance()->GetTransform()->Parent()->Find("Ground")->GetSceneObject()->SetActive(false);
        // atoi() returns 0 for a missing or unreadable number, which becomes stage 1.
        const int32_t stage = std::max(std::atoi(s_Stage.Str().c_str()), 1);
        // Play() waits for somebody to finish the stage, so a picture uses Show() alone and
        // captures the stage at its beginning.
        if (s_Picture.IsEmpty()) {
            co_await StageViewer::Play(stage);
            co_return;
        }
        if (co_await StageViewer::Show(stage)) co_await TakePicture();
        co_return;
    }
    const Text file = FindFile();
    if (file.IsEmpty()) Log::Info("content/bundles has no " + s_Wanted.Str() + ".template; here is the packed one");
    // Looks at the file four times a second and acts only if its content has changed. Without a
    // file the content is the constant "packed", so the packed template is shown once. While a
    // file is missing, the last content stands in for it and nothing happens.
    for (Text shown;;) {
        // The file may be missing for a moment while it is being saved.
        const Text content = file.IsEmpty() ? "packed" : Files::Exists(file) ? Files::ReadText(file) : shown;
        if (content != shown) {
            shown = content;
            // An absent text asks for the packed template. It differs from an empty one, which is
            // the content of an empty file.
            const Shared<Template> made = co_await Read(file.IsEmpty() ? Text() : content);
            if (made) co_await Show(made);
            if (made && !s_Picture.IsEmpty()) co_await TakePicture();
            // Also reached after a failed Read(), since a run that is to take a picture must end
            // and not wait for the file to change.
            if (!s_Picture.IsEmpty()) co_return;
        }
        co_await RealSeconds(0.25);
    }
}

Task<Shared<Template>> TemplateViewer::Read(Text content) {
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    // The file may be incomplete while an editor is writing it. That is logged like any other error, and the next
    // change is read again.
    try {
        if (content.IsAbsent()) co_return co_await layer->LoadAssetAsync<Template>(s_Wanted);
        const AssetType& type = *AssetType::ForFile(Ending);
        const Bytes bytes = ByteView(content.View()).Copy();
        // Everything that the template refers to is loaded in advance, since Finish() takes the
        // assets from this finished dictionary and can't wait for them.
        Dict<Text, Shared<Asset>> links;
        for (const Text& address : type.References(bytes))
            links.Put(address, co_await layer->LoadAssetAsync<Asset>(address));
        const std::unique_ptr<AssetReader> reader = type.MakeReader();
        reader->Decode(bytes);
        co_return reader->Finish(AssetLinks(std::move(links))).As<Template>();
    } catch (const std::exception& error) {
        Log::Error(s_Wanted.Str() + ": " + error.what());
    }
    co_return nullptr;
}

Routine TemplateViewer::Show(Shared<Template> made) {
    const Ref<PopupManager> popups = PopupManager::Instance();
    // m_Shown holds only scenes and plain templates. Dialogs belong to the PopupManager, which
    // removes them in the next lines.
    if (m_Shown) Destroy(m_Shown);
    popups->CloseAll();
    popups->DeleteAll();
    co_await RealSeconds(0.1);
    const Ref<SceneObject> ground = popups->GetTransform()->Parent()->Find("Ground")->GetSceneObject();
    // Templates without a RectTransform are shown in the scene, and have cameras of their own.
    const bool isScene = !made->Get<RectTransform>();
    // Set for each template, since the previous one may have hidden the ground.
    ground->SetActive(!isScene);
    if (isScene) {
        m_Shown = Instantiate(made->Root());
        // Called for every scene: without an IslandManager it returns at once.
        co_await IslandViewer::Build(s_Step, s_Hour);
        co_return;
    }
    if (!made->Get<PopupBase>()) {
        m_Shown = ResManager::InstantiateSceneObject(made, popups->GetTransform());
        co_return;
    }
    // Dialogs are opened by name, so the template that was just read has to take the place of the
    // packed one under that name.
    ResManager::Instance()->Replace(s_Wanted, made);
    Ref<PopupBase> popup;
    // Offer() doesn't return the dialog, so popup stays null and the wait below takes its full
    // three seconds.
    if (!s_Stage.IsEmpty()) co_await StageViewer::Offer(std::atoi(s_Stage.Str().c_str()));
    else
        popups->Show<PopupBase>(s_Wanted, PopupManager::CloseType::Close,
                                {this, [&](const Ref<PopupBase>& opened) { popup = opened; }});
    // Waits only for a limited time, since some dialogs close at once: without the game they have nothing to show.
    const double latest = Time::RealSeconds() + 3;
    co_await Until([&] { return (popup && popup->IsPlayable()) || Time::RealSeconds() > latest; });
    // Hides the ground if the dialog has a scene of its own, which the ground would cover.
    for (const Ref<Camera>& eye : Camera::InOrder())
        if (!eye->Target() && eye->Clearing() == CameraClearing::Color) ground->SetActive(false);
}

Routine TemplateViewer::TakePicture() {
    co_await RealSeconds(0.5); // waits for the animations at the beginning
    // The screen is copied at the end of the frame, when everything has been drawn.
    co_await EndOfFrame();
    Files::Write(s_Picture, ToPng(*Texture2D::OfScreen(0, 0, Screen::Get().Width, Screen::Get().Height)));
    // Comes after the writing, so that an exception there still counts as a missing picture.
    s_LacksPicture = false;
}
