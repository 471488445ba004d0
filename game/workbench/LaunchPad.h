#pragma once
#include "engine/text/Text.h"

/// Starts the framework before everybody's eyes: a line for each thing that gets ready, which fills its ring when it is, and a letter on
/// it when the backend has sent something for it.
class LaunchPad : public Component {
public:
    Event<> launched;

private:
    void OnCreate() override;
    void OnStart() override;
    void Tick(const std::string& line);
    void TickLanguage(const std::string& module);
    void TickLaunch();
    void TickPost() { Tick("Post"); }
    void MissPost();
    void BringNews(const std::string&) { BringLetter("KivMyCenter"); }
    void BringVersion(const std::string& json);
    void BringLetter(const std::string& line);

    Ref<SceneObject> _lines;                        // by the names of what they wait for
    Ref<Text> _version;

    BOOST_DESCRIBE_CLASS(LaunchPad, (Component), (launched), (), (_lines, _version))
};
