#pragma once
#include "Rig.h"
#include "Tween.h"

/// A character made of parts. Below its object stands one object for each part of its rig, from the moment its file is read: so
/// scenes, clips and scripts can name them.
class Puppet : public Component {
public:
    /// Which rig it is built from; reading this makes the parts.
    struct Body { Ref<Rig> rig; };

    Event<> hatLanded;

    bool IsBuilt() const { return bool(_rig.rig); }
    const Rig& Frame() const { return *_rig.rig; }
    /// At any depth; null if the rig has no such part.
    Ref<SceneObject> Part(const std::string& name) const;
    /// The object at one of the rig's slots: what is put below it goes along.
    SceneObject& Slot(const std::string& name) const;
    /// Puts on the clothes of an outfit instead of those it wears, or a single drawing of the art, which lies over the body; none for "".
    void Dress(std::string outfit);
    /// Has this hat on at once, instead of the one it wears; none for "".
    void Wear(std::string hat);
    /// A hat that is dropped on it falls onto the head and stays, until somebody puts it elsewhere. The one it wore hops to the floor.
    /// False if the thing is no hat.
    bool Catch(SceneObject& thing);
    Ref<SceneObject> Hat() const { return _hat; }

private:
    void OnCreate() override;
    void OnStart() override;
    void OnLateUpdate() override;
    void Seat(SceneObject& object, const ::Hat& hat);
    void DropHat();

    Body _rig;
    std::string _outfit;
    Ref<SceneObject> _hat;
    std::optional<Scale> _hatScale;                 // how it looked before it was put on; one made for the head keeps its size
    std::optional<Vec2> _hatOrigin;
    int _hatOrder = 0;
    std::vector<Ref<SceneObject>> _clothes;

    Tween _fall;
    mutable std::map<std::string, Ref<SceneObject>> _parts;

    BOOST_DESCRIBE_CLASS(Puppet, (Component), (hatLanded, Dress, Wear), (), (_rig, _outfit, _hat, _hatScale, _hatOrigin, _hatOrder, _clothes))
};
void Read(const Value& value, Puppet::Body& body);
void Write(Writer& writer, const Puppet::Body& body);
