/*
 * Works out which answers a chat may offer at the moment and how long its line lasts.
 * AvailableAnswers filters the list through IsOffered, and AnswerQuestionWithFirstEntry answers
 * from that result without a tap.
 */
#include "Chat.h"
#include "engine/data/Describe.h"
#include "game/shell/catalogue/World.h"
#include "game/shell/data/DataManager.h"
#include "game/shell/databases/LanguageDatabase.h"
#include "game/shell/databases/Resource.h"
#include "game/shell/languages/LanguageUtility.h"
#include "game/shell/languages/SpokenLine.h"
#include "game/shell/remote/ContentRemoteSettings.h"

namespace KivoWorld::House::Dialogue {

PART(Chat);

static bool IsOffered(const ChatAnswer& answer) {
    if (answer.answerType == ChatAnswer::AnswerType::Other) return true;
    const auto type = answer.minigameType;
    return !Database::ContentRemoteSettings::Instance().IsHiddenContent(type) && std::ranges::count(Catalogue::World::CategoriesMinigameTypes(), type) &&
           Data::Manager::DataManager::Instance().CachedGameData().GetLockState(type) == Database::Base::Unlockable::LockState::Unlocked;
}

const std::vector<ChatAnswer>& Chat::AvailableAnswers() {
    // Filled anew on each call, so a reference from an earlier call shows the new content.
    _availableAnswers.clear();
    std::ranges::copy_if(answers, std::back_inserter(_availableAnswers), IsOffered);
    return _availableAnswers;
}

void Chat::AnswerQuestionWithFirstEntry() {
    // Takes a copy, so the answer stays intact if a later step asks for the available answers
    // again.
    if (const auto offered = AvailableAnswers(); !offered.empty()) AnswerQuestion(offered.front());
    else TriggerOutNode();
}

Ref<::Timeline> Chat::GetLocalizedPlayable() const {
    using Core::Localization::LanguageUtility, Database::Base::LocalizedTimeline;
    // An entry without a TimelineAsset is passed over like a missing one, so the fallback language
    // still gets its turn.
    for (const KivBaseLanguage language : {LanguageUtility::CurrentLanguageExceptTraditionalChinese(), Database::Resource::LanguageDatabase()->FallBackLanguage})
        if (const auto* found = LocalizedTimeline::For(language, Timeline); found && found->TimelineAsset) return found->TimelineAsset;
    return nullptr;
}

float Chat::GetNodePlayTime() const {
    const auto timeline = GetLocalizedPlayable();
    const auto line = timeline ? nullptr : Core::Localization::SpokenLine(text);
    // A timeline wins over the spoken line: Length 0.5 and a timeline of 2 seconds give 2.5. With
    // neither, only Length is left.
    return Length + float(timeline ? timeline->Length() : line ? line->Length() : 0);
}

}
