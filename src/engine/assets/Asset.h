#pragma once

#include "engine/values/Text.h"

namespace engine {

// The base class of content that is shared: textures, sounds, templates, data. An asset, and everything that it refers
// to, stays loaded as long as a Shared refers to it.
class Asset {
public:
    virtual ~Asset() = default;

    // The address from which it was loaded (for Resources only its last part), unless code has set another name.
    const Text& Name() const { return m_Name; }
    void SetName(Text name) { m_Name = std::move(name); }
    // True if its bundle was closed together with everything loaded from it. Caches should drop the asset then.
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
