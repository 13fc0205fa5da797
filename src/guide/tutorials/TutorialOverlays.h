#pragma once

#include "engine/async/Routine.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"
#include "guide/tutorials/TutorialPanel.h"

#include <functional>

class TutorialImage;
class TutorialWindow;

// Where an overlay hangs, and how large it is. Boxes, circles and hands are 100 units large at scale 1.
struct TutorialPlace {
    Ref<SceneObject> Parent;
    Vector3 Position;
    bool IsWorld = false;    // a position of the world in place of one in the parent
    bool IsAnchored = false; // one from the anchors
    Vector3 Offset;          // beside a position of the world
    Vector2 Scale = Vector2(1, 1);
};

// What tutorials lay over the screen: at most one of each kind, so that the next one takes its place. Each call back
// comes once, also for what can't be shown or is no longer wanted when it has loaded.
//     TutorialUIManager::Instance()->DisplayTutorialBox({.Parent = icon, .Scale = {1.2f, 1.2f}}, {this, next});
class TutorialOverlays {
public:
    ENUM(ARROWKIND, int32_t, DOWN, DOWN_SMALL, UP);
    using Look = TutorialPanel::Look;
    using CloseType = TutorialPanel::CloseType;

    // Converts to the object that is shown, if there is one.
    class Slot {
    public:
        operator const Ref<SceneObject>&() const { return m_Shown; }
        explicit operator bool() const { return static_cast<bool>(m_Shown); }

    private:
        friend class TutorialOverlays;
        Ref<SceneObject> m_Shown;
        int32_t m_Calls = 0; // what loads for an older one comes too late
    };

    explicit TutorialOverlays(Component& host) : m_Host(host) {}
    TutorialOverlays(const TutorialOverlays&) = delete;

    Slot mTutorialCircle, mTutorialBox, mTutorialCursor, mTutorialGeneralMask, mTutorialFilter, mTutorialFallPointer,
        mTutorialWindow, m_TutorialImage;

    // --- A text. It keeps off what a box, a circle or a mask shows, and stays on the screen.
    void SetTutorialWindow(const TutorialPlace& place, const Text& text, const Look& look = {},
                           const Callback<>& opened = {});
    void SetTutorialWindowText(const Text& text);
    void DestroyTutorialWindow(CloseType type = {}, const Callback<>& closed = {});
    // Of what is to be read there: in tall windows it is as large as the displays.
    static float ScaleOn(const Transform& parent);
    // One that comes and goes by itself; calls back when it has gone.
    void DisplayTutorialEffect(const TutorialPlace& place, const Text& text, const Callback<>& finished = {});
    // A template with an animation that shows something by itself; calls back when that has gone.
    void PlayTutorialScene(int32_t key, const TutorialPlace& place, const Callback<>& finished = {});
    // --- A picture of an atlas
    void SetTutorialImage(int32_t atlas, const Text& sprite, const TutorialPlace& place, const Look& look = {},
                          const Callback<>& opened = {});
    void DestroyTutorialImage(CloseType type = {}, const Callback<>& closed = {});

    // --- What shows where to look
    void DisplayTutorialCircle(const TutorialPlace& place, const Callback<>& shown = {});
    void DisplayTutorialBox(const TutorialPlace& place, const Callback<>& shown = {}, float alpha = 0.5f);
    void DisplayTutorialGeneralMask(int32_t key, const TutorialPlace& place, const Callback<>& shown = {});
    void DisplayTutorialFilter(const Ref<SceneObject>& parent, const Callback<>& shown = {});
    void DestroyTutorialCircle() { Remove(mTutorialCircle); }
    void DestroyTutorialBox() { Remove(mTutorialBox); }
    void DestroyTutorialGeneralMask() { Remove(mTutorialGeneralMask); }
    void DestroyTutorialFilter() { Remove(mTutorialFilter); }
    // At the side of a circle or box, pointing at it.
    void EnableArrow(const Ref<SceneObject>& overlay, bool isLeft, bool isOn);
    // The one that is shown goes elsewhere and becomes larger or smaller, whatever the speed of the game.
    struct Motion {
        Nullable<Vector3> To; // absent: it stays there
        bool IsRelative = false, IsWorld = false;
        Vector2 Scale = Vector2(1, 1);
        float Seconds = 0.5f;
    };
    void MoveAnimationTutorialCircle(const Motion& motion, const Callback<>& moved = {}) {
        Move(mTutorialCircle, motion, moved);
    }
    void MoveAnimationTutorialBox(const Motion& motion, const Callback<>& moved = {}) {
        Move(mTutorialBox, motion, moved);
    }

    // --- A hand, which may play what is to be done
    void DisplayTutorialCursor(const TutorialPlace& place, const Text& animation = {}, const Callback<>& shown = {});
    void DestroyTutorialCursor() { Remove(mTutorialCursor); }
    // An arrow that grows down from the box.
    void DisplayTutorialFallPointerOnBox(Vector3 position, const Callback<>& shown = {});
    Routine FallPointerTweenAnimationRoutine(float height, float seconds);
    void DestroyTutorialFallPointer() { Remove(mTutorialFallPointer); }
    void AddTutorialArrow(const TutorialPlace& place, ARROWKIND kind = {},
                          const Callback<Ref<SceneObject>>& shown = {});
    void DestroyAllTutorialArrows();

    void DestroyAll();

protected:
    void FollowWindow(); // the game's, which has another shape now

private:
    using Fit = std::function<void(const Ref<SceneObject>& made)>;

    void Load(int32_t key, const TutorialPlace& place, std::function<void(const Ref<SceneObject>& made)> then);
    void Show(Slot& slot, int32_t key, const TutorialPlace& place, const Callback<>& shown, Fit fit = {});
    void Remove(Slot& slot);
    void Move(const Slot& slot, const Motion& motion, const Callback<>& moved);
    void FitWindow() const;
    void MakeRoomForWindow();

    Component& m_Host;
    List<Ref<SceneObject>> mTutorialArrows = List<Ref<SceneObject>>::Empty();
    Vector3 m_WindowPlace; // where it should be
    Vector2 m_WindowScale; // 0 for one that moves by itself
    Vector2 m_Screen;
    int32_t m_FramesToFollow = 0; // until the boxes have found their places
};
