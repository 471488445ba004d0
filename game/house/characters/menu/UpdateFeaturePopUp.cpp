/*
 * Shows a translated announcement and remembers that it was answered. The button and a tap on the
 * object itself both lead to AnyClick, which stores the setting and then asks for the pop-up to be
 * destroyed. MainUiController reads that setting before it asks for the pop-up again.
 */
#include "engine/data/Describe.h"
#include "engine/device/Settings.h"
#include "framework/services/popup/KivGenericPopupUI.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/house/characters/menu/MainUiController.h"
#include "game/shell/languages/LanguageManager.h"

namespace KivoWorld::House {

using Core::Messaging::MessageCenter, Core::Messaging::MessageID, Core::Messaging::MessageReceiverID;

/// Presents something new, once, on the pop-up beside it. Any tap is the answer.
class UpdateFeaturePopUp : public Component {
    void OnCreate() override;
    void OnPointerClick(Touch&) override { AnyClick(); }
    void Answered(bool) { AnyClick(); }
    void AnyClick();

    std::string _textTitle, _textContent;           // as the translations know them
    std::string _textTips;                          // data files may hold it; it stays hidden
    bool _isAnswered = false;

    BOOST_DESCRIBE_CLASS(UpdateFeaturePopUp, (Component), (), (), (_textTitle, _textContent, _textTips))
};
COMPONENT(UpdateFeaturePopUp);

void UpdateFeaturePopUp::OnCreate() {
    using Core::Localization::LocalizeStringManager;
    const auto popUp = Get<KivGenericPopupUI>();
    popUp->SetupPopupAndShow(KivGenericPopupConfiguration(MainUiController::Words(LocalizeStringManager::Translate(_textTitle), LocalizeStringManager::Translate(_textContent)), LocalizeStringManager::Translate("Ok"), HeaderIcons::Kivo_Mibu_Wave, "", true, false));
    popUp->OnPopupButtonOneTapped.Add(this, &UpdateFeaturePopUp::Answered);
}

void UpdateFeaturePopUp::AnyClick() {
    // One tap may arrive both as button and as click. The first call gets false back and goes on;
    // a second gets true and stops.
    if (std::exchange(_isAnswered, true)) return;
    The<Settings>().Set(MainUiController::FEATURE_POP_UP, std::int64_t(1));
    // Saved before the pop-up goes, so the answer does not depend on anything that happens after
    // it.
    The<Settings>().Save();
    MessageCenter::Instance().TriggerEvent(MessageID::DES_DestroyPopUp, MessageReceiverID::DES_MESSAGE);
}

}
