#pragma once
#include "common/tools/Pickers.h"
#include "engine/motion/Speech.h"

namespace KivoWorld::Splash {

/// One of the heroes who receive the child: greets as fits the hour, and answers each tap in another way.
class SplashHost : public Component {
public:
    /// A movement of the hero's machine, and a spoken line; either may be empty.
    struct Reaction {
        std::string trigger, line;
        bool operator==(const Reaction&) const = default;
        BOOST_DESCRIBE_CLASS(Reaction, (), (trigger, line), (), ())
    };

    void Greet();
    void React() { Do(_reactions.empty() ? Reaction() : _next.GetAny()); }
    /// The line is left out while the hero speaks.
    void Do(const Reaction& reaction);
    /// In the game's language, from its folder of the speech.
    void Say(std::string line);

private:
    void OnCreate() override;
    void Mute(Ref<Tracked>) { Get<Speech>()->Source().mute = true; }
    void UnMute(Ref<Tracked>) { Get<Speech>()->Source().mute = false; }

    std::vector<Reaction> _reactions;
    std::string _folder = "title";

    KivCommon::RandomListInTurn<Reaction> _next{_reactions};

    BOOST_DESCRIBE_CLASS(SplashHost, (Component), (Greet, React, Do, Say), (), (_reactions, _folder))
};

/// Something that is only there for some hours of the day, such as the moon.
class AtHours : public Component {
    void OnCreate() override;
    int _from = 0, _to = 24;                        // from the evening to the morning, if they are the other way round

    BOOST_DESCRIBE_CLASS(AtHours, (Component), (), (), (_from, _to))
};

}
