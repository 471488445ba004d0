#pragma once
#include "KivAndroidNativePopUpLocalisation.h"
#include "engine/core/World.h"

enum class UserResponse { YES = 0, NO = 1 };
BOOST_DESCRIBE_ENUM(UserResponse, YES, NO)

/// A question in a window of the phone's own. The phone answers to the object of this name.
class KivAndroidNativePopUp : public Component {
public:
    Event<UserResponse> OnPopupComplete;

    /// False without the phone's help: nobody will answer.
    static bool CreateAndroidNativePopUp(const KivAndroidNativePopUpLocalisation::PopUpText& text);
    /// The phone's answer: the number of the button.
    void OnDialogPopUpCallBack(const std::string& button) { RaiseOnPopupComplete(button == "0" ? UserResponse::YES : UserResponse::NO); }
    /// The same for who knows the answer already.
    void RaiseOnPopupComplete(UserResponse answer) { OnPopupComplete(answer); }

    BOOST_DESCRIBE_CLASS(KivAndroidNativePopUp, (Component), (OnDialogPopUpCallBack), (), ())
};

/// Asks such questions, one at a time: for when nothing of the game is there yet.
class KivAndroidNativePopUpManager : public Tracked {
public:
    Event<UserResponse> OnUserResponded;

    void TriggerNativePopUp(const KivAndroidNativePopUpLocalisation::PopUpText& text);
    /// Tells the answer, with or without a question.
    void UserResponded(UserResponse answer) { OnUserResponded(answer); }

private:
    void OnDialogPopUpComplete(UserResponse answer);

    Ref<KivAndroidNativePopUp> _androidDialog;
};
