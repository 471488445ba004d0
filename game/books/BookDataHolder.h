#pragma once
#include "game/playables/loop/LevelGenerator.h"

namespace KivoWorld::Books {

struct BookCover {
    Ref<SceneObject> BookCoverTexture;              ///< a template
    BOOST_DESCRIBE_CLASS(BookCover, (), (BookCoverTexture), (), ())
};

struct PageContent {
    std::string TextContent;                        ///< a line of speech, which brings its voice and its time marks along
    Ref<SceneObject> LeftPageTexture;               ///< a template: the picture, which lives and answers taps
    BOOST_DESCRIBE_CLASS(PageContent, (), (TextContent, LeftPageTexture), (), ())
};

/// A book is a game of one level. This hands its content over.
class BooksLevelGenerator : public Playables::LevelGenerator {
public:
    void ConfigureLevel(Playables::PrefabComponentsCache& level, const std::shared_ptr<const Playables::IMinigameParameters>&) override;

private:
    std::string _bookTitle;                         // a line of speech
    BookCover _bookCover;
    std::vector<PageContent> _pages;

    BOOST_DESCRIBE_CLASS(BooksLevelGenerator, (LevelGenerator), (), (), (_bookTitle, _bookCover, _pages))
};

/// What the open book holds.
class BookDataHolder : public Component {
public:
    void ReceiveContent(std::string bookTitle, BookCover bookCover, std::vector<PageContent> pages);
    /// The level's goal is reached.
    void ExitBook();
    const std::string& GetBookTitle() const { return _bookTitle; }
    Ref<SceneObject> GetBookCover() const { return _bookCover.BookCoverTexture; }
    const PageContent& GetPageContent(int pageIndex) const { return _cachedPages.at(std::size_t(pageIndex)); }
    int GetTotalPage() const { return int(_cachedPages.size()); }

private:
    std::string _bookTitle;
    BookCover _bookCover;
    std::vector<PageContent> _cachedPages;

    BOOST_DESCRIBE_CLASS(BookDataHolder, (Component), (), (), ())
};

}
