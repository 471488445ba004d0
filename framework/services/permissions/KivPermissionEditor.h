#pragma once
#include "KivPermissionHandler.h"
#include "engine/canvas/Toggle.h"
#include "engine/text/Text.h"

/// On a computer: asks whoever sits there for the camera and the microphone, by a pop-up of our own, and remembers the answers. Photos are
/// allowed: a computer lets its user's programs save files.
class KivPermissionHelperEditor : public IKivPermissionHelper {
public:
    static constexpr char HasPermissionKeyPrefix[] = "HasPermission", RequestPermissionKeyPrefix[] = "RequestPermission";

    KivPermissionHelperEditor();
    void ShowAppSettings() override;
    bool HasPermission(const std::string& permission) override;
    bool CanRequestPermission(const std::string& permission) override;
    void RequestPermission(const std::string& permission) override;
    /// As if the owner had said so.
    static void Store(const std::string& permission, bool isAllowed);

private:
    void Answered(const std::string& permission, bool isAllowed);
};

/// The question.
class KivPermissionEditorRequestPopUp : public Component {
public:
    Event<const std::string&, bool> OnAnswered;         ///< the permission, and whether it is given

    void Show(const std::string& permission);
    void Allow() { Answer(true); }
    void Refuse() { Answer(false); }

private:
    void Answer(bool isAllowed);

    Ref<Text> _permissionText;
    std::string _permission;

    BOOST_DESCRIBE_CLASS(KivPermissionEditorRequestPopUp, (Component), (Allow, Refuse), (), (_permissionText))
};

/// What a phone would show in its own settings.
class KivPermissionEditorAppSettingsPopUp : public Component {
public:
    void ToggleCamera(bool isOn) { KivPermissionHelperEditor::Store(KivPermissionType::Camera, isOn); }
    void ToggleMicrophone(bool isOn) { KivPermissionHelperEditor::Store(KivPermissionType::Microphone, isOn); }
    void Close() { Object().Destroy(); }

private:
    void OnCreate() override;

    Ref<Toggle> _camera, _microphone;

    BOOST_DESCRIBE_CLASS(KivPermissionEditorAppSettingsPopUp, (Component), (ToggleCamera, ToggleMicrophone, Close), (), (_camera, _microphone))
};
