/*
 * Notifies the subscribers of an object's end and then completes both subjects.
 */
#include "core/types/Disposable.h"

namespace Types {

void Disposable::End(bool disposing) {
    // After Dispose(), the destructor stops here and notifies nobody again.
    if (m_Disposed) return;
    if (disposing) m_OnDisposeManaged.Next();
    m_OnDisposeUnManaged.Next();
    m_OnDisposeManaged.Complete();
    m_OnDisposeUnManaged.Complete();
    m_Disposed = true;
}

} // namespace Types
