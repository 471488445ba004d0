/*
 * Tidies what is typed into the account's fields, shows what is wrong below them, and keeps the
 * field in use above the keyboard. Each change reaches the virtual HandleOnInputFieldValueChanged,
 * where a derived class first lets its base act, which hides the old error, and then adds its own
 * step. The controller follows a page's fields through OnSelected and OnDeselected and looks at
 * keys and keyboard once a frame.
 */
#include "KivAccountUIInputField.h"
#include "engine/data/Describe.h"
#include "engine/device/Device.h"
#include "engine/draw/Stage.h"
#include "framework/account/KivAccountMessages.h"
#include <glib.h>
#include <sstream>

BASE(KivAccountUIInputField);
COMPONENT(KivAccountUIInputFieldDynamicTitle);
COMPONENT(KivAccountUIInputFieldPassword);
COMPONENT(KivAccountUIInputFieldDialCode);
COMPONENT(KivAccountUIInputFieldNumberValidation);
COMPONENT(KivAccountUIInputFieldController);

static constexpr double NOTICE = 4;                      // seconds to read what has put itself right

// One field

void KivAccountUIInputField::OnCreate() {
    _inputField->begun.Add(this, &KivAccountUIInputField::Selected);
    _inputField->changed.Add(this, &KivAccountUIInputField::HandleOnInputFieldValueChanged);
    _inputField->ended.Add(this, &KivAccountUIInputField::Deselected);
}

void KivAccountUIInputField::ShowError(const std::string& message, double seconds) {
    _errorText->Set(message);
    _error->SetActive(true);
    // A delay left from an earlier notice would otherwise hide this newer message too soon. With 0
    // seconds none is started, and the message stays until the next change.
    _errorTime.Cancel();
    if (seconds > 0) _errorTime = After(seconds, this, &KivAccountUIInputField::HideError);
}

void KivAccountUIInputFieldDynamicTitle::HandleOnInputFieldValueChanged(const std::string& text) {
    KivAccountUIInputField::HandleOnInputFieldValueChanged(text);
    if (!_cleanSpecialCharacters) return;
    if (const std::string clean = KivAccountValidation::CleanName(text); clean != text) SetText(clean);
}

void KivAccountUIInputFieldPassword::HandleOnInputFieldValueChanged(const std::string& text) {
    // The base hides the error, so it must run before ShowError below. "ab c" becomes "abc", and
    // the notice stands for 4 seconds.
    KivAccountUIInputFieldDynamicTitle::HandleOnInputFieldValueChanged(text);
    std::string clean = text;
    if (!std::erase(clean, ' ')) return;
    SetText(clean);
    ShowError(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::PasswordRequirementsNotMet), NOTICE);
}

void KivAccountUIInputFieldDialCode::OnCreate() {
    KivAccountUIInputFieldDynamicTitle::OnCreate();
    // Read before the handler runs, since that may paint over it. The call then fits the plus to a
    // text the field already holds.
    plusTextDefaultColor = plusText->color;
    HandleOnInputFieldValueChanged(GetText());
}

void KivAccountUIInputFieldDialCode::HandleOnInputFieldValueChanged(const std::string& text) {
    KivAccountUIInputFieldDynamicTitle::HandleOnInputFieldValueChanged(text);
    plusText->color = text.empty() ? plusTextDefaultColor : plusTextSelectedColor;
}

void KivAccountUIInputFieldNumberValidation::ClearText() {
    SetText("");
    HandleOnInputFieldValueChanged("");                 // the field is silent while it tells of a change
}

void KivAccountUIInputFieldNumberValidation::HandleOnInputFieldValueChanged(const std::string& code) {
    KivAccountUIInputField::HandleOnInputFieldValueChanged(code);
    const auto boxes = _digits->Children();
    // The number of boxes is the length of the code. With "12" in four boxes the first two show 1
    // and 2, the others are emptied, and the third has the focus mark; a full code leaves none
    // marked.
    for (std::size_t i = 0; i < boxes.size(); ++i) {
        boxes[i]->Find("Figure")->Get<Text>()->Set(i < code.size() ? code.substr(i, 1) : "");
        boxes[i]->Find("Focus")->SetActive(i == code.size());
    }
    if (code.size() < boxes.size()) return;
    _inputField->End(false);                                // else what is typed on would be another code
    OnInputFieldFilled(std::string(code));
}

// All of a page

void KivAccountUIInputFieldController::OnCreate() {
    _inputFieldFocusedOverlay = Object().Find("Dim");
    for (const auto& field : Object().GetAllBelow<KivAccountUIInputField>(true)) {
        field->OnSelected.Add(this, &KivAccountUIInputFieldController::InputFieldOnSelected);
        field->OnDeselected.Add(this, &KivAccountUIInputFieldController::InputFieldOnDeselected);
    }
}

void KivAccountUIInputFieldController::InputFieldOnDeselected() {
    _inputFieldFocusedOverlay->SetActive(false);
    OnEndEdit();
}

void KivAccountUIInputFieldController::FocusNextField(const Ref<InputField>& field, bool isEnter) {
    // From the first of three fields both keys lead to the second. From the third, tab goes round
    // to the first, while enter clicks the button if there is a usable one. A field that isn't on
    // this page changes nothing.
    const auto fields = Object().GetAllBelow<InputField>();
    const auto at = std::ranges::find(fields, field);
    if (at == fields.end()) return;
    if (at + 1 != fields.end()) at[1]->Focus();
    else if (!isEnter) fields.front()->Focus();
    else if (_enter && _enter->IsUsable()) _enter->Click();
}

void KivAccountUIInputFieldController::OnLateUpdate() {
    if (The<Device>().WentDown(Key::Tab)) FocusNextField(InputField::Focused(), false);
    // Enter has already closed the field, so the one remembered from the frame before is used;
    // _typedInto may be renewed only after this line.
    if (The<Device>().WentDown(Key::Enter) && _typedInto && !InputField::Focused()) FocusNextField(_typedInto, true);
    _typedInto = InputField::Focused();
    const float keyboard = The<Device>().keyboardHeight;
    float lift = 0;
    if (keyboard > 0 && _typedInto && _typedInto->Object().IsBelow(Object())) {
        // With the line below it that says what is wrong. Both are pixels; a unit of the page is as many as its canvas says.
        const SceneObject& field = _typedInto->Object().GetAbove<KivAccountUIInputField>()->Object();
        const Box area = field.Bounds();
        const auto foot = The<Stage>().ToPixels(field, Vec3(area.from, 0)), head = The<Stage>().ToPixels(field, Vec3(area.to, 0));
        if (foot && head) {
            const float pixels = (head->y - foot->y) / (area.to.y - area.from.y);
            // The foot is measured with the page already lifted, so the present lift is added
            // back. A field 100 units high from pixel 300 to 500 has 2 pixels a unit; a keyboard
            // of 700 gives 400 / 2 + 24 = 224. In the next frame the foot is at 748, and -24 + 224
            // + 24 is 224 again, so the page rests.
            lift = std::max(0.0f, (keyboard - foot->y) / pixels + _lift + 24);
        }
    }
    if (lift == _lift) return;
    _inputFieldsContainer->position.y += lift - _lift;
    _lift = lift;
    Object().Find("Header/Title")->SetActive(lift == 0);    // it would look out from behind
}

// What they hold

bool KivAccountDialCodes::IsDialCodeValid(const std::string& dialCode) {
    // The codes stand without a plus, parted by white space: "86" in the text matches "+86". If
    // there is no text, no code is valid.
    std::istringstream all(World::Get().resources.Text(DialCodesFileName).value_or(""));
    for (std::string code; all >> code;)
        if (dialCode == "+" + code) return true;
    return false;
}

namespace KivAccountValidation {

bool IsEmailInputValid(const std::string& text) { return text.find('@') != text.npos && text.find('.') != text.npos; }
bool IsMobileNumberInputValid(const std::string& dialCode, const std::string& number) { return dialCode.size() >= MinDialCodeLength && number.size() >= MinNumberLength; }

// Expects valid UTF-8, as GLib's functions do, and copies whole characters: "a_b!" becomes "ab".
// Marks are kept for letters written as a base and an accent; 0x2019 is the curved apostrophe.
std::string CleanName(const std::string& text) {
    std::string clean;
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
        const gunichar letter = g_utf8_get_char(at);
        if (g_unichar_isalnum(letter) || g_unichar_ismark(letter) || letter == ' ' || letter == '\'' || letter == 0x2019 || letter == '-') clean.append(at, std::size_t(g_utf8_next_char(at) - at));
    }
    return clean;
}

}
