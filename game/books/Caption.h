#pragma once
#include "common/input/KivRaycastReceiver.h"
#include "engine/text/Text.h"

namespace KivoWorld::Books {

/// Whoever shows the words of a page.
class IPageWords {
public:
    virtual ~IPageWords() = default;
    /// What can be read now; null if nothing can.
    virtual Ref<::Text> TextInSight() const = 0;
    /// As if this one of them was tapped.
    virtual void TouchWord(int wordId) = 0;
};

/// A book is as wide as a high window, so its letters are small there. Below it the page's words stand once more, large: they light up and
/// speak like those in the book.
class Caption : public Component {
    void OnCreate() override;
    void OnLateUpdate() override;
    void OnTouched(KivRaycastHit hit);
    static Ref<IPageWords> Page();
    /// The page breaks its lines for its own width.
    bool HasRoomForLinesOf(::Text& page) const;

    Ref<SceneObject> _card;                         // what they stand on
    Ref<::Text> _words;

    BOOST_DESCRIBE_CLASS(Caption, (Component), (), (), (_card, _words))
};

}
