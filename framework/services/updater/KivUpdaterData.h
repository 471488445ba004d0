#pragma once
#include <boost/describe/class.hpp>
#include <string>

/// What the backend says about newer versions.
struct KivUpdaterData {
    struct AlertData {
        std::string title, message, buttonOkay, buttonCancel;
        bool hasTwoButtons = false;
        bool isRequired = false;                    ///< without the update the app can't be used
        std::string appStoreUrl;

        BOOST_DESCRIBE_CLASS(AlertData, (), (title, message, buttonOkay, buttonCancel, hasTwoButtons, isRequired, appStoreUrl), (), ())
    };
    AlertData core, gameCustomisable;

    BOOST_DESCRIBE_CLASS(KivUpdaterData, (), (core, gameCustomisable), (), ())
};

struct KivUpdaterDataValidator {
    /// Only the store's address must be there; whatever else lacks is told to the log.
    static bool ValidateAlertContent(const KivUpdaterData::AlertData& alert);
};
