#include "engine/values/Static.h"

namespace engine {

namespace {
// Plain storage, since statics register themselves before main.
constinit Statics* s_Last = nullptr;
} // namespace

Statics::Statics() : m_Next(std::exchange(s_Last, this)) {}

Statics::~Statics() {
    Statics** link = &s_Last;
    while (*link != this) link = &(*link)->m_Next;
    *link = m_Next;
}

void Statics::Reset() {
    for (Statics* one = s_Last; one; one = one->m_Next) one->Restart();
}

} // namespace engine
