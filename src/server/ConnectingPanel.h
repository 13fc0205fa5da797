#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// The one indicator that the game waits for something outside. Whoever keeps it busy is a reason; a reason that lasts
// for two seconds shows it, and while it is up nothing else can be touched.
class ConnectingPanel : public Component {
public:
    ENUM(ConnectType, int32_t, ApiRequest, Store, ABDownload, Manual);

    // That of the scene, or none.
    static Ref<ConnectingPanel> Find();

    void Show(ConnectType type, bool immediate);
    void ShowManual(bool _show, bool immediate);
    // A reason as long as it exists.
    class Held;
    // Until the start has come far enough, touches are held back without a sign.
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
