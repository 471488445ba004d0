/*
 * Turns a name that was not found into a hint for an error message: the nearest known name, or all
 * of them when there are few.
 */
#include "Enum.h"
#include "Value.h"
#include <numeric>

static constexpr std::size_t FEW = 8;

/// How many letters must be added, taken away or changed to come from one name to the other.
static std::size_t Distance(std::string_view from, std::string_view to) {
    std::vector<std::size_t> row(to.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (std::size_t i = 0; i < from.size(); ++i) {
        std::size_t before = std::exchange(row[0], i + 1);
        for (std::size_t j = 0; j < to.size(); ++j) {
            const bool isSame = IsSameText(from.substr(i, 1), to.substr(j, 1), true);
            // The row holds distances to each beginning of 'to', and 'before' the one diagonally
            // above. "colr" to "color" is 1.
            before = std::exchange(row[j + 1], std::min({before + !isSame, row[j] + 1, row[j + 1] + 1}));
        }
    }
    return row.back();
}

std::string Likely(std::string_view wrong, const std::vector<std::string_view>& names) {
    std::string_view best;
    // Longer names may have more slips: four letters allow one, six allow two.
    std::size_t least = wrong.size() / 3 + 1;
    for (const std::string_view name : names)
        if (const std::size_t distance = Distance(wrong, name); distance < least) best = name, least = distance;
    if (!best.empty()) return " (" + std::string(best) + "?)";
    if (names.empty() || names.size() > FEW) return "";
    std::string all;
    for (const std::string_view name : names) all += (all.empty() ? " (" : ", ") + std::string(name);
    return all + ")";
}
