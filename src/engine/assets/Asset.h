#pragma once

#include "engine/values/Text.h"

namespace engine {

// Base of what content holds and many users share: textures, sounds, templates, data. It lives as long as somebody
// holds it as a Shared, and with it what it holds itself.
class Asset {
public:
    virtual ~Asset() = default;

    // Of a loaded one the address, until code gives it another name.
    const Text& Name() const { return m_Name; }
    void SetName(Text name) { m_Name = std::move(name); }
    // True when its bundle was closed together with all that was loaded from it: caches should let it go.
    bool IsDestroyed() const { return m_Destroyed; }

protected:
    Asset() = default;
    Asset(const Asset& other) : m_Name(other.m_Name) {}
    Asset& operator=(const Asset&) = delete;

private:
    friend class Bundle;

    Text m_Name;
    bool m_Destroyed = false;
};

} // namespace engine
