#pragma once
#include "engine/draw/Camera.h"
#include "engine/text/Text.h"

namespace KivoWorld::Books {

/// A side of a book, with a picture and words. It lies in its place and answers taps; while it turns it lies elsewhere, and a camera of its
/// own makes the picture that the leaf carries.
class Sheet : public Component {
public:
    enum Place { LYING, TURNING, AWAY };
    void Put(Place place);
    /// While it turns.
    Ref<Texture> Picture() const { return _eye->target; }

    /// A copy of the template, unless that is what it shows.
    void Show(Ref<SceneObject> page);
    bool Shows(const Ref<SceneObject>& page) const { return page && _page == page; }
    /// Changes pages with another sheet; they go on as they were.
    void Exchange(Sheet& other);
    Ref<::Text> Words() const { return _words; }

private:
    Ref<Camera> _eye;
    float _elsewhere = 40;                  // so far up nobody sees it, nor another sheet
    Ref<SceneObject> _paper;                // the page lies on it
    Ref<::Text> _words;

    Ref<SceneObject> _page, _shown;         // the template, and its copy
    std::unique_ptr<Texture> _picture;
    bool _isNew = true;                     // nobody has seen its picture

    BOOST_DESCRIBE_CLASS(Sheet, (Component), (), (), (_eye, _elsewhere, _paper, _words))
};

}
