#pragma once
#include "engine/canvas/InputField.h"
#include "engine/text/Text.h"

/// What a field leaves of what is typed.
enum class KivAccountKept { All, Names, NoBlanks };
BOOST_DESCRIBE_ENUM(KivAccountKept, All, Names, NoBlanks)

/// A field of the account's pages, with a line below it for what is wrong.
class KivAccountUIInputField : public Component {
public:
    Event<> OnEndEdit;                                  ///< the parent has left it

    const std::string& GetText() const { return _inputField->Value(); }
    void SetText(const std::string& text) { _inputField->SetValue(text); }
    bool HasTextInputted() const { return GetText().find_first_not_of(" \t") != std::string::npos; }
    /// Until the next change.
    void ShowError(const std::string& message);
    void HideError() { _error->SetActive(false); }
    /// For a button that shows a hidden password.
    void ShowPassword(bool isShown) { _inputField->kind = isShown ? Input::Plain : Input::Masked; }

private:
    void OnCreate() override;
    void Changed(const std::string& text);
    void Ended(const std::string&, bool) { OnEndEdit(); }

    Ref<InputField> _inputField;
    Ref<SceneObject> _error;
    Ref<Text> _errorText;
    KivAccountKept _keeps = KivAccountKept::All;

    BOOST_DESCRIBE_CLASS(KivAccountUIInputField, (Component), (ShowPassword), (), (_inputField, _error, _errorText, _keeps))
};

/// The codes of all countries: the text KivAccountDialCodes.
struct KivAccountDialCodes {
    static constexpr char DialCodesFileName[] = "KivAccountDialCodes";
    /// "+86"
    static bool IsDialCodeValid(const std::string& dialCode);
};

namespace KivAccountValidation {
/// Holds "@" and "."; the server knows more.
bool IsEmailInputValid(const std::string& text);
bool IsMobileNumberInputValid(const std::string& dialCode, const std::string& number);
/// Letters of any script with their marks, digits, blanks, apostrophes and hyphens.
std::string CleanName(const std::string& text);
}
