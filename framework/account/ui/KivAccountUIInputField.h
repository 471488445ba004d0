#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/InputField.h"
#include "engine/data/Blank.h"
#include "engine/text/Text.h"

/// A field of the account's pages, with a line below it for what is wrong.
class KivAccountUIInputField : public Component {
public:
    Event<> OnSelected, OnDeselected;                   ///< the parent types into it; has left it

    const std::string& GetText() const { return _inputField->Value(); }
    void SetText(const std::string& text) { _inputField->SetValue(text); }
    bool HasTextInputted() const { return !IsBlank(GetText()); }
    /// Until the next change, or for some seconds.
    void ShowError(const std::string& message, double seconds = 0);
    void HideError() { _error->SetActive(false); }

protected:
    void OnCreate() override;
    virtual void HandleOnInputFieldValueChanged(const std::string&) { HideError(); }

    Ref<InputField> _inputField;

private:
    void Selected() { OnSelected(); }
    void Deselected(const std::string&, bool) { OnDeselected(); }

    Ref<SceneObject> _error;
    Delay _errorTime;
    Ref<Text> _errorText;

    BOOST_DESCRIBE_CLASS(KivAccountUIInputField, (Component), (), (_inputField), (_error, _errorText))
};

/// For words, below a title. Its hint gives way to what is typed.
class KivAccountUIInputFieldDynamicTitle : public KivAccountUIInputField {
protected:
    void HandleOnInputFieldValueChanged(const std::string& text) override;

private:
    bool _cleanSpecialCharacters = false;               // as for names

    BOOST_DESCRIBE_CLASS(KivAccountUIInputFieldDynamicTitle, (KivAccountUIInputField), (), (), (_cleanSpecialCharacters))
};

/// Takes no blanks, and says so.
class KivAccountUIInputFieldPassword : public KivAccountUIInputFieldDynamicTitle {
public:
    /// For the button that shows what is hidden.
    void ShowPassword(bool isShown) { _inputField->kind = isShown ? Input::Plain : Input::Masked; }

private:
    void HandleOnInputFieldValueChanged(const std::string& text) override;

    BOOST_DESCRIBE_CLASS(KivAccountUIInputFieldPassword, (KivAccountUIInputFieldDynamicTitle), (ShowPassword), (), ())
};

/// A country's code, after a plus that is as pale as the hint until there is one.
class KivAccountUIInputFieldDialCode : public KivAccountUIInputFieldDynamicTitle {
    void OnCreate() override;
    void HandleOnInputFieldValueChanged(const std::string& text) override;

    Ref<Text> plusText;
    Color plusTextSelectedColor, plusTextDefaultColor;

    BOOST_DESCRIBE_CLASS(KivAccountUIInputFieldDialCode, (KivAccountUIInputFieldDynamicTitle), (), (), (plusText, plusTextSelectedColor))
};

/// Boxes for a code, filled by an invisible field that lies over them.
class KivAccountUIInputFieldNumberValidation : public KivAccountUIInputField {
public:
    Event<const std::string&> OnInputFieldFilled;       ///< when all boxes are full
    void ClearText();

private:
    void HandleOnInputFieldValueChanged(const std::string& code) override;
    Ref<SceneObject> _digits;

    BOOST_DESCRIBE_CLASS(KivAccountUIInputFieldNumberValidation, (KivAccountUIInputField), (), (), (_digits))
};

/// Of a page with fields. While somebody types, it dims what lies behind them and makes room for the keyboard, and the keys tab and enter lead to
/// the next field; from the last one enter presses the page's button.
class KivAccountUIInputFieldController : public Component {
public:
    Event<> OnEndEdit;                                  ///< the parent has left a field

private:
    void OnCreate() override;
    void OnLateUpdate() override;
    void InputFieldOnSelected() { _inputFieldFocusedOverlay->SetActive(true); }
    void InputFieldOnDeselected();
    void FocusNextField(const Ref<InputField>& field, bool isEnter);

    Ref<SceneObject> _inputFieldFocusedOverlay;
    Ref<SceneObject> _inputFieldsContainer;             // what moves above the keyboard
    Ref<Button> _enter;                                 // none where a slip can't be taken back
    float _lift = 0;
    Ref<InputField> _typedInto;                         // in the frame before: enter closes a field

    BOOST_DESCRIBE_CLASS(KivAccountUIInputFieldController, (Component), (OnEndEdit), (), (_inputFieldsContainer, _enter))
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
inline constexpr std::size_t MinDialCodeLength = 1, MinNumberLength = 4;    // characters
bool IsMobileNumberInputValid(const std::string& dialCode, const std::string& number);
/// Letters of any script with their marks, digits, blanks, apostrophes and hyphens.
std::string CleanName(const std::string& text);
}
