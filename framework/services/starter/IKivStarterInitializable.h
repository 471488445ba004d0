#pragma once

/// A part of the boot scene that gets ready before the film.
class IKivStarterInitializable {
public:
    virtual ~IKivStarterInitializable() = default;
    virtual void Initialize() = 0;
};
