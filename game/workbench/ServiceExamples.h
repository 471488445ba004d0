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

/// Shows how a service gets its button in the parents' centre, and gives it back.
class ServiceExampleBase : public Tracked {
public:
    explicit ServiceExampleBase(std::string id);
    void DisableService();

protected:
    /// A template's copy that bears the service's name.
    Ref<SceneObject> LoadServiceObject(const char* resource) const;
    void ShowServiceOverlay() { _serviceOverlay->Show(); }

    const std::string _id;

private:
    Ref<ExampleServiceOverlay> _serviceOverlay;
};

/// With a large button.
class PrimaryServiceExample : public ServiceExampleBase {
public:
    PrimaryServiceExample(const std::string& id, int order);
};

/// With a small one like all others.
class SecondaryServiceExample : public ServiceExampleBase {
public:
    SecondaryServiceExample(const std::string& id, int order);
};

/// With a small one of its own.
class CustomSecondaryServiceExample : public ServiceExampleBase {
public:
    CustomSecondaryServiceExample(const std::string& id, int order);
};

/// The parents' centre alone, with as many services as you like.
class KivMyCenterExample : public Component {
public:
    void AnimateInMyCenter();
    void AnimateOutMyCenter();
    void OpenMyCenter();
    void ShowMyCenterInstantly();
    void HideMyCenterInstantly();
    void AddPrimaryService() { Add(_primaryServiceExamples, "Big Placeholder "); }
    void AddSecondaryService() { Add(_secondaryExamples, "Small Placeholder "); }
    void AddCustomSecondaryService() { Add(_customExamples, "Own Placeholder "); }
    void RemovePrimaryService() { Remove(_primaryServiceExamples); }
    void RemoveSecondaryService() { Remove(_secondaryExamples); }

private:
    /// As the game does: with its own lines in the settings, and the account ready.
    void HandleOnUtilitiesAndModulesLaunched();
    static constexpr int FIRST_ORDER = 90;                  // behind the centre's own
    void OnStart() override;
    void OnDestroy() override;
    template <class T> static void Add(std::vector<std::unique_ptr<T>>& examples, const std::string& name) {
        const int count = int(examples.size());
        examples.push_back(std::make_unique<T>(name + std::to_string(count + 1), FIRST_ORDER + count));
    }
    static void Remove(auto& examples) {
        if (examples.empty()) return;
        examples.back()->DisableService();
        examples.pop_back();
    }

    std::vector<std::unique_ptr<PrimaryServiceExample>> _primaryServiceExamples;
    std::vector<std::unique_ptr<SecondaryServiceExample>> _secondaryExamples;
    std::vector<std::unique_ptr<CustomSecondaryServiceExample>> _customExamples;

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
