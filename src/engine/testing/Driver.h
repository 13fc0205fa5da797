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

// Runs the game frame by frame for tests. Each test starts with no objects, statics at their initial values, empty
// folders, a simulated network, no platform services, a fixed random seed, and clocks that only advance with the
// frames.
class Driver {
public:
    static constexpr float FrameTime = 0.02f;

    Driver();
    ~Driver();

    void Frames(int count = 1, float seconds = FrameTime);
    // Runs frames until the test is true. If the limit is reached, throws an error that lists all pending waits with
    // their places in the code: one of them hangs.
    void RunUntil(const std::function<bool()>& test, int limit = 1000,
                  std::source_location place = std::source_location::current());
    // Starts a task, runs frames until it has ended, and returns its result.
    template <class T>
    T Complete(Task<T> task, std::source_location place = std::source_location::current()) {
        const StartedTask<T> started = StartProcessTask(std::move(task));
        RunUntil([&] { return !started.IsRunning(); }, 10000, place);
        if constexpr (!std::is_void_v<T>) return *started.Result();
    }

    // Presses an object as a player would, with the frames that this takes. Objects are found by name, or by a path
    // that may omit levels: "ShopPopup/ButtonBuy". If a player couldn't do this, because the object is hidden, covered
    // or outside of the screen, an error says so.
    void Press(std::string_view path);
    void Drag(std::string_view path, Vector2 by); // in units of the canvas
    void Type(std::string_view path, Text text);  // replaces the text of a text field
    void PressBack();
    // Puts a finger on an object, for a press or drag in single steps. It keeps its position in between.
    void TouchDown(std::string_view path, int finger = 0);
    void TouchMove(Vector2 by, int finger = 0);
    void TouchUp(int finger = 0);

    // Creates a copy of the template at this resource path, on a canvas.
    //     const Ref<ShopPopup> shop = Open<ShopPopup>("Popups/ShopPopup");
    template <class T>
    Ref<T> Open(const Text& path) {
        return Open(path)->GetComponent<T>();
    }
    Ref<SceneObject> Open(const Text& path);

    // Returns the first match, preferring active objects. Throws if there is none.
    static Ref<SceneObject> FindObject(std::string_view path);
    template <class T>
    static Ref<T> FindObject(std::string_view path) {
        return FindObject(path)->GetComponent<T>();
    }

    // Expects one or more errors that contain this text. May be called before or after they are logged.
    void ExpectError(Text part) { m_Expected.Add(std::move(part)); }

    // Simulates a restart after the process was killed: everything that ran is gone, but the files stay.
    void Restart();

    // Ends everything. Returns the errors that weren't expected, and the expected ones that didn't occur.
    List<Text> Finish();

    ScriptedWeb Web;

private:
    Ref<SceneObject> m_Canvas;
    TestFolders m_Folders;
    Log::Capture m_Log;
    List<Text> m_Expected;
};

} // namespace engine
