#pragma once

namespace KivoWorld::Core::Base {

/// What knows how far the child has come in it.
class IGamePercentage {
public:
    virtual ~IGamePercentage() = default;
    virtual float GetGamePercentage() const = 0;    ///< from 0 to 1
};

}
