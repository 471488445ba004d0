/*
 * Moves a whole writing, finds letters by byte, and tests points against letters as effects have
 * left them.
 */
#include "Writing.h"
#include <algorithm>

void Writing::MoveBy(Vec2 way) {
    const auto move = [&](Box& box) { box.from += way; box.to += way; };
    for (Letter& letter : letters) {
        move(letter.cell);
        move(letter.ink);
        letter.baseline += way.y;
        // Corners start again from the moved ink, so earlier changes by effects are lost.
        letter.SetFlat();
    }
    for (TextLine& line : lines) {
        move(line.area);
        line.baseline += way.y;
    }
    for (Mark& mark : marks) mark.pen += way;
}

// A byte inside a letter gives the next one; past the last, the count of letters.
std::size_t Writing::LetterFrom(std::size_t byte) const {
    const auto isBefore = [](const Letter& letter, std::size_t wanted) { return letter.byte < wanted; };
    return std::size_t(std::lower_bound(letters.begin(), letters.end(), byte, isBefore) - letters.begin());
}

bool Letter::Has(Vec2 point) const {
    // The ink as it stands now is taken for a straight one that was moved, turned and stretched.
    const Vec2 right = corners[3] - corners[2], up = corners[0] - corners[2], way = point - corners[2];
    const float area = right.x * up.y - right.y * up.x;
    // Ink squashed to a line holds no point, and would divide by zero.
    if (area == 0) return false;
    const Vec2 share((way.x * up.y - way.y * up.x) / area, (right.x * way.y - right.y * way.x) / area);
    return cell.Has(ink.At(share));
}
