#pragma once
#include "engine/text/Text.h"
#include "framework/account/KivAccount.h"

/// The parents' account without the game: its pages and messages, and what a game can ask of it.
class KivAccountExample : public Component {
public:
    void OpenLandingPage();
    void ShowStarter();
    void OpenEmailResetPassword();
    void ShowPopUp();
    void PlayLoginGuidance();
    void UploadGameData(const std::string& gameData);
    void DownloadGameData();
    void ValidateAddress(const std::string& email);
    void LogOutUser();

private:
    void OnStart() override;
    void OnDestroy() override;
    void Launched();
    void OpenAccount();
    void SendInstructions();
    void ClosePopUp();
    void Answered(int code) { Write("The server answers " + std::to_string(code)); }
    void Write(const std::string& words) { _words->Set(words); }

    Ref<Text> _words, _messages;                        // the latter shows all of the account's messages

    BOOST_DESCRIBE_CLASS(KivAccountExample, (Component),
                         (OpenLandingPage, ShowStarter, OpenEmailResetPassword, ShowPopUp, PlayLoginGuidance, UploadGameData, DownloadGameData, ValidateAddress, LogOutUser), (),
                         (_words, _messages))
};
