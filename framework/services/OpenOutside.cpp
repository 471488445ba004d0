/*
 * Hands an address to the device only if it starts with one of three lower-case schemes; anything
 * else is just logged.
 */
#include "OpenOutside.h"
#include "engine/device/Device.h"
#include "framework/core/log/KivLogger.h"

void OpenOutside(const std::string& address) {
    for (const char* scheme : {"https://", "http://", "market://"})
        if (address.starts_with(scheme)) { The<Device>().OpenAddress(address); return; }
    KivLogger::LogWarning("OpenOutside", "This is no address of a page or a store: " + address);
}
