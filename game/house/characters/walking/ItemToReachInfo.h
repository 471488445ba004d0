#pragma once
#include "engine/core/Ref.h"
#include "engine/core/Math.h"
#include <functional>
#include <optional>

namespace KivoWorld::House {

namespace Dialogue { class DialogueGraph; }

/// Asks a character to come somewhere, and says what it does there.
struct ItemToReachInfo {
    static constexpr int UNASSIGNED_BARK_ID = -1;
    /// Where that is now; nothing if nobody knows.
    using GetPositionDelegate = std::function<std::optional<Vec3>()>;

    Vec3 Position{0};
    GetPositionDelegate GetPosition;
    Ref<Dialogue::DialogueGraph> DialogueGraph;
    int BarkId = UNASSIGNED_BARK_ID;
    float Offset = 0;                               ///< how far to the side of it the character may stop
    bool Come = false;                              ///< no: a visit that goes on is over
    std::function<void()> OnPositionReached;
    bool ReachExactPosition = false;
    bool Minor = false;                             ///< can wait until the character has nothing better to do

    /// False if nobody knows where it is now.
    bool UpdatePosition() {
        if (!GetPosition) return true;
        const auto place = GetPosition();
        if (place) Position = *place;
        return place.has_value();
    }
};

/// A walk, from one floor to another if need be.
struct HousePositionChange {
    int FromFloor = 0;
    Vec3 From{0};
    int ToFloor = 0;
    Vec3 To{0};
};

}
