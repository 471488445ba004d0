/*
 * Queues what the window, a script or a test reports and turns it into key states and events once
 * a frame, in World's INPUT phase. It also hands addresses with a known scheme to the browser
 * callback.
 */
#include "Device.h"

static constexpr std::string_view OUTER_WORLD[] = {"http:", "https:", "mailto:", "tel:", "market:"};

Device::Device() {
    World::Get().During(World::INPUT, [this] { Deliver(); });
}

void Device::Deliver() {
    _down.reset();
    _up.reset();
    while (!_reports.empty()) {
        const std::size_t key = std::size_t(_reports.front().key);
        const bool isText = !_reports.front().text.empty(), isDown = _reports.front().isDown;
        // A second change of the same key ends the frame's delivery. Press and Release together
        // give WentDown now and WentUp a frame later; later reports wait too, which keeps their
        // order.
        if (!isText && isDown != _held[key] && (_down[key] || _up[key])) return;            // the rest waits for the next frame
        const Report report = std::move(_reports.front());
        _reports.pop_front();
        if (isText) {
            typed(report.text);
            continue;
        }
        if (isDown != _held[key]) (isDown ? _down : _up).set(key);
        _held.set(key, isDown);
        if (isDown) struck(report.key);
    }
}

bool Device::OpenAddress(const std::string& address) {
    // Without a colon, npos + 1 is 0 and the scheme stays empty, which the list refuses.
    std::string scheme = address.substr(0, address.find(':') + 1);
    for (char& letter : scheme) letter = char(std::tolower(static_cast<unsigned char>(letter)));
    if (std::ranges::find(OUTER_WORLD, scheme) == std::end(OUTER_WORLD)) {
        Log::Warning("Not an address that can be opened: " + address);
        return false;
    }
    if (browser) browser(address);
    else Log::Info("Opened " + address);
    return true;
}
