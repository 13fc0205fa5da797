#pragma once

#include "engine/async/Routine.h"
#include "engine/values/Nullable.h"
#include "engine/values/Vector2.h"
#include "guide/tutorials/TutorialPanel.h"

#include <functional>

class TutorialImage;
class TutorialWindow;

// The position and size of an overlay. Boxes, circles and hands are 100 units large at scale 1.
struct TutorialPlace {
    Ref<SceneObject> Parent;
    Vector3 Position;
    bool IsWorld = false;    // Position is in world space, not in the parent's
    bool IsAnchored = false; // Position is relative to the anchors
    Vector3 Offset;          // added to a world position
    Vector2 Scale = Vector2(1, 1);
};

// The overlays of tutorials. There is at most one of each kind, and a new one replaces the old one. The callbacks are
// also called if an overlay can't be shown, or was replaced before it was loaded. Only those of DestroyTutorialWindow
// and DestroyTutorialImage are not called if there is nothing to close:
//     TutorialUIManager::Instance()->DisplayTutorialBox({.Parent = icon, .Scale = {1.2f, 1.2f}}, {this, next});
class TutorialOverlays {
public:
    ENUM(ARROWKIND, int32_t, DOWN, DOWN_SMALL, UP);
    using Look = TutorialPanel::Look;
    using CloseType = TutorialPanel::CloseType;

    // Holds the overlay of one kind. Converts to the visible object, or null.
    class Slot {
    public:
        operator const Ref<SceneObject>&() const { return m_Shown; }
        explicit operator bool() const { return static_cast<bool>(m_Shown); }

    private:
        friend class TutorialOverlays;
        Ref<SceneObject> m_Shown;
        int32_t m_Calls = 0; // increased with each call, to recognise overlays that were loaded too late
    };

    explicit TutorialOverlays(Component& host) : m_Host(host) {}
    TutorialOverlays(const TutorialOverlays&) = delete;

    Slot mTutorialCircle, mTutorialBox, mTutorialCursor, mTutorialGeneralMask, mTutorialFilter, mTutorialFallPointer,
        mTutorialWindow, m_TutorialImage;

    // --- A text window. It avoids the area of a box, circle or mask, and stays on the screen.
    void SetTutorialWindow(const TutorialPlace& place, const Text& text, const Look& look = {},
                           const Callback<>& opened = {});
    void SetTutorialWindowText(const Text& text);
    void DestroyTutorialWindow(CloseType type = {}, const Callback<>& closed = {});
    // Returns the scale for texts and images below this parent. In tall windows they are enlarged like the displays.
    static float ScaleOn(const Transform& parent);
    // Replaces the text window by a text that disappears by itself, and then calls back.
    void DisplayTutorialEffect(const TutorialPlace& place, const Text& text, const Callback<>& finished = {});
    // Plays an animated template, and calls back when it is over.
    void PlayTutorialScene(int32_t key, const TutorialPlace& place, const Callback<>& finished = {});
    // --- An image from an atlas
    void SetTutorialImage(int32_t atlas, const Text& sprite, const TutorialPlace& place, const Look& look = {},
                          const Callback<>& opened = {});
    void DestroyTutorialImage(CloseType type = {}, const Callback<>& closed = {});

    // --- Highlights
    void DisplayTutorialCircle(const TutorialPlace& place, const Callback<>& shown = {});
    void DisplayTutorialBox(const TutorialPlace& place, const Callback<>& shown = {}, float alpha = 0.5f);
    void DisplayTutorialGeneralMask(int32_t key, const TutorialPlace& place, const Callback<>& shown = {});
    void DisplayTutorialFilter(const Ref<SceneObject>& parent, const Callback<>& shown = {});
    void DestroyTutorialCircle() { Remove(mTutorialCircle); }
    void DestroyTutorialBox() { Remove(mTutorialBox); }
    void DestroyTutorialGeneralMask() { Remove(mTutorialGeneralMask); }
    void DestroyTutorialFilter() { Remove(mTutorialFilter); }
    // Shows or hides an arrow beside a circle or box, which points at it.
    void EnableArrow(const Ref<SceneObject>& overlay, bool isLeft, bool isOn);
    // Moves and resizes a visible overlay, in real time.
    struct Motion {
        Nullable<Vector3> To; // absent if it stays where it is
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

    // --- A hand, which can demonstrate a gesture
    void DisplayTutorialCursor(const TutorialPlace& place, const Text& animation = {}, const Callback<>& shown = {});
    void DestroyTutorialCursor() { Remove(mTutorialCursor); }
    // Shows an arrow that grows downwards from the box.
    void DisplayTutorialFallPointerOnBox(Vector3 position, const Callback<>& shown = {});
    Routine FallPointerTweenAnimationRoutine(float height, float seconds);
    void DestroyTutorialFallPointer() { Remove(mTutorialFallPointer); }
    void AddTutorialArrow(const TutorialPlace& place, ARROWKIND kind = {},
                          const Callback<Ref<SceneObject>>& shown = {});
    void DestroyAllTutorialArrows();

    void DestroyAll();

protected:
    void FollowWindow(); // keeps the overlays in place when the game's window changes its shape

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
    Vector3 m_WindowPlace; // the position that the caller wants
    Vector2 m_WindowScale; // 0 for a window that is animated by itself
    Vector2 m_Screen;
    int32_t m_FramesToFollow = 0; // until the boxes have reached their new places
};
