#pragma once
#include "engine/core/Component.h"
#include "framework/core/base/KivDeepLinker.h"

namespace KivoWorld::Core::StartUp {

/// Decides where the game begins: at the splash screen or, when a link from outside asks for the activity board, in the house. Where parents
/// must agree to the terms first, nothing begins before that: no network, no statistics.
class DeepLinkChecker : public Component {
public:
    static constexpr char ACTIVITY_BOARD_KEY[] = "ActivityBoard";
    void CheckDeepLinks();

private:
    void OnStart() override;
    void OnModulesInitializedGoToActivityBoard();

    BOOST_DESCRIBE_CLASS(DeepLinkChecker, (Component), (), (), ())
};

/// The framework's way of saying that link. The checker has opened the house by then.
class DeepLinkToActivityBoard : public IKivDeepLinker {
public:
    std::string AccessPoint() const override { return DeepLinkChecker::ACTIVITY_BOARD_KEY; }
    void OnAccessPointTriggered() override;
};

/// For testers: a link that only says that it came.
class KivDeepLinkerTestAccessPoint : public IKivDeepLinker {
public:
    std::string AccessPoint() const override { return "TestAccessPoint"; }
    void OnAccessPointTriggered() override;
};

}
