#pragma once
#include "engine/core/World.h"

enum class UserResponse { YES = 0, NO = 1 };
BOOST_DESCRIBE_ENUM(UserResponse, YES, NO)

/// A question in a window of the phone's own, for when nothing of the game is there yet. One at a time.
class KivAndroidNativePopUp : public Component {
public:
    struct PopUpText { std::string Heading, MainText, Yes, No; };

    /// Without the phone's help nobody answers.
    static void Show(const PopUpText& text, const Handler<UserResponse>& answer);
    /// Why the storage is needed, in the device's language or English.
    static PopUpText GetPopUpLocalisation();
    /// The phone's answer: the number of the button.
    void OnDialogPopUpCallBack(const std::string& button) { RaiseOnPopupComplete(button == "0" ? UserResponse::YES : UserResponse::NO); }
    /// The same for who knows the answer already.
    void RaiseOnPopupComplete(UserResponse answer);

private:
    Event<UserResponse> _onPopupComplete;

    BOOST_DESCRIBE_CLASS(KivAndroidNativePopUp, (Component), (OnDialogPopUpCallBack), (), ())
};
