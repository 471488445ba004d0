#pragma once
#include "engine/draw/Drawable.h"
#include "engine/motion/Tween.h"
#include "game/core/base/IInitializable.h"
#include "game/house/characters/dialogue/Broadcasters.h"

namespace KivoWorld::House {

enum class AffectAmbientType { Lights = 0, Curtain = 1 };
BOOST_DESCRIBE_ENUM(AffectAmbientType, Lights, Curtain)
/// The floors, as far as light goes.
enum class AmbientLightID { FirstLevel = 0, SecondLevel = 1 };
BOOST_DESCRIBE_ENUM(AmbientLightID, FirstLevel, SecondLevel)

/// What a lamp or a curtain does to the light of its floor.
struct AffectAmbientEntry {
    AffectAmbientType ObjectType{};
    AmbientLightID AmbientId{};
    float AmbientRatio = 0.2f;                      ///< how much darker it is without
    BOOST_DESCRIBE_CLASS(AffectAmbientEntry, (), (ObjectType, AmbientId, AmbientRatio), (), ())
};

/// Beside a lamp or a curtain: tells the floor that it is on or off, open or closed.
class AmbientLightBroadcaster : public Component {
public:
    /// How it is when the house opens.
    void InitializeLight(bool isOn) { Tell(isOn, false); }
    void Brighten() { Tell(true, true); }
    void Darken() { Tell(false, true); }

private:
    void Tell(bool isOn, bool fades) const;

    AffectAmbientEntry _affectAmbientEntry;

    BOOST_DESCRIBE_CLASS(AmbientLightBroadcaster, (Component), (InitializeLight, Brighten, Darken), (), (_affectAmbientEntry))
};

/// The light of a floor: a dark picture over it, as thick as its lamps and curtains make it. With less than half of it, night falls outside.
/// A character has something to say about it.
class AmbientLightController : public Component, public Core::Base::IInitializable {
public:
    /// Once.
    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }
    void BrightenAmbientLight(AffectAmbientEntry entry, bool fades) { UpdateAmbientLight(entry, fades, true); }
    void DarkenAmbientLight(AffectAmbientEntry entry, bool fades) { UpdateAmbientLight(entry, fades, false); }

private:
    void OnCreate() override { Initialize(); }
    void OnDestroy() override;
    void UpdateAmbientLight(const AffectAmbientEntry& entry, bool fades, bool isOn);
    void SetGlobalLightLevel(const AffectAmbientEntry& entry, bool isOn, float level) const;
    float LightLevel(float alpha) const { return _maxAlpha > _minAlpha ? 1 - (alpha - _minAlpha) / (_maxAlpha - _minAlpha) : 1; }
    void Show(float alpha, float night);

    AmbientLightID _ambientLightID{};
    Ref<Drawable> _svgRenderer;
    std::vector<Ref<Drawable>> _night;              // clear by day
    float _minAlpha = 0, _maxAlpha = 0.6f;
    float _lightFadeDuration = 0.7f;
    Ref<Dialogue::DialogueBroadcaster> _darkDialogue, _brightDialogue;         // the first speaks of all changes

    float _currentAlpha = 0;                        // of all that is dark, also beyond the limits
    float _nightShown = 0;
    Tween _lightFadeTween;
    bool _isInitialized = false;

    BOOST_DESCRIBE_CLASS(AmbientLightController, (Component), (), (), (_ambientLightID, _svgRenderer, _night, _minAlpha, _maxAlpha, _lightFadeDuration, _darkDialogue,
        _brightDialogue))
};

}
