/*
 * Builds the owner of an object that already sits 48 bytes into a block, with the count placed in
 * the space before it, so one allocation serves both.
 */
#include "engine/values/Shared.h"

namespace engine::detail {

SharedOwner::SharedOwner(const SharedOwner& other) noexcept = default;
SharedOwner& SharedOwner::operator=(const SharedOwner& other) noexcept = default;
SharedOwner& SharedOwner::operator=(SharedOwner&& other) noexcept = default;
SharedOwner::~SharedOwner() = default;

namespace {

// Returns the control block in front of the object.
template <class U>
struct BlockAllocator {
    using value_type = U;

    explicit BlockAllocator(void* block) : Block(block) {}
    template <class Other>
    BlockAllocator(const BlockAllocator<Other>& other) : Block(other.Block) {}

    U* allocate(size_t) {
        // Compilation fails if the library's control block would reach into the object behind the
        // header.
        static_assert(sizeof(U) <= SharedHeader);
        return static_cast<U*>(Block);
    }
    // Frees header and object together. The count lives in this block, so it's released only after
    // the last weak pointer is gone, while the destroy function has run earlier.
    void deallocate(U* block, size_t) { ::operator delete(block); }
    template <class Other>
    bool operator==(const BlockAllocator<Other>& other) const {
        return Block == other.Block;
    }

    void* Block;
};

} // namespace

std::shared_ptr<void> ShareObject(void* block, void (*destroy)(void* object)) {
    return {static_cast<void*>(static_cast<char*>(block) + SharedHeader), destroy, BlockAllocator<char>(block)};
}

} // namespace engine::detail
