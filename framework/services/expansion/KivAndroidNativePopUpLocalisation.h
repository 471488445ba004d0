#pragma once
#include <string>

/// Why the game needs the device's storage, in the device's language or English.
struct KivAndroidNativePopUpLocalisation {
    struct PopUpText { std::string Heading, MainText, Yes, No; };
    static PopUpText GetPopUpLocalisation();
};
