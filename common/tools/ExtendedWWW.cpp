/*
 * Polls a download and sends it anew when it exceeds its time; an error, once set, is final.
 */
#include "ExtendedWWW.h"
#include "engine/core/World.h"

namespace KivCommon {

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
    if (timeSpent <= timeOut) return false;
    // With 8 retries there are nine requests in all, since the first is not counted.
    if (retries++ < maxRetries) {
        Begin();
        return false;
    }
    www->Abort();
    error = "Timed out";
    return true;
}

}
