#include "KivAccountUIInputField.h"
#include "engine/data/Describe.h"
#include "framework/account/KivAccountMessages.h"
#include <glib.h>
#include <sstream>

COMPONENT(KivAccountUIInputField);

void KivAccountUIInputField::OnCreate() {
    _inputField->changed.Add(this, &KivAccountUIInputField::Changed);
    _inputField->ended.Add(this, &KivAccountUIInputField::Ended);
}

void KivAccountUIInputField::Changed(const std::string& text) {
    _error->SetActive(false);
    std::string clean = text;
    if (_keeps == KivAccountKept::Names) clean = KivAccountValidation::CleanName(text);
    if (_keeps == KivAccountKept::NoBlanks) std::erase(clean, ' ');
    if (clean == text) return;
    _inputField->SetValue(clean);
    if (_keeps == KivAccountKept::NoBlanks) ShowError(KivAccountMessages::GetLocalizedMessage(KivAccountMessages::PasswordRequirementsNotMet));
}

bool KivAccountDialCodes::IsDialCodeValid(const std::string& dialCode) {
    std::istringstream all(World::Get().resources.Text(DialCodesFileName).value_or(""));
    for (std::string code; all >> code;)
        if (dialCode == "+" + code) return true;
    return false;
}

void KivAccountUIInputField::ShowError(const std::string& message) {
    _errorText->Set(message);
    _error->SetActive(true);
}

namespace KivAccountValidation {

bool IsEmailInputValid(const std::string& text) { return text.find('@') != text.npos && text.find('.') != text.npos; }
bool IsMobileNumberInputValid(const std::string& dialCode, const std::string& number) { return !dialCode.empty() && number.size() >= 4; }

std::string CleanName(const std::string& text) {
    std::string clean;
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
        const gunichar letter = g_utf8_get_char(at);
        if (g_unichar_isalnum(letter) || g_unichar_ismark(letter) || letter == ' ' || letter == '\'' || letter == 0x2019 || letter == '-') clean.append(at, std::size_t(g_utf8_next_char(at) - at));
    }
    return clean;
}

}
