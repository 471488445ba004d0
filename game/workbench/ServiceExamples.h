#pragma once
#include "engine/canvas/Button.h"
#include "engine/text/Text.h"
#include "framework/services/settings/KivGameSettings.h"

/// The page of a made-up service, with a name and a way out.
class ExampleServiceOverlay : public Component {
public:
    void Initialize(const std::string& name);
    void Show() { Object().SetActive(true); }
    void Hide() { Object().SetActive(false); }

private:
    Ref<Text> _serviceNameText;

    BOOST_DESCRIBE_CLASS(ExampleServiceOverlay, (Component), (Hide), (), (_serviceNameText))
};

/// Shows how a service gets its button in the parents' centre, and gives it back: a large one, a small one like all others, or one of its own.
class ServiceExample : public Tracked {
public:
    enum Kind { LARGE, SMALL, OWN };
    ServiceExample(std::string id, int order, Kind kind);
    void DisableService();

private:
    void Open() { _serviceOverlay->Show(); }

    const std::string _id;
    Ref<ExampleServiceOverlay> _serviceOverlay;
};

/// The parents' centre alone, with as many services as you like.
class KivMyCenterExample : public Component {
public:
    void AnimateInMyCenter();
    void AnimateOutMyCenter();
    void OpenMyCenter();
    void ShowMyCenterInstantly();
    void HideMyCenterInstantly();
    void AddPrimaryService() { Add(_primaryServiceExamples, "Big Placeholder ", ServiceExample::LARGE); }
    void AddSecondaryService() { Add(_secondaryExamples, "Small Placeholder ", ServiceExample::SMALL); }
    void AddCustomSecondaryService() { Add(_customExamples, "Own Placeholder ", ServiceExample::OWN); }
    void RemovePrimaryService() { Remove(_primaryServiceExamples); }
    void RemoveSecondaryService() { Remove(_secondaryExamples); }

private:
    using Examples = std::vector<std::unique_ptr<ServiceExample>>;
    void OnStart() override;
    void OnDestroy() override;
    static void Add(Examples& examples, const char* name, ServiceExample::Kind kind);
    static void Remove(Examples& examples);

    Examples _primaryServiceExamples, _secondaryExamples, _customExamples;

    BOOST_DESCRIBE_CLASS(KivMyCenterExample, (Component),
                         (AnimateInMyCenter, AnimateOutMyCenter, OpenMyCenter, ShowMyCenterInstantly, HideMyCenterInstantly, AddPrimaryService, AddSecondaryService,
                          AddCustomSecondaryService, RemovePrimaryService, RemoveSecondaryService), (), ())
};

/// Leads to another scene, whatever the framework has open.
class ExampleChangeSceneButton : public Component {
public:
    void GoToSceneScene(const std::string& scene);

    BOOST_DESCRIBE_CLASS(ExampleChangeSceneButton, (Component), (GoToSceneScene), (), ())
};

/// Asks the phone and its owner what the app may do, and writes down the answers.
class KivPermissionExample : public Component {
public:
    void Ask(const std::string& permission);
    void HasPermission(const std::string& permission);
    void CanRequestPermission(const std::string& permission);
    void ShowSettings();

private:
    void OnCreate() override;
    void Authorized(const std::string& permission) { Write(permission, "OnAuthorized"); }
    void Denied(const std::string& permission) { Write(permission, "OnDenied"); }
    void Write(const std::string& permission, const char* result);

    Ref<Text> _words;

    BOOST_DESCRIBE_CLASS(KivPermissionExample, (Component), (Ask, HasPermission, CanRequestPermission, ShowSettings), (), (_words))
};

/// Sends sample reports to every service. Its buttons are pale until the framework is launched.
class KivAnalyticsExample : public Component {
public:
    void LogEvent();
    void LogEventWithParameters();
    void StartTimedEvent();
    void StopTimedEvent();

private:
    void OnStart() override;
    void Launched();

    std::vector<Ref<Button>> _buttons;

    BOOST_DESCRIBE_CLASS(KivAnalyticsExample, (Component), (LogEvent, LogEventWithParameters, StartTimedEvent, StopTimedEvent), (), (_buttons))
};

/// Shows how a game adds lines of its own to the settings' page, and hears of them.
class KivGameSettingsExample : public Component {
    void OnStart() override;
    void AddLines();
    void CoreToggled(KivCoreGameSettingType setting, bool isOn);
    void Toggled(const std::string& id, bool isOn);
    void Tapped(const std::string& id);

    BOOST_DESCRIBE_CLASS(KivGameSettingsExample, (Component), (), (), ())
};
