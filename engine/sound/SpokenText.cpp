/*
 * Finds the current word by binary search, so the words must be sorted by 'from'.
 */
#include "SpokenText.h"
#include "engine/data/Describe.h"

int SpokenText::WordAt(double seconds) const {
    const auto next = std::upper_bound(words.begin(), words.end(), seconds, [](double time, const Word& word) { return time < word.from; });
    return int(next - words.begin()) - 1;
}

ASSET(SpokenText);
