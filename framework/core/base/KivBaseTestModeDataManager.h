#pragma once
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <string>

enum class KivBaseTestModeTierType { Production = 0, Preview = 1, Staging = 2 };
BOOST_DESCRIBE_ENUM(KivBaseTestModeTierType, Production, Preview, Staging)

struct KivBaseTestModeData {
    bool isTestModeEnabled = false;
    KivBaseTestModeTierType testModeTierType = KivBaseTestModeTierType::Production;

    BOOST_DESCRIBE_CLASS(KivBaseTestModeData, (), (isTestModeEnabled, testModeTierType), (), ())
};

/// Keeps the test mode from one start to the next, in a form that nobody stumbles over. Each change is kept at once.
class KivBaseTestModeDataManager {
public:
    /// As it was kept, or on where the configuration wants it. While it is off, the app speaks with the children's server.
    void LoadData();
    const KivBaseTestModeData& Data() const { return _data; }
    void SetIsEnabled(bool isEnabled);
    void SetTierType(KivBaseTestModeTierType tierType);
    static bool IsForcedModeOn();

private:
    static std::string XORencrypt(const std::string& text, const std::string& key);
    static std::string XORdecrypt(const std::string& text, const std::string& key);
    void SaveData() const;

    KivBaseTestModeData _data;
};
