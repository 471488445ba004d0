#include "ExtendedWWW.h"
#include "engine/core/World.h"

namespace KivCommon {

static constexpr double TIME_OUT = 3;                       // seconds
static constexpr int MAX_RETRIES = 8;

ExtendedWWW::ExtendedWWW(std::string url) : url(std::move(url)) { Begin(); }

void ExtendedWWW::Begin() {
    www = std::make_unique<HttpRequest>(url);
    www->Send();
    timeSpent = 0;
}

bool ExtendedWWW::isDone() {
    if (!error.empty()) return true;
    timeSpent += World::Get().time.delta;
    if (www->IsDone()) {
        error = www->Error();
        return true;
    }
    if (timeSpent <= TIME_OUT) return false;
    if (retries == MAX_RETRIES) {
        www->Abort();
        error = "Timed out";
        return true;
    }
    ++retries;
    Begin();
    return false;
}

}
