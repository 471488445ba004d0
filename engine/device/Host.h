#pragma once
#include <boost/describe/enum.hpp>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct HostValue;
/// A class or object on the phone's side of the bridge, asked for a method or a field by name. Ours may be handed over too; the
/// phone calls them on any thread.
using HostObject = std::function<HostValue(const std::string& member, const std::vector<HostValue>& arguments)>;
struct HostValue : std::variant<std::monostate, bool, int, std::string, HostObject> {
    using variant::variant;
    const std::string& Text() const { return std::get<std::string>(*this); }
};

enum class Platform { Android, IPhone, Desktop };
BOOST_DESCRIBE_ENUM(Platform, Android, IPhone, Desktop)

/// The device around the app. It says that it is an Android phone, and stands in for the classes that the app would find there.
class Host {
public:
    /// What the settings remember when this app was given a language of its own.
    static constexpr char LANGUAGE_KEY[] = "HostLanguage";

    Host();

    Platform platform = Platform::Android;
    std::string locale;                             ///< "en_GB", "zh_Hant_TW": the system's, unless a script or test sets it
    std::map<std::string, HostObject> classes;      ///< by full name; a test puts its own here

    /// The English name of the locale's language: "Chinese". Empty for one that the table lacks.
    std::string Language() const;
    /// By its English name or as a locale.
    void SetLanguage(const std::string& language);

    /// Throws if the phone has no such class.
    HostValue Call(const std::string& className, const std::string& member, const std::vector<HostValue>& arguments = {}) const;
    /// The phone's answer, from any thread: calls a described operation of the object with this name, on the main thread, at the
    /// beginning of the next frame.
    static void Reply(std::string object, std::string operation, std::string text);

    /// For the source file of a stand-in: every host has the class from its beginning.
    static bool StandIn(const std::string& className, HostObject object);
};
