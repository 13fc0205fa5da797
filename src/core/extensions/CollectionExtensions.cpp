/*
 * Tests, flips and packs lists of bits; for an empty list, Any is false, All is true and the
 * packed list is empty.
 */
#include "core/extensions/CollectionExtensions.h"

namespace Extensions {

template <class Word>
static List<Word> Packed(const std::vector<bool>& bits) {
    constexpr size_t Width = sizeof(Word) * 8;
    // Rounds up to whole words: 33 bits need two 32-bit words, and bit 32 becomes the lowest of
    // the second.
    List<Word> words = List<Word>::OfSize((bits.size() + Width - 1) / Width);
    for (size_t i = 0; i < bits.size(); ++i)
        if (bits[i]) words[i / Width] |= Word(1) << i % Width;
    return words;
}

bool Any(const std::vector<bool>& bits) { return std::find(bits.begin(), bits.end(), true) != bits.end(); }
bool All(const std::vector<bool>& bits) { return std::find(bits.begin(), bits.end(), false) == bits.end(); }

void Flip(std::vector<bool>& bits, int index) {
    // The cast turns negative indices into huge ones, so one comparison covers both ends.
    if (static_cast<size_t>(index) >= bits.size()) ThrowIndex(index, bits.size());
    bits[index] = !bits[index];
}

List<uint32_t> ToInt32(const std::vector<bool>& bits) { return Packed<uint32_t>(bits); }
List<uint64_t> ToInt64(const std::vector<bool>& bits) { return Packed<uint64_t>(bits); }

} // namespace Extensions
