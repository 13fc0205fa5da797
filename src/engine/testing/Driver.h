#pragma once

#include "engine/async/Task.h"
#include "engine/files/Log.h"
#include "engine/files/TestFolders.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/List.h"
#include "engine/values/Vector2.h"
#include "engine/web/ScriptedWeb.h"

#include <functional>
#include <source_location>

namespace engine {

// Plays the game frame by frame from a fresh start: no objects, statics at their start values, empty folders, a
// scripted network, no platform services, random numbers from a fixed seed, and clocks that pass only with the frames.
class Driver {
public:
    static constexpr float FrameTime = 0.02f;

    Driver();
    ~Driver();

    void Frames(int count = 1, float seconds = FrameTime);
    // Plays until the test holds. At the limit it throws and lists what waits, and where: one of these waits hangs.
    void RunUntil(const std::function<bool()>& test, int limit = 1000,
                  std::source_location place = std::source_location::current());
    // Starts a task, plays until it has ended, and gives its result.
    template <class T>
    T Complete(Task<T> task, std::source_location place = std::source_location::current()) {
        const StartedTask<T> started = StartProcessTask(std::move(task));
        RunUntil([&] { return !started.IsRunning(); }, 10000, place);
        if constexpr (!std::is_void_v<T>) return *started.Result();
    }

    // What a player does, with the frames that it takes. Objects are known by their name, or by a path that may leave
    // out what lies between: "ShopPopup/ButtonBuy". What no player could do, because the object is hidden, covered or
    // outside the screen, throws and says so.
    void Press(std::string_view path);
    void Drag(std::string_view path, Vector2 by); // in units of the canvas
    void Type(std::string_view path, Text text);  // into a text field, in place of what it holds
    void PressBack();
    // The same step by step; fingers stay where they are in between.
    void TouchDown(std::string_view path, int finger = 0);
    void TouchMove(Vector2 by, int finger = 0);
    void TouchUp(int finger = 0);

    // A copy of what the template at this path of the resources holds, on a canvas.
    //     const Ref<ShopPopup> shop = Open<ShopPopup>("Popups/ShopPopup");
    template <class T>
    Ref<T> Open(const Text& path) {
        return Open(path)->GetComponent<T>();
    }
    Ref<SceneObject> Open(const Text& path);

    // The first one, active ones before others; throws when there is none.
    static Ref<SceneObject> FindObject(std::string_view path);
    template <class T>
    static Ref<T> FindObject(std::string_view path) {
        return FindObject(path)->GetComponent<T>();
    }

    // One or more errors with this part in their text belong to the test; call it before or after they come.
    void ExpectError(Text part) { m_Expected.Add(std::move(part)); }

    // Starts anew as after a killed process: nothing that ran goes on, and the files are as they are.
    void Restart();

    // Ends and frees all that runs, and gives the errors that nobody expected and the expected ones that did not come.
    List<Text> Finish();

    ScriptedWeb Web;

private:
    Ref<SceneObject> m_Canvas;
    TestFolders m_Folders;
    Log::Capture m_Log;
    List<Text> m_Expected;
};

} // namespace engine
