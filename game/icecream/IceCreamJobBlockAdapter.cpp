/*
 * Keeps the stand going as a job block: launching it listens for the message that leads to the
 * title, and for the end of all steps, which starts the work flow anew. EndBlock and OnDestroy
 * both drop these listeners through LetGo before the base class does its part, so neither calls an
 * adapter that is over.
 */
#include "IceCreamJobBlockAdapter.h"
#include "common/sound/SoundPlayer.h"
#include "engine/data/Describe.h"
#include "game/core/messaging/MessageCenter.h"
#include "game/playables/session/adventure/Adventure.h"
#include "game/shell/catalogue/GameSession.h"
#include "game/shell/scenes/KwLoader.h"
#include "game/shell/scenes/SceneSwitcher.h"

namespace KivoWorld::IceCream {

using namespace Core::Messaging;
using namespace Core::SceneManagment;
COMPONENT(IceCreamJobBlockAdapter);

void IceCreamJobBlockAdapter::LaunchBlock(int input, const Handler<int>& onJobBlockEnds) {
    JobBlockInteger::LaunchBlock(input, onJobBlockEnds);
    auto& messages = MessageCenter::Instance();
    messages.AddUniqueEventListener(MessageID::Glc_GotoSplashScreen, this, &IceCreamJobBlockAdapter::GoBackToSplashScreen);
    // Passes on the present sound-effects setting at launch, as unmute when it is on and mute when
    // it is off.
    messages.TriggerEvent(KivCommon::SoundPlayer::SfxGameSettingsState() ? MessageID::DES_CharacterSoundUnMute : MessageID::DES_CharacterSoundMute, nullptr, MessageReceiverID::DES_MESSAGE);
    _glacimo->OnFinishAllStep.Add(this, &IceCreamJobBlockAdapter::HandleOnFinishAllStep);
}

void IceCreamJobBlockAdapter::EndBlock() {
    LetGo();
    JobBlockInteger::EndBlock();
}

void IceCreamJobBlockAdapter::OnDestroy() {
    LetGo();
    JobBlockInteger::OnDestroy();
}

void IceCreamJobBlockAdapter::LetGo() {
    MessageCenter::Instance().RemoveEventListener(MessageID::Glc_GotoSplashScreen, this, &IceCreamJobBlockAdapter::GoBackToSplashScreen);
    // Runs a second time when the block is ended and then destroyed; by then the stand may be
    // gone, hence the test.
    if (_glacimo) _glacimo->OnFinishAllStep.Remove(this, &IceCreamJobBlockAdapter::HandleOnFinishAllStep);
}

void IceCreamJobBlockAdapter::GoBackToSplashScreen() {
    // The session and the adventure are ended before the scene changes, and the loader type is set
    // ahead of the switch it is meant for.
    Data::Manager::GameSession::Instance().EndSession();
    Playables::Adventure::DestroySingleton();
    KwLoader::UseLoaderType() = LoaderType::From_AnyTypeGames_To_Menu;
    SceneSwitcher::ForceSwitchScene(SceneID::SplashScreen);
}

}
