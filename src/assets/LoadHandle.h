#pragma once

#include "engine/async/Callback.h"

// An asset that is being loaded, and its callback, which is called as soon as both are set.
template <class T>
class LoadHandle {
public:
    Text option;

    bool IsDone() const { return m_Asset && !m_Asset->IsDestroyed(); }
    const Shared<T>& GetAsset() const { return m_Asset; }
    void SetAsset(Shared<T> asset) {
        m_Asset = std::move(asset);
        m_OnLoadFinish(m_Asset);
    }
    void SetOnLoadFinish(Callback<Shared<T>> finished) {
        m_OnLoadFinish = std::move(finished);
        if (IsDone()) m_OnLoadFinish(m_Asset);
    }

private:
    Shared<T> m_Asset;
    Callback<Shared<T>> m_OnLoadFinish;
};
