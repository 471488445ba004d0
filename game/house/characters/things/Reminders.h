#pragma once
#include "game/core/messaging/MessageBundle.h"
#include "engine/core/Component.h"

namespace KivoWorld::House {

/// Reminds the child of the game menu, until it has opened that once in its life.
class Reminders : public Component {
public:
    static constexpr char MENU_OPENED_KEY[] = "MenuOpenedKey";
    static constexpr float MIN_REMINDING_TIME = 5;

    struct Entry {
        float OncePerXSeconds = 10;
        Core::Messaging::MessageBundle Message;
        Event<int> CheckRemindCondition;            ///< time to ask whether it is needed: to be answered by one of the checks below
        BOOST_DESCRIBE_CLASS(Entry, (), (OncePerXSeconds, Message, CheckRemindCondition), (), ())
    };

    // By the place of the entry.
    void CheckMainMenuOpened(int index);
    /// Says nothing in the child's first time; it only waits on.
    void CheckMainMenuNeverOpened(int index);

private:
    void OnEnable() override;
    void OnDisable() override;
    void OnGameMenuOpened();
    void SendEventAndRemindMeOnceMore(int index);
    Routine Remind(int index);

    std::vector<Entry> entries;

    BOOST_DESCRIBE_CLASS(Reminders, (Component), (CheckMainMenuOpened, CheckMainMenuNeverOpened), (), (entries))
};

}
