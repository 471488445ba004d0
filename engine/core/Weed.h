#pragma once
#include <vector>

/// Takes out of a list what is over. It goes when the list is whole again, since what it held may add others as it ends.
template <class T, class IsOver> void Weed(std::vector<T>& all, const IsOver& isOver) {
    std::vector<T> gone;
    std::erase_if(all, [&](const T& one) { return isOver(one) && (gone.push_back(one), true); });
}
