#pragma once

/// What shows the things below it flat on the screen, in a size of its own that comes with the screen.
class Flat {
public:
    virtual ~Flat() = default;
};
