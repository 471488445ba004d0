/*
 * Carries a book's title, cover and pages from the level's settings into the open level, sets the
 * reader going, and reports the end to the level's goal.
 */
#include "BookDataHolder.h"
#include "BookHandler.h"
#include "engine/data/Describe.h"
#include "game/playables/blocks/BcUpdateGoal.h"
#include "game/playables/loop/PrefabComponentsCache.h"

namespace KivoWorld::Books {

ASSET(BooksLevelGenerator);
COMPONENT(BookDataHolder);

void BooksLevelGenerator::ConfigureLevel(Playables::PrefabComponentsCache& level, const std::shared_ptr<const Playables::IMinigameParameters>&) {
    level.Get<BookDataHolder>()->ReceiveContent(_bookTitle, _bookCover, _pages);
}

void BookDataHolder::ReceiveContent(std::string bookTitle, BookCover bookCover, std::vector<PageContent> pages) {
    _bookTitle = std::move(bookTitle);
    _bookCover = std::move(bookCover);
    _cachedPages = std::move(pages);
    // Has to come last, because BookHandler reads title, cover and pages from here.
    Get<BookHandler>()->Initialize();
}

void BookDataHolder::ExitBook() { Get<Playables::BcUpdateGoal>()->OnReceiveTap(); }

}
