/*
 * Joins two times and a random number into one text.
 */
#include "GUIDGenerator.h"
#include "engine/core/DateTime.h"
#include "engine/core/Random.h"
#include "engine/core/World.h"

namespace KivCommon::GUIDGenerator {

std::string GetUniqueID() {
    const std::chrono::duration<double> date = DateTime::UtcNow().SinceYear1() - DateTime(1970, 1, 1, 8).SinceYear1();
    const auto whole = [](double seconds) { return static_cast<long long>(std::nearbyint(seconds)); };
    char text[64];
    // At most 16, 16 and 8 digits, two dashes and the closing zero make 43 characters, so the
    // buffer holds them.
    std::snprintf(text, sizeof text, "%llX-%llX-%X", whole(date.count()), whole(World::Get().time.now), Random().Between(0, std::numeric_limits<int>::max()));
    return text;
}

}
