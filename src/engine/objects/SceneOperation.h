#pragma once

#include "engine/async/Wait.h"

#include <memory>

namespace engine {

// The loading or unloading of a scene. It always ends, even if there is no such scene.
//     co_await Scenes::Load("TitleScene");
class SceneOperation {
public:
    // Creates an operation that is already done.
    SceneOperation() = default;

    bool IsDone() const { return !m_Done || *m_Done; }
    auto operator co_await() const {
        return TestWait([operation = *this] { return operation.IsDone(); }, true);
    }

private:
    friend class Scenes;
    static SceneOperation Begin() {
        SceneOperation operation;
        operation.m_Done = std::make_shared<bool>(false);
        return operation;
    }
    void End() const { *m_Done = true; }

    std::shared_ptr<bool> m_Done;
};

} // namespace engine
