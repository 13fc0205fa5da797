#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// The indicator that the game is waiting for the server, the store or a download. It appears when one of these reasons
// has lasted for two seconds, and blocks all touches while it is visible.
class ConnectingPanel : public Component {
public:
    ENUM(ConnectType, int32_t, ApiRequest, Store, ABDownload, Manual);

    // Returns the panel of the scene, or null.
    static Ref<ConnectingPanel> Find();

    void Show(ConnectType type, bool immediate);
    void ShowManual(bool _show, bool immediate);
    // Keeps the panel busy as long as this object exists.
    class Held;
    // Allows the panel to become visible. Before this call, during the start, it only blocks touches.
    void EnableShow();
    bool IsConnecting() const { return !m_Busy.IsEmpty(); }

private:
    void OnLateUpdate() override;
    void BringUp(ConnectType type);
    bool HasEnded(ConnectType type) const;
    Routine Hide();

    struct Reason {
        ConnectType Type;
        float Waited = 0;
        bool IsShown = false;
        bool operator==(const Reason&) const = default;
    };
    List<Reason> m_Busy;
    bool m_IsHeld = false;
    bool m_Visible = false;
    Routine m_Hiding;
    Ref<SceneObject> blockBackObject, connectingObject;
    Ref<Label> connectSize;

    DESCRIBED(ConnectingPanel);
};

class ConnectingPanel::Held {
public:
    explicit Held(bool immediate) { Set(true, immediate); }
    ~Held() { Set(false, false); }
    Held(const Held&) = delete;

private:
    static void Set(bool shows, bool immediate) {
        if (const Ref<ConnectingPanel> panel = Find()) panel->ShowManual(shows, immediate);
    }
};
